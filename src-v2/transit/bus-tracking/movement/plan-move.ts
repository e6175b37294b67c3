import type { LatLngV2 } from '@/app/session/places';
import {
  areCoordsEqual,
  computeHeading,
  computeLength,
  getClosestPointOnPath,
  getDistanceBtwPoints,
} from '@/maps/geometry/path-proximity';
import { between } from '@/maps/geometry/route-position';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import type { TrackedEntity } from './tracked-records';

type Path = readonly LatLngV2[];
type Vehicle = Pick<TrackedEntity, 'location' | 'isReverseDirection'>;

const SNAP_METRES = 50;
const LONGEST_STEP_METRES = 50;
const SIGNIFICANT_METRES = 5;
const QUICK_MOVE_MS = 800;
const SHORTEST_GLIDE_MS = 500;
const GLIDE_MS_PER_METRE = 10;

export interface MoveTiming {
  animationDuration: number;
  /**
   * Takes the place of every computed duration. Near the poll interval, it keeps
   * a vehicle moving all the time.
   */
  glideDurationMs?: number;
}

export interface MoveStep {
  position: LatLngV2;
  /** Without one the marker keeps its rotation. */
  rotation?: number;
  duration: number;
}

const resolveVehicleMoveDuration = (glideMs: number | undefined, computedMs: number) => glideMs ?? computedMs;

/** The direction of the path, or the opposite one for a vehicle that moves against it. */
function resolveTravelAwareHeading(alongPath: number, travelled: number | undefined) {
  const apart = travelled === undefined ? 0 : Math.abs(((alongPath - travelled + 540) % 360) - 180);
  return apart > 90 ? (alongPath + 180) % 360 : alongPath;
}

/** A shift of a few metres is noise, and has no direction. */
export const calculateMovementRotation = (from: LatLngV2, to: LatLngV2) =>
  getDistanceBtwPoints(from, to) >= SIGNIFICANT_METRES ? computeHeading(from, to) : undefined;

export const directMoveMs = (isSignificant: boolean, animationDuration: number) =>
  isSignificant ? Math.min(animationDuration / 2, QUICK_MOVE_MS) : animationDuration;

const vertexIndex = (path: Path, point: LatLngV2) => path.findIndex(vertex => areCoordsEqual(vertex, point));

/** Puts a position onto its path, unless it lies too far from it. */
function calculateSegmentAndLocation(location: LatLngV2, path: Path) {
  const vertex = vertexIndex(path, location);
  if (vertex >= 0) return { segment: vertex, position: location, isOnRoute: true };
  const closest = getClosestPointOnPath(location, path);
  const position = closest.distance <= SNAP_METRES ? closest.location : undefined;
  return {
    segment: Math.max(closest.segmentIndex, 0),
    position: position ?? location,
    isOnRoute: !!position,
  };
}

function segmentHeading(path: Path, segment: number, isReverse = false) {
  const [from, to] = [path[segment], path[segment + 1]];
  return from && to && (isReverse ? computeHeading(to, from) : computeHeading(from, to));
}

/** Where a vehicle first appears, and which way it faces. */
export function placeVehicle({ location, isReverseDirection, style }: TrackedEntity, path: Path) {
  const { segment, position, isOnRoute } = calculateSegmentAndLocation(location, path);
  const alongPath = segmentHeading(path, Math.min(segment, path.length - 2), isReverseDirection);
  return {
    position,
    rotation: (isOnRoute ? (alongPath ?? style.rotation) : (style.rotation ?? alongPath)) ?? 0,
  };
}

/**
 * The vertices from one to another in the order of travel, ending at the target. Long gaps are cut in three.
 */
function createSmoothPath(path: Path, from: number, to: number, target: LatLngV2) {
  const vertices = from < to ? path.slice(from, to) : path.slice(to + 1, from + 1).reverse();
  const corners = [...vertices, target];
  return corners.flatMap((point, i) => {
    const next = corners[i + 1];
    if (!next || getDistanceBtwPoints(point, next) <= LONGEST_STEP_METRES) return [point];
    return [
      point,
      ...[1 / 3, 2 / 3].map(share => toLatLng(between(fromLatLng(point), fromLatLng(next), share))),
    ];
  });
}

/** The steps from one position to the next: along the path from one of its vertices, else straight. */
export function planMove(
  previous: LatLngV2,
  next: Vehicle,
  path: Path,
  { animationDuration, glideDurationMs }: MoveTiming,
): MoveStep[] {
  const { segment, position, isOnRoute } = calculateSegmentAndLocation(next.location, path);
  const from = vertexIndex(path, previous);
  const travelled = calculateMovementRotation(previous, position);

  if (from < 0 || from === segment || travelled === undefined) {
    const alongPath = segmentHeading(path, segment, next.isReverseDirection);
    const onRoute = alongPath === undefined ? undefined : resolveTravelAwareHeading(alongPath, travelled);
    const duration = resolveVehicleMoveDuration(
      glideDurationMs,
      directMoveMs(travelled !== undefined, animationDuration),
    );
    return [{ position, rotation: isOnRoute ? onRoute : travelled, duration }];
  }

  const points = createSmoothPath(path, from, segment, position);
  const computedMs = Math.min(
    Math.max(computeLength(points) * GLIDE_MS_PER_METRE, SHORTEST_GLIDE_MS),
    animationDuration,
  );
  const duration = resolveVehicleMoveDuration(glideDurationMs, computedMs) / points.length;
  return points.slice(1).map((point, i) => ({
    position: point,
    rotation: computeHeading(points[i] ?? previous, point),
    duration,
  }));
}
