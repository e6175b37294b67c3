import type { LatLong } from '@/app/session/places';
import { DUPLICATE_POINT_METRES, distanceMetres, METRES_PER_DEGREE, toRadians } from './spherical-geometry';

export interface SegmentPosition {
  /** 0 at the segment's start, 1 at its end. */
  fraction: number;
  point: LatLong;
}

export interface RoutePosition extends SegmentPosition {
  /** The first vertex of the segment. */
  index: number;
  /** Metres from the point that was asked for. */
  distance: number;
}

export interface RouteAdvance {
  /** The last vertex that was passed. */
  index: number;
  point: LatLong;
  reachedEnd: boolean;
}

export interface RouteCut {
  ride: LatLong[];
  skippedStart: LatLong[];
  skippedEnd: LatLong[];
}

type Route = readonly LatLong[];

export const between = (a: LatLong, b: LatLong, fraction: number): LatLong => ({
  lat: a.lat + (b.lat - a.lat) * fraction,
  lon: a.lon + (b.lon - a.lon) * fraction,
});

/**
 * Where the segment from `a` to `b` is nearest to `p`, with the square of the metres between
 * them, on a flat map around `a`.
 */
function projectFlat(a: LatLong, b: LatLong, p: LatLong) {
  const perLon = Math.cos(toRadians(a.lat)) * METRES_PER_DEGREE;
  const ux = (b.lon - a.lon) * perLon;
  const uy = (b.lat - a.lat) * METRES_PER_DEGREE;
  const vx = (p.lon - a.lon) * perLon;
  const vy = (p.lat - a.lat) * METRES_PER_DEGREE;
  const square = ux * ux + uy * uy;
  const fraction = square === 0 ? 0 : Math.min(1, Math.max(0, (vx * ux + vy * uy) / square));
  const dx = vx - fraction * ux;
  const dy = vy - fraction * uy;
  return { fraction, squareMetres: dx * dx + dy * dy };
}

export function projectOntoSegment(a: LatLong, b: LatLong, p: LatLong): SegmentPosition {
  const { fraction } = projectFlat(a, b, p);
  return { fraction, point: between(a, b, fraction) };
}

/**
 * A segment has to be nearer by more than a rounding error. So where a route returns the same way, its first
 * pass counts.
 */
const NEARER = 1 - 1e-9;

/**
 * Routes have thousands of points and are asked with every fix, so the flat map
 * tells which segment is nearest.
 */
export function nearestPositionOnRoute(route: Route, p: LatLong): RoutePosition | undefined {
  let index = -1;
  let fraction = 0;
  let least = Infinity;
  for (let i = 0; i < route.length - 1; i++) {
    const a = route[i];
    const b = route[i + 1];
    const found = a && b && projectFlat(a, b, p);
    if (!found || found.squareMetres >= least * NEARER) continue;
    index = i;
    fraction = found.fraction;
    least = found.squareMetres;
  }
  const [a, b] = [route[index], route[index + 1]];
  if (!a || !b) return undefined;
  const point = between(a, b, fraction);
  return { index, fraction, point, distance: distanceMetres(point, p) };
}

const clampIndex = (route: Route, index: number) => Math.min(Math.max(index, 0), route.length - 1);

/** Where a vehicle at `point`, just past vertex `index`, is after `distance` more metres. */
export function advanceAlongRoute(
  route: Route,
  index: number,
  point: LatLong,
  distance: number,
): RouteAdvance {
  if (route.length === 0) return { index: 0, point, reachedEnd: true };
  const last = route.length - 1;
  let passed = clampIndex(route, index);
  if (distance <= 0) return { index: passed, point, reachedEnd: passed === last };
  let cursor = point;
  let left = distance;
  for (const vertex of route.slice(passed + 1)) {
    const step = distanceMetres(cursor, vertex);
    if (step >= left)
      return { index: passed, point: between(cursor, vertex, left / step), reachedEnd: false };
    cursor = vertex;
    left -= step;
    passed++;
  }
  return { index: last, point: route[last] ?? point, reachedEnd: true };
}

/**
 * Metres still to go from `point`, just past vertex `index`. Without a point the
 * way counts from the next vertex.
 */
export function remainingRouteDistance(route: Route, index: number, point?: LatLong): number {
  if (route.length === 0) return 0;
  const ahead = route.slice(clampIndex(route, index) + 1);
  return pathLengthMetres(point && ahead.length > 0 ? [point, ...ahead] : ahead);
}

export function pathLengthMetres(path: Route): number {
  let length = 0;
  path.forEach((point, i) => {
    const previous = path[i - 1];
    if (previous) length += distanceMetres(previous, point);
  });
  return length;
}

const withoutRepeats = (path: Route) =>
  path.filter((point, i) => {
    const previous = path[i - 1];
    return !previous || distanceMetres(previous, point) > DUPLICATE_POINT_METRES;
  });

/** Cuts a route where a ride joins and leaves it. Nothing when it would leave before it joins. */
export function cutRoute(route: Route, start?: LatLong, end?: LatLong): RouteCut | undefined {
  if ((!start && !end) || route.length < 2) return undefined;
  const joins = start && nearestPositionOnRoute(route, start);
  const leaves = end && nearestPositionOnRoute(route, end);
  const first = joins?.index ?? 0;
  const last = leaves?.index ?? route.length - 2;
  if (last < first || (last === first && (leaves?.fraction ?? 1) < (joins?.fraction ?? 0))) return undefined;
  const from = joins?.point ?? route[0];
  const to = leaves?.point ?? route.at(-1);
  if (!from || !to) return undefined;
  return {
    ride: withoutRepeats([from, ...route.slice(first + 1, last + 1), to]),
    skippedStart: joins ? withoutRepeats([...route.slice(0, first + 1), joins.point]) : [],
    skippedEnd: leaves ? withoutRepeats([leaves.point, ...route.slice(last + 1)]) : [],
  };
}
