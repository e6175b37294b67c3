import type { RouteInfo } from '@/api/entities/rides/ride-search';
import type { LatLngV2 } from '@/app/session/places';
import { dedupCoords } from '@/maps/geometry/dedup-coords';
import { getExtendedPath } from '@/maps/geometry/extend-path';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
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

/** Longer routes get no extra points between their own, since that would be too many for a phone. */
const LONGEST_DENSE_METRES = 25_000;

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
