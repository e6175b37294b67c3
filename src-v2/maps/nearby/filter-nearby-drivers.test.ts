/*
 * Checks how drivers are thinned out to a limit of ten: first how the places are shared between
 * autos and cars, then which drivers of one kind stay.
 */
import { filterNearbyDrivers } from './filter-nearby-drivers';

/** So many drivers, each a little farther away than the one before. */
const bucket = (variant: string, count: number) => ({
  radius: 1000,
  variant,
  driverInfo: Array.from({ length: count }, (_, i) => ({
    driverId: `${variant} ${i}`,
    lat: i / 1000,
    lon: 0,
    applicableServiceTierTypes: [],
  })),
});

// Autos are due half of ten, so 5. Beside a single car they get 10 - 1 = 9, and two autos leave 8
// places to the cars.
test.each([
  ['all when they are few', 3, 4, [3, 4]],
  ['half of them autos', 30, 30, [5, 5]],
  ['more cars where autos are rare', 2, 30, [2, 8]],
  ['more autos where cars are rare', 30, 1, [9, 1]],
])('of many vehicles the map shows ten, %s', (_, autos, cars, shown) => {
  const answer = { buckets: [bucket('AUTO_RICKSHAW', autos), bucket('SEDAN', cars)] };
  const { buckets } = filterNearbyDrivers(answer, { lat: 0, lon: 0 }, { vehicleLimit: 10 });
  expect(buckets.map(({ driverInfo }) => driverInfo.length)).toEqual(shown);
});

test('most of them are the nearest, the others are spread over the way out', () => {
  const answer = { buckets: [bucket('SEDAN', 30)] };
  const { buckets } = filterNearbyDrivers(answer, { lat: 0, lon: 0 }, { vehicleLimit: 10 });
  // The six nearest are 60 percent of ten; of the other 24, every sixth stays: 6, 12, 18, 24.
  expect(buckets[0]?.driverInfo.map(({ lat }) => Math.round(lat * 1000))).toEqual([
    0, 1, 2, 3, 4, 5, 6, 12, 18, 24,
  ]);
});
