/*
 * Checks at a fixed morning time that live buses are placed on vertices of their route, and that
 * only the line with a poor receiver has one beside it.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { known } from '../transit/network/network';
import { lineOf } from '../transit/service/route-line';
import { loadNetwork } from '../transit/world';
import { routeWithBuses } from './route-buses';

const MORNING = Date.parse('2026-01-05T09:00+05:30');

test.each([
  ['335E-UP', false],
  ['V-335E-UP', true],
])('the buses of %s report vertices of their route, and one is beside it: %s', async (code, hasStray) => {
  const network = await loadNetwork();
  const route = known(network.route(code));
  const vertices = lineOf(route).points;
  // One metre of tolerance absorbs rounding, yet is far below the 80 metres of a stray bus.
  const isOnVertex = routeWithBuses({ network, now: MORNING, conditions: {} }, route).liveVehicles.map(bus =>
    vertices.some(vertex => distanceMetres(vertex, bus.position) < 1),
  );
  expect(isOnVertex).toContain(true);
  expect(isOnVertex.includes(false)).toBe(hasStray);
});
