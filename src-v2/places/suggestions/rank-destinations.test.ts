/*
 * Checks the order that `rankDestinations` and `mostVisited` give to one small set of routes, seen
 * from a Monday morning and a Friday night. Only keys are compared, so weights may change as long
 * as the order holds.
 */
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION } from '../memory/place-record';
import type { RouteStats, Routes } from '../memory/trip-routes';
import { mostVisited, rankDestinations } from './rank-destinations';

const DAY_MS = 86_400_000;
const [WEEKDAYS, WEEKENDS] = [0, 1] as const;
const [lat, lng] = [12.9716, 77.6197];
const cell = encodeGeoHash(lat, lng, PLACE_GEOHASH_PRECISION);
const farAway = encodeGeoHash(13.2, 77.7, PLACE_GEOHASH_PRECISION);
const mondayAtNine = new Date('2026-12-21T09:00+05:30').getTime();
const fridayAtEleven = new Date('2026-12-25T23:00+05:30').getTime();

function route(trips: number, days: 0 | 1, hour: number, daysAgo = 1): RouteStats {
  const activity: RouteStats['activity'] = [Array(24).fill(0), Array(24).fill(0)];
  activity[days][hour] = trips;
  const lastAt = new Date(mondayAtNine - daysAgo * DAY_MS).toISOString();
  return { trips, activity, vehicleVariants: {}, firstAt: lastAt, lastAt };
}

const routes: Routes = {
  [cell]: {
    evening: route(20, WEEKDAYS, 19),
    longAgo: route(1, WEEKDAYS, 9, 90),
    office: route(3, WEEKDAYS, 9),
    club: route(2, WEEKENDS, 1),
  },
  [farAway]: { hotel: route(50, WEEKDAYS, 9) },
};
const keys = (ranked: { key: string }[]) => ranked.map(({ key }) => key);

// At nine the window covers the hours 7 to 13. `office` is strong with 3 rides, `longAgo` has a
// single ride 90 days old and falls a group lower, and `evening` at 19 matches only the day, in
// spite of its 20 trips.
test('habits of this hour come before more frequent trips of other hours, and only from here', () => {
  expect(keys(rankDestinations(routes, { cell, lng, now: mondayAtNine }, 5))).toEqual([
    'office',
    'longAgo',
    'evening',
  ]);
});

// From 23:00 the club's hour 1 lies two hours ahead, already on Saturday, and counts with weight
// 0.7.
test('late on Friday the weekend’s first hours count', () => {
  expect(keys(rankDestinations(routes, { cell, lng, now: fridayAtEleven }, 1))).toEqual(['club']);
});

test('the most visited places come from anywhere, those of this kind of day first', () => {
  expect(keys(mostVisited(routes, mondayAtNine, 5))).toEqual([
    'hotel',
    'evening',
    'office',
    'longAgo',
    'club',
  ]);
});
