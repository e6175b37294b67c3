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
  /** The first is the driver's end. */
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
  const road = { length, duration };
  if (shouldPreserveVertexIndices(traffic)) {
    const strokeColors = buildTrafficStrokeColors(points.length, traffic, ROUTE_STROKE_COLOR);
    return { ...road, points: points.map(toLatLng), strokeColors };
  }
  const path = length < LONGEST_DENSE_METRES ? getExtendedPath(points) : points;
  return { ...road, points: dedupCoords(path.map(toLatLng)) };
}
