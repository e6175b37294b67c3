/*
 * Checks the way from a rider's input to a place in three stages: coordinates alone, whole inputs
 * with links, and short links followed through a replaced exchange. The tables pair an input with
 * its expected result, so another form of link needs just one more row.
 */
import { replaceExchange } from '@/app/http/exchange';
import { classifyLocationInput } from './classify-location-input';
import { parseCoordinates } from './parse-coordinates';
import { resolveMapsShortLink } from './resolve-maps-short-link';

// S and W turn the sign round, so "-12.97 S" lies in the north. Degrees, minutes and seconds add
// up: 12 + 58/60 + 17.8/3600 is about 12.97161, compared loosely because the sum is a rounded
// fraction.
it.each([
  ['12.97, 77.59', { lat: 12.97, lon: 77.59 }],
  [' 12.97s 77.59W ', { lat: -12.97, lon: -77.59 }],
  ['-12.97 S, 77.59', { lat: 12.97, lon: 77.59 }],
  ['12°58\'17.8"N 77°35\'40.6"E', { lat: expect.closeTo(12.97161, 5), lon: expect.closeTo(77.59461, 5) }],
  ['-0°30\'0", 1', { lat: -0.5, lon: 1 }],
  ['95, 77', undefined],
  ['12 Main Road', undefined],
  ['560034', undefined],
])('reads %p as a point: %j', (text, point) => {
  expect(parseCoordinates(text)).toEqual(point);
});

const maps = 'https://www.google.com/maps';
const point = { lat: 12.9, lon: 77.6 };
const unreadable = { kind: 'unreadableLink' };

// The full stop and the bracket that end the two sentence rows belong to the sentence and must not
// reach the coordinates.
it.each([
  ['  ', { kind: 'empty' }],
  ['Lake View ', { kind: 'text', query: 'Lake View ' }],
  [`See you at ${maps}?q=12.9,77.6.`, { kind: 'coords', point }],
  [`(${maps}?q=12.9,77.6)`, { kind: 'coords', point }],
  [
    `${maps}/place/Lake+View/@1,2,15z/data=!3d5!4d6!3d12.9!4d77.6`,
    { kind: 'coords', point, name: 'Lake View' },
  ],
  [`${maps}/place/12.9,77.6+(Office)`, { kind: 'coords', point, name: 'Office' }],
  [`${maps}/place/Office+(12.9,77.6)`, { kind: 'coords', point, name: 'Office' }],
  [`${maps}/dir/Home/Lake+View/@12.9,77.6,15z`, { kind: 'placeText', query: 'Lake View', bias: point }],
  [`${maps}/search/caf%C3%A9`, { kind: 'placeText', query: 'café' }],
  [`${maps}/@12.9,77.6,15z`, { kind: 'coords', point }],
  [`${maps}/@0,0,15z`, unreadable],
  ['https://maps.google.co.in/?daddr=12.9,77.6', { kind: 'coords', point }],
  ['https://www.google.com/search?q=12.9,77.6', unreadable],
  ['https://google.com.evil.example/maps?q=12.9,77.6', unreadable],
  ['https://goo.gl/maps/abc', { kind: 'shortLink', url: 'https://goo.gl/maps/abc' }],
  ['https://goo.gl/abc', unreadable],
  [
    `https://consent.google.com/m?continue=${encodeURIComponent(`${maps}?q=12.9,77.6`)}`,
    { kind: 'coords', point },
  ],
  ['https://consent.google.com/m', unreadable],
])('reads %p', (input, found) => {
  expect(classifyLocationInput(input, true)).toEqual(found);
});

it('takes a link for text where links aren’t read', () => {
  expect(classifyLocationInput(maps, false)).toEqual({ kind: 'text', query: maps });
});

it('follows a short link, also when only a full request is answered, but not for ever', async () => {
  const short = 'https://maps.app.goo.gl/abc';
  // A Response made by hand has no address, and its url can't be assigned, so an own property is
  // laid over it.
  const leadingTo = (url: string) => Object.defineProperty(new Response(), 'url', { value: url });
  const asked: string[] = [];
  replaceExchange(async ({ method }) => {
    asked.push(method);
    // With HEAD refused, the point can come only from the GET, and the list of methods proves that
    // order.
    if (method === 'HEAD') throw new Error('not allowed');
    return leadingTo(`${maps}?q=12.9,77.6`);
  });
  await expect(resolveMapsShortLink(short, 100)).resolves.toEqual({ kind: 'coords', point });
  expect(asked).toEqual(['HEAD', 'GET']);

  // This answer leads to yet another short link, which must end as unreadable.
  replaceExchange(async () => leadingTo(`${short}d`));
  await expect(resolveMapsShortLink(short, 100)).resolves.toEqual(unreadable);
  // This exchange never settles, so the test passes only if the resolver stops waiting by itself.
  replaceExchange(() => new Promise(() => undefined));
  await expect(resolveMapsShortLink(short, 20)).resolves.toEqual(unreadable);
  await expect(resolveMapsShortLink(maps, 20)).resolves.toEqual(unreadable);
});
