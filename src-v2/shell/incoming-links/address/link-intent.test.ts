/*
 * Pins down how addresses are read, from the whole intent down to single query values. The large
 * table feeds complete links to linkIntent and compares the results; the tests after it cover
 * nested encoding, the building of records and the choice of a campaign. Links come partly from
 * the app's own builders, so a change to how those write a link shows up here as well.
 */
import { parseValueInParams } from '@/links/parse-link';
import { buildRideTrackLink } from '@/ride/lifecycle/sharing/share-trip';
import { reconstructDottedQuery } from './home-action-data';
import { linkIntent } from './link-intent';
import { extractUtmParams } from './utm-params';
import { getWidgetShortcutUrl } from './widget-shortcuts';

const site = 'https://www.rombu.example';
const action = (name: string, actionData: unknown) => ({ wants: 'homeAction', action: name, actionData });

// Undefined means that the link asks for nothing the app will do. Several rows differ from an
// accepted one in a single point: latitude 91 is beyond the limit of 90, and a screen or section
// that isn't listed is refused. For the offers screen the intent is expected without the
// "params.url" of the link, since only navigator and screen are passed on.
test.each([
  ['', undefined],
  ['no address', undefined],
  [`${site}/`, undefined],
  [`${site}/u?vp=widgetHome`, { wants: 'rideToSavedPlace', destination: 'home' }],
  [`${site}/u?vp=widgetWork`, { wants: 'rideToSavedPlace', destination: 'work' }],
  [
    `${site}/u?pandalLat=22.57&pandalLon=88.36`,
    { wants: 'rideToSharedPlace', place: { lat: 22.57, lon: 88.36 } },
  ],
  [`${site}/u?pandalLat=here&pandalLon=88.36`, undefined],
  [getWidgetShortcutUrl('widgetSearch'), { wants: 'search' }],
  [`${site}/elsewhere?vp=widgetSearch`, undefined],
  [`${site}/u?travelMode=Metro`, { wants: 'ticket', mode: 'Metro' }],
  [`${site}/u?travelMode=Rocket`, undefined],
  [
    buildRideTrackLink(`${site}/`, 'ride-1'),
    { wants: 'sharedRide', rideId: 'ride-1', page: `${site}/u?vp=shareRide&rideId=ride-1` },
  ],
  [`${site}/u?offerModal=eyJ9`, { wants: 'offer', offerModal: 'eyJ9' }],
  [`${site}/u?vp=toString`, undefined],
  [`${site}/refer/?referrer=x`, undefined],
  [
    `${site}/share?text=Caf%C3%A9&url=https%3A%2F%2Fmaps.example%2F%3Fq%3D12.9716%2C77.5946`,
    { wants: 'rideToSharedPlace', place: { lat: 12.9716, lon: 77.5946 } },
  ],
  [`${site}/share?text=a%20place`, undefined],

  [`${site}/u?vp=shareApp`, action('shareApp', {})],
  [`${site}/u?vp=navigateToStage&actionData=Search`, action('navigateToStage', 'Search')],
  [
    `${site}/u?vp=destination&lat=12.9&lon=77.6&name=Home`,
    { wants: 'rideToSharedPlace', place: { lat: 12.9, lon: 77.6 } },
  ],
  [`${site}/u?vp=destination&lat=91&lon=77.6&name=Majestic`, undefined],
  [
    `${site}/u?vp=openLink&actionData=https%3A%2F%2Fexample.com`,
    { wants: 'page', address: 'https://example.com/' },
  ],
  [`${site}/u?vp=openLink&actionData=javascript%3Aalert(1)`, undefined],
  [`${site}/u?vp=openLink&actionData=intent%3A%2F%2Fevil`, undefined],
  [
    `${site}/u?vp=navigateToScreen&navigator=profileTab&screen=offersScreen&params.url=https%3A%2F%2Fevil.example`,
    action('navigateToScreen', { navigator: 'profileTab', screen: 'offersScreen' }),
  ],
  [`${site}/u?vp=navigateToScreen&navigator=root&screen=webView&params.url=x`, undefined],
  [`${site}/u?vp=navigateToHybridFlow&viewParam=mt`, action('navigateToHybridFlow', { viewParam: 'mt' })],
  [
    `${site}/u?vp=navigateToHybridFlow&actionData=addHome`,
    action('navigateToHybridFlow', { viewParam: 'addHome' }),
  ],
  [`${site}/u?vp=navigateToHybridFlow&viewParam=paymentManagement`, undefined],
])('%s wants %j', (address, intent) => {
  expect(linkIntent(address)).toEqual(intent);
});

test('a referral keeps its code through three decodings, and one "%" spoils nothing', () => {
  // The campaign is encoded in layers: "ASHA%252020" becomes "ASHA%2020" and then "ASHA 20". The
  // note becomes "100%" after one decoding, and decodeURIComponent would throw on that if it were
  // simply applied again.
  const intent = linkIntent(`${site}/refer?referrer=utm_source%3Dx%26utm_campaign%3DASHA%252020&note=100%25`);
  // Throwing narrows the type, so that the lines below can read intent.link.
  if (intent?.wants !== 'referral') throw new Error('no referral');
  expect(parseValueInParams(intent.link, 'referrer')).toEqual({ utm_source: 'x', utm_campaign: 'ASHA 20' });
  expect(intent.link.queryParams.note).toBe('100%');
  expect(parseValueInParams(intent.link, 'missing')).toBeUndefined();
});

test('a query becomes a record of its own and never reaches what objects inherit', () => {
  // Both names with an inherited part are dropped whole, and so is "vp". The others show the
  // conversion: "true" becomes a boolean and "007" the number 7, while "1e3" stays text.
  // "toString" is allowed as a name, but has to become a property of the new record.
  const record = reconstructDottedQuery({
    vp: 'x',
    '__proto__.polluted': 'yes',
    'a.constructor.prototype.polluted': 'yes',
    'a.b': 'true',
    'a.toString.c': '007',
    exponent: '1e3',
  });
  expect(record).toEqual({ a: { b: true, toString: { c: 7 } }, exponent: '1e3' });
  // A fresh object would show the property if one of the names had reached the shared prototype.
  expect({}).not.toHaveProperty('polluted');
});

test('the campaign of a link is its name, else its id', () => {
  const read = (query: string) => extractUtmParams(new URL(`${site}/u?${query}`));
  expect(read('vp=widgetHome')).toBeUndefined();
  // An empty value counts as missing, so utm_source is undefined and the id serves as the
  // campaign.
  expect(read('id=diwali&utm_source=')).toMatchObject({ campaignId: 'diwali', utm_source: undefined });
  // The name wins over the id, and of two values for one name the first is read. "100%25" arrives
  // as "100%", which the second decoding has to leave as it is.
  expect(read('id=diwali&utm_campaign=100%25&utm_campaign=later')).toMatchObject({
    utm_campaign: '100%',
    campaignId: '100%',
  });
});
