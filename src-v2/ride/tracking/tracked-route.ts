import type { RouteInfo } from '@/api/entities/rides/ride-search';
import type { LatLngV2, LatLong } from '@/app/session/places';
import { GET_EXT_PATH_MIN_DISTANCE_IN_M } from '@/config/shared-constants';
import { dedupCoords } from '@/maps/geometry/dedup-coords';
import { between, pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres, toLatLng } from '@/maps/geometry/spherical-geometry';
import { ROUTE_STROKE_COLOR } from '@/maps/route/route-ids';
import { buildTrafficStrokeColors, shouldPreserveVertexIndices, type TrafficSpan } from './route-traffic';

/** A road that a car is followed on. */
export interface TrackedRoute {
  /** Close together, so that a car that goes from one to the next stays on the road. The first is the driver's end. */
  points: readonly LatLngV2[];
  strokeColors?: readonly string[];
  /** In metres. */
  length: number;
  /** Seconds for all of it. */
  duration?: number;
}

/** Longer routes have more points than a phone needs. */
const LONGEST_DENSE_METRES = 25_000;

/** A path with points at least every few metres, and for each given point its place in the new path. */
function getExtendedPath(path: readonly LatLong[], spacing = GET_EXT_PATH_MIN_DISTANCE_IN_M) {
  const points: LatLong[] = [];
  const places: number[] = [];
  path.forEach((point, i) => {
    const before = path[i - 1];
    if (before) {
      const steps = Math.floor(distanceMetres(before, point) / spacing);
      for (let step = 1; step < steps; step++) points.push(between(before, point, step / steps));
    }
    places.push(points.length);
    points.push(point);
  });
  return { points, places };
}

export function trackedRouteOf(
  { points, duration }: RouteInfo,
  traffic: readonly TrafficSpan[],
): TrackedRoute {
  const length = pathLengthMetres(points);
  const dense =
    length < LONGEST_DENSE_METRES ? getExtendedPath(points) : { points, places: [...points.keys()] };
  const spans = traffic.map(span => ({
    ...span,
    startIndex: dense.places[span.startIndex] ?? 0,
    endIndex: dense.places[span.endIndex] ?? dense.points.length,
  }));
  const path = dense.points.map(toLatLng);
  const strokeColors = buildTrafficStrokeColors(path.length, spans, ROUTE_STROKE_COLOR);
  return {
    points: shouldPreserveVertexIndices(spans) ? path : dedupCoords(path),
    strokeColors,
    length,
    duration,
  };
}
