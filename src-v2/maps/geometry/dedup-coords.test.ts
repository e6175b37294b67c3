/*
 * Compares the whole output of dedupCoords for empty, single-point, spread-out and nearly
 * coinciding routes.
 */
import { dedupCoords } from './dedup-coords';

const at = (latitude: number, longitude = 77.5) => ({ latitude, longitude });

// 12.1000004 rounds to 12.1 and goes. 12.100001 is one step away, which also counts as the same
// point, and stays only because it is the end.
test.each([
  ['nothing', [], []],
  ['one point', [at(12.12345678)], [at(12.123457)]],
  ['a way due north', [at(12.1), at(12.2), at(12.3)], [at(12.1), at(12.2), at(12.3)]],
  ['points on one another', [at(12.1), at(12.1000004), at(12.2), at(12.2)], [at(12.1), at(12.2)]],
  ['an end close to the last point', [at(12.1), at(12.100001)], [at(12.1), at(12.100001)]],
])('of %s the route keeps what moves and its real end', (_, points, kept) => {
  expect(dedupCoords(points)).toEqual(kept);
});
