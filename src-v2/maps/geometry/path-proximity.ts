import type { LatLngV2 } from '@/app/session/places';
import { nearestPositionOnRoute, pathLengthMetres } from './route-position';
import { bearingDegrees, distanceMetres, fromLatLng, toLatLng } from './spherical-geometry';

type Path = readonly LatLngV2[];
type Point = LatLngV2 | null | undefined;

/** Metres between two points of the map. */
export const getDistanceBtwPoints = (a: LatLngV2, b: LatLngV2) =>
  distanceMetres(fromLatLng(a), fromLatLng(b));

export const haversineDistance = (a: Point, b: Point) => (a && b ? getDistanceBtwPoints(a, b) : 0);

export const computeHeading = (from: LatLngV2, to: LatLngV2) =>
  bearingDegrees(fromLatLng(from), fromLatLng(to));

export const computeLength = (path: Path) => pathLengthMetres(path.map(fromLatLng));

export const areCoordsEqual = (a: Point, b: Point) =>
  a === b || (!!a && !!b && a.latitude === b.latitude && a.longitude === b.longitude);

/** Whether a point can be drawn. */
export const isValidCoordinate = ({ latitude, longitude }: LatLngV2) =>
  Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180;

export function findNearestPoint(points: Path, target: LatLngV2) {
  let nearest: { point?: LatLngV2; distance: number; index: number } = {
    distance: Number.MAX_VALUE,
    index: -1,
  };
  points.forEach((point, index) => {
    const distance = getDistanceBtwPoints(point, target);
    if (distance < nearest.distance) nearest = { point, distance, index };
  });
  return nearest;
}

export interface ClosestPointOnPath {
  segmentIndex: number;
  /** In metres; -1 for an empty path. */
  distance: number;
  location?: LatLngV2;
}

export function getClosestPointOnPath(point: Point, path: Path): ClosestPointOnPath {
  const [first] = path;
  if (!first) return { segmentIndex: -1, distance: -1 };
  if (!point || path.length === 1) {
    return { segmentIndex: 0, distance: haversineDistance(point, first), location: first };
  }
  const nearest = nearestPositionOnRoute(path.map(fromLatLng), fromLatLng(point));
  if (!nearest) return { segmentIndex: -1, distance: Number.POSITIVE_INFINITY };
  return { segmentIndex: nearest.index, distance: nearest.distance, location: toLatLng(nearest.point) };
}

/**
 * The last point of the path that a vehicle at `point` has reached; -1 when it is
 * farther than `tolerance` metres.
 */
export function isCoordinateOnPath(path: Path, point: LatLngV2, tolerance: number): number {
  const { segmentIndex, distance, location } = getClosestPointOnPath(point, path);
  if (segmentIndex < 0 || distance > tolerance) return -1;
  const next = path[segmentIndex + 1];
  return next && areCoordsEqual(location, next) ? segmentIndex + 1 : segmentIndex;
}

/**
 * Lengthens a drawn leg up to the next one: by all of it when they are joined, else by its first point.
 * @public No map needs it.
 */
export function mergeCoordinates<Leg extends { coordinates: LatLngV2[] }>(
  first: Leg | null | undefined,
  second: { coordinates: LatLngV2[] } | null | undefined,
  isJoined: boolean,
): Leg | undefined {
  if (!first || !second) return undefined;
  const end = first.coordinates.at(-1);
  const coordinates =
    isJoined && end
      ? [end, ...second.coordinates]
      : [...first.coordinates, ...second.coordinates.slice(0, 1)];
  return { ...first, coordinates };
}
