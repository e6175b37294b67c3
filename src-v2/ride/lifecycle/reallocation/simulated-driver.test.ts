/*
 * Checks the arithmetic of the made-up driver: minutes, start and single steps along a road.
 * Distances are measured on the sphere, so they are compared with a tolerance.
 */
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import {
  bearingFromSeed,
  fallbackDriverStart,
  nextSimulatedDriverStep,
  simulatedPickupEtaMinutes,
} from './simulated-driver';

const pickup = { lat: 12.97, lon: 77.6 };
const north = (metres: number) => destinationPoint(pickup, 0, metres);

test('minutes and directions', () => {
  // At 5.5 m/s a minute covers 330 m: 100 m rounds to 0 but is raised to 1, and 1815 m is 5.5
  // minutes, rounded up to 6.
  expect([0, 100, 300, 1000, 1815].map(simulatedPickupEtaMinutes)).toEqual([0, 1, 1, 3, 6]);
  expect(['', 'abc'].map(bearingFromSeed)).toEqual([7, 331]);
  expect(distanceMetres(fallbackDriverStart(pickup, 'booking-1'), pickup)).toBeCloseTo(300, 3);
});

// Two seconds allow 11 m. From 151 m only 1 m is left before the 150 m limit, and from 150.3 m the
// remaining 0.3 m is below the smallest move of 0.5 m.
test.each([
  ['drives on', 1000, 2000, 11],
  ['stops short of the pickup', 151, 2000, 1],
  ['is near enough', 150.3, 2000, 0],
  ['stands while no time passes', 1000, 0, 0],
])('the made-up driver %s', (_, from, elapsedMs, moved) => {
  const start = north(from);
  const step = nextSimulatedDriverStep([start, pickup], { index: 0, point: start }, elapsedMs);
  expect(distanceMetres(start, step?.point ?? pickup)).toBeCloseTo(moved, 1);
  expect(step?.isHoldingShortOfPickup).toBe(moved === 0);
});

test('a road that turns back ends near the pickup', () => {
  const near = north(150.2);
  const road = [near, north(2000), pickup];
  // Almost 4 km of road remain, but the straight line to the pickup is only 150.2 m, and the
  // shorter of the two decides.
  expect(nextSimulatedDriverStep(road, { index: 0, point: near }, 2000)?.isHoldingShortOfPickup).toBe(true);
  expect(nextSimulatedDriverStep([pickup], { index: 0, point: pickup }, 2000)).toBeUndefined();
});
