/*
 * Follows trips from recording to suggestion, along two paths. For the location memory, `routesOf`
 * folds trips into routes, which `rankDestinations` and `buildSuggestions` then read; for the
 * older cache, `mergeVisits` fills cells that `getSuggestedTrips` reads back. The last test checks
 * the icons of places by title and type.
 */
import { type CachedDestinationCell, mergeVisits } from '@/app/rider/suggestions-cache';
import type { LocationObject } from '@/app/session/places';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { upsertPlace } from '../memory/place-record';
import { endOfTrip, foldTrip, type Routes } from '../memory/trip-routes';
import { getRecentSearchIcon } from '../search/results/place-icon';
import { buildSuggestions } from './build-suggestions';
import { getSuggestedTrips } from './cached-suggestions';
import { rankDestinations } from './rank-destinations';

const here = { lat: 12.9754, lng: 77.6066, title: 'Here' };
const far = { lat: 13.1, lng: 77.7, title: 'Far' };
const cell = encodeGeoHash(here.lat, here.lng, 8);
/** The 2nd of March 2026 is a Monday. */
const march = (day: number, hour: number) => Date.UTC(2026, 2, day, hour - 5, -30);

/**
 * `foldTrip` adds to `routes` in place, so repeating a key adds up its trips. A trip without a
 * source begins where the rider stands.
 */
function routesOf(...trips: [key: string, time: number, source?: typeof here][]) {
  const routes: Routes = {};
  for (const [key, time, source = here] of trips) {
    foldTrip(routes, key, { source, destination: far, ...endOfTrip(new Date(time).toISOString()) });
  }
  return routes;
}

// The ride at 8 is four hours ahead at 4 and two hours back at 10, the two edges of the window; at
// 11 it matches only the day. The 8th is a Sunday, with no rides of its kind, so the list is
// empty.
test.each([
  [3, 4, 'nearNow'],
  [3, 10, 'nearNow'],
  [3, 11, 'anyHour'],
  [8, 8, undefined],
])('a Monday’s ride at eight, seen on day %i at %i: %s', (day, hour, match) => {
  const ranked = rankDestinations(
    routesOf(['office', march(2, 8)]),
    { ...here, cell, now: march(day, hour) },
    5,
  );
  expect(ranked[0]?.match).toBe(match);
});

// `habit` is the one trip that began here, so it leads; `elsewhere` was reached only from `far`.
// `searched` has no trips and comes from the recent keys, where `gone` is skipped for want of a
// record.
test('slots take habits, then places visited from elsewhere, then searches, but not where the rider stands, nor the other end of the country', () => {
  const places = { habit: 13.2, elsewhere: 13.3, searched: 13.4, here: here.lat, delhi: 28.6 };
  const records = Object.fromEntries(
    Object.entries(places).map(([title, lat]) => [
      title,
      upsertPlace(undefined, { ...here, lat, title }, '', 'trip'),
    ]),
  );
  const routes = routesOf(
    ['elsewhere', march(2, 8), far],
    ['elsewhere', march(2, 9), far],
    ['here', march(2, 8), far],
    ['delhi', march(2, 8), far],
    ['habit', march(2, 8)],
  );
  const suggested = (slots: number, favourites: LocationObject[] = []) =>
    buildSuggestions(
      records,
      routes,
      ['delhi', 'searched', 'habit', 'gone'],
      { ...here, cell, now: march(3, 8) },
      slots,
      favourites,
    ).map(({ key }) => key);
  expect(suggested(5)).toEqual(['habit', 'elsewhere', 'searched']);
  // A favourite has a button of its own and takes no slot.
  expect(suggested(2, [{ ...here, lat: places.habit, title: 'habit' }])).toEqual(['elsewhere', 'searched']);
});

// `a` is taken on the 2nd and 3rd, `b` to `f` once each on the 4th to 8th. `a` stays first by its
// two trips although its last one is the oldest; of the others `b` is the oldest and drops out,
// which leaves `afedc`.
test('a cell of the cache keeps five trips, the most taken first, and drops the oldest of the rest', () => {
  const now = march(20, 8);
  const visits = [...'aabcdef'].map((title, i) => ({
    srcGeoHash: cell,
    entry: {
      destination: { title, subtitle: 'Town' },
      destGeohash: title,
      recencyDate: new Date(march(2 + i, 8)).toISOString(),
    },
  }));
  const cells: CachedDestinationCell[] = mergeVisits(undefined, { list: 'recentTrips', visits, now });
  expect(
    getSuggestedTrips(here, cells, now)
      .map(({ title }) => title)
      .join(''),
  ).toBe('afedc');
  expect(getSuggestedTrips(far, cells, now)).toEqual([]);
});

// The same title gives two icons here: as a park the hospital gets a tree, so that type outweighs
// the name. A place without types gets the plain pin.
test.each([
  ['City Hospital', ['establishment'], 'hospital'],
  ['City Hospital', ['park'], 'tree'],
  ['Old Airport Road', [], 'pin'],
  ['Depot', ['VR_TRANSIT_STOP'], 'transit-stop'],
])('the icon of %s of types %j is %s', (title, locationType, icon) => {
  expect(getRecentSearchIcon({ title, locationType })).toBe(icon);
});
