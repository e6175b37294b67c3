import type { LatLong } from '@/app/session/places';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { WalkEnd } from '../walk/walk-scene';

const FLY_MS = 600;
const DWELL_MS = 800;
const LEG_HALO_METRES = 60;
/** Walks that lie nearer to each other than this can be seen together. */
const ONE_FRAME_METRES = 600;

export interface Flight {
  /** From the start of the plan. */
  atMs: number;
  durationMs: number;
  points: LatLong[];
}

const withHalo = ({ origin, corner }: WalkEnd) =>
  [origin, corner].flatMap(point =>
    [0, 90, 180, 270].map(bearing => destinationPoint(point, bearing, LEG_HALO_METRES)),
  );

/** How the camera shows walks: together where they are near, else one after the other. */
export function planFocusWalk(ends: readonly WalkEnd[], reduceMotion: boolean): Flight[] {
  const durationMs = reduceMotion ? 0 : FLY_MS;
  const [first, second] = ends;
  const areNear = first && second && distanceMetres(first.origin, second.origin) <= ONE_FRAME_METRES;
  const frames = areNear ? [ends.flatMap(withHalo)] : ends.map(withHalo);
  return frames.map((points, i) => ({ atMs: i * (durationMs + DWELL_MS), durationMs, points }));
}

/** Plays a plan, and gives the function that stops what is left of it. */
export function runFlights(plan: readonly Flight[], onFly: (flight: Flight) => void, onLand: () => void) {
  const timers = plan.flatMap(flight => [
    setTimeout(() => onFly(flight), flight.atMs),
    setTimeout(onLand, flight.atMs + flight.durationMs),
  ]);
  return () => timers.forEach(clearTimeout);
}
