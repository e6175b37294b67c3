import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import type { LatLngV2, LatLong } from '@/app/session/places';
import { findNearestPoint } from '@/maps/geometry/path-proximity';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { positionOfStop } from './stop-windows';

interface Drawable {
  wayPoints?: readonly LatLong[];
  stops?: readonly FRFSStationAPI[];
}

/** A route's line; from stop to stop where the backend has no better one. */
export function getWaypointsWithFallback({ wayPoints, stops }: Drawable): readonly LatLong[] | undefined {
  return wayPoints?.length ? wayPoints : stops?.flatMap(stop => positionOfStop(stop) ?? []);
}

/** The stretch of a route's line that a leg rides, in the leg's direction. */
export function processWaypoints(
  legMode: MultimodalTravelMode,
  wayPoints: readonly LatLong[] | undefined,
  origin: LatLong,
  destination: LatLong,
): { coordinates: LatLngV2[]; legMode: MultimodalTravelMode } {
  if (!wayPoints?.length) return { coordinates: [], legMode };
  const path = wayPoints.map(toLatLng);
  const [start, end] = [toLatLng(origin), toLatLng(destination)];
  const [from, to] = [findNearestPoint(path, start).index, findNearestPoint(path, end).index];
  const between = from <= to ? path.slice(from + 1, to) : path.slice(to, from + 1).reverse();
  return { coordinates: [start, ...between, end], legMode };
}
