import type { LatLong } from '@/app/session/places';
import { between } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { callOf, known, type Route } from '../network/network';

/** Less than a bus drives between two polls, so that each answer finds it on another vertex. */
const VERTEX_EVERY_METRES = 30;

interface Line {
  points: LatLong[];
  /** For each point, from the route's start. */
  metres: number[];
}

const lines = new WeakMap<Route, Line>();

/** A route's line on the map. That of a bus has a vertex every few metres, since buses report vertices. */
export function lineOf(route: Route): Line {
  const cached = lines.get(route);
  if (cached) return cached;
  const corners = route.calls.flatMap(({ path }, at) => path.slice(at > 1 ? 1 : 0));
  const line: Line = { points: corners.slice(0, 1), metres: [0] };
  corners.slice(1).forEach((to, i) => {
    const from = known(corners[i]);
    const [start, length] = [known(line.metres.at(-1)), distanceMetres(from, to)];
    const steps = route.vehicleType === 'BUS' ? Math.ceil(length / VERTEX_EVERY_METRES) : 1;
    for (let step = 1; step <= steps; step++) {
      line.points.push(step === steps ? to : between(from, to, step / steps));
      line.metres.push(start + (length * step) / steps);
    }
  });
  lines.set(route, line);
  return line;
}

/** The last vertex that a vehicle has reached after so many metres. */
export function vertexAfter(route: Route, driven: number): LatLong {
  const { points, metres } = lineOf(route);
  return points[metres.findLastIndex(at => at <= driven)] ?? callOf(route, 0).stop;
}
