/*
 * Follows a point or a place id on its way to a place record, and checks both the record and the
 * calls that reach the fake backend. The geocoder, the ids and the configuration flags are mocked.
 * Before each test the flags are emptied and the geocoder knows nothing, so the place name lookup
 * is the default way. A test then sets the flag or the answer that it is about.
 */
import { foundDestinations, placeDetails, placeNames, servedPoint, stationPoint } from '@/api/samples/places';
import { reverseGeocode } from '@/platform/location/native-geocoder';
import { mkSearchLocation } from '@/ride/search/request/search-location';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { getAutocompleteSessionToken } from './autocomplete-session';
import { synthesizeComponentsFromGeocoder } from './geocoder-components';
import { placeAt } from './place-at';
import { getLocationObjectAndServiceability } from './resolve-place';

/**
 * The name has to begin with "mock": jest lifts jest.mock calls above the other code and lets
 * their factories refer only to outer variables named like that.
 */
const mockFlags: Record<string, unknown> = {};
jest.mock('@/config/running-edition', () => ({
  APP_CONFIG: {
    value: {
      // A getter puts off reading mockFlags until a flag is asked for, since the factory can run
      // during the imports, before the constant has its value.
      get flowConfig() {
        return mockFlags;
      },
    },
  },
}));
jest.mock('@/platform/location/native-geocoder', () => ({ reverseGeocode: jest.fn() }));
jest.mock('@/platform/ids/new-id', () => {
  // Counting up makes each id differ from the last, which the test of the autocomplete session
  // relies on to tell tokens apart.
  let count = 0;
  return { newId: () => `id-${count++}` };
});
const geocode = jest.mocked(reverseGeocode);

/**
 * Drops the method, so that a call reads as its path and its body, in the order of sending.
 */
const calls = () => backend.sent().map(({ call, body }) => [call.replace('POST ', ''), body]);
const paths = () => calls().map(([path]) => path);

beforeEach(() => {
  freshApp();
  // The object is emptied and not replaced, because the mocked configuration hands out this very
  // object.
  for (const flag of Object.keys(mockFlags)) delete mockFlags[flag];
  // With no answer from the geocoder, no postal code is added to the components unless a test
  // provides one.
  geocode.mockReset().mockResolvedValue(undefined);
  backend.answer('POST /maps/getPlaceName', placeNames);
  backend.answer('POST /maps/getPlaceDetails', placeDetails);
  backend.answer('POST /maps/searchDestinations', foundDestinations);
  backend.answer('POST /serviceability/origin', stationPoint);
  backend.answer('POST /serviceability/destination', servedPoint);
});

const point = { lat: 12.5, lon: 77.5 };
const byPoint = { tag: 'ByLatLong', contents: point } as const;
const byId = { tag: 'ByPlaceId', contents: 'places/ABC' } as const;

it('keeps a pinned point where it is, and asks whether rides can start there', async () => {
  const { location } = await getLocationObjectAndServiceability(byPoint, { input: 'source' });
  // The order matters: the place is named first, and only then is its point checked, at the origin
  // endpoint because the input is the source.
  expect(paths()).toEqual(['/maps/getPlaceName', '/serviceability/origin']);
  expect(location).toMatchObject({
    lat: 12.5,
    lng: 77.5,
    title: 'MG Road',
    serviceable: true,
    specialLocation: { gatesInfo: [{ address: '', defaultDriverExtra: 0 }, {}] },
    addressComponents: { areaCode: '560001', placeResponse: { source: 'placeName' } },
  });
});

it('takes the word NULL for no address of a gate', async () => {
  const { specialLocation } = stationPoint;
  const gatesInfo = specialLocation.gatesInfo.map(gate => ({ ...gate, address: 'NULL' }));
  backend.answer('POST /serviceability/origin', {
    ...stationPoint,
    specialLocation: { ...specialLocation, gatesInfo },
  });
  const { location } = await getLocationObjectAndServiceability(byPoint, { input: 'source' });
  expect(location?.specialLocation?.gatesInfo[0]?.address).toBe('');
});

it('takes the caller’s words for a place, and its own point', async () => {
  const { location } = await getLocationObjectAndServiceability(byId, { heading: 'Home' });
  // The prefix "places/" is cut off before the id is sent.
  expect(calls()[0]).toEqual(['/maps/getPlaceName', { getBy: { tag: 'ByPlaceId', contents: 'ABC' } }]);
  expect(location).toMatchObject({ title: 'Home', lat: placeDetails.location.lat });
  // A heading given alone also stops a subtitle from being derived from the address.
  expect(location?.subtitle).toBeUndefined();
  // Without an input the place counts as a destination.
  expect(paths()[1]).toBe('/serviceability/destination');
});

it('ends the autocomplete session with the details of the chosen place, also when they fail', async () => {
  mockFlags.resolvePlaceViaPlaceDetails = true;
  const token = getAutocompleteSessionToken('drop');
  await getLocationObjectAndServiceability(byId);
  expect(calls()[0]).toEqual(['/maps/getPlaceDetails', { placeId: 'ABC', sessionToken: token }]);
  const next = getAutocompleteSessionToken('drop');
  backend.answer('POST /maps/getPlaceDetails', refusal());
  await expect(getLocationObjectAndServiceability(byId)).rejects.toBeDefined();
  // Three different tokens show that both lookups dropped theirs: the first after an answer, the
  // second after a refusal. A token that survived would make the set smaller.
  expect(new Set([token, next, getAutocompleteSessionToken('drop')]).size).toBe(3);
});

it('makes pickup points of where one can drive up', async () => {
  mockFlags.callDestinationsV4API = true;
  const { location } = await getLocationObjectAndServiceability(byPoint);
  // These pickup points come from the navigation points of the destination, which go before those
  // of the serviceability answer.
  expect(location).toMatchObject({
    placeId: 'mock_place_mg_road',
    hotSpotInfo: [{ centroidLatLong: { lat: 12.9714, lon: 77.6199 } }],
  });
});

it('lets the phone name a point, and the backend when that fails', async () => {
  mockFlags.useGeoCoder = true;
  jest.spyOn(console, 'warn').mockImplementation();
  geocode.mockResolvedValue({ formattedAddress: '5th Cross, Indiranagar', postalCode: '560038' });
  const named = await getLocationObjectAndServiceability(byPoint);
  // The phone's answer already holds a postal code and a name, so the only call left is the one
  // about serviceability.
  expect(paths()).toEqual(['/serviceability/destination']);
  expect(named.location).toMatchObject({ title: '5th Cross', addressComponents: { areaCode: '560038' } });

  geocode.mockResolvedValue(undefined);
  await getLocationObjectAndServiceability(byPoint);
  // The calls of the first lookup are still in the list, hence a check for one path and not for
  // the whole list.
  expect(paths()).toContain('/maps/getPlaceName');
});

it('knows also of a point without an address whether it is served, and a ride can be searched from it', async () => {
  // An empty list means that no place is known there, so placeAt has to ask for the serviceability
  // itself and make up an address.
  backend.answer('POST /maps/getPlaceName', []);
  const hotSpotInfo = [{ centroidLatLong: point, geoHash: 'tdr1' }];
  backend.answer('POST /serviceability/origin', { ...servedPoint, hotSpotInfo, serviceable: false });
  const { location } = await placeAt(point, 'source');
  expect(location).toMatchObject({ lat: 12.5, lng: 77.5, serviceable: false, hotSpotInfo });
  expect(mkSearchLocation(location)).toMatchObject({ gps: point });
});

it('reads areas out of the phone’s address line', () => {
  // "12" and "5th Cross" stand before the area too, but repeat known fields and are skipped.
  // "Indiranagar 2nd Stage" is the one part left and gets level 1 - 0 + 1 = 2. The blank country
  // gives no component.
  const components = synthesizeComponentsFromGeocoder({
    formattedAddress: '12, 5th Cross, Indiranagar 2nd Stage, Indiranagar, Bengaluru',
    subThoroughfare: '12',
    thoroughfare: '5th Cross',
    subLocality: 'Indiranagar',
    locality: 'Bengaluru',
    countryName: ' ',
  });
  // Only the last type is compared, which for a locality is "political".
  expect(components?.map(({ longName, types }) => [longName, types.at(-1)])).toEqual([
    ['12', 'street_number'],
    ['5th Cross', 'route'],
    ['Indiranagar 2nd Stage', 'sublocality_level_2'],
    ['Indiranagar', 'sublocality_level_1'],
    ['Bengaluru', 'political'],
  ]);
  expect(synthesizeComponentsFromGeocoder({})).toBeUndefined();
});
