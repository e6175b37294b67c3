import type { LatLong } from '@/app/session/places';
import { advanceAlongRoute, remainingRouteDistance } from '@/maps/geometry/route-position';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';

const SIMULATED_DRIVER_SPEED_MPS = 5.5;
/** How far from the pickup the made-up driver starts if the real driver's position isn't known. */
const FALLBACK_DRIVER_DISTANCE_FROM_PICKUP_M = 300;
/** The made-up driver stops this far from the pickup, since the real one may be further away. */
const MIN_SIMULATED_DISTANCE_FROM_PICKUP_M = 150;
const SMALLEST_MOVE_M = 0.5;

export interface SimulatedStep {
  /** The last vertex of the route that was passed. */
  index: number;
  point: LatLong;
  isHoldingShortOfPickup: boolean;
  pickupEtaInMinutes: number;
}

const simulationStepMetres = (elapsedMs: number) =>
  Math.max(0, elapsedMs / 1000) * SIMULATED_DRIVER_SPEED_MPS;

export const simulatedPickupEtaMinutes = (metres: number) =>
  metres <= 0 ? 0 : Math.max(1, Math.round(metres / SIMULATED_DRIVER_SPEED_MPS / 60));

/** A direction that is always the same for the same text. */
export function bearingFromSeed(seed: string): number {
  let value = 7;
  for (const character of seed) value = (value * 31 + character.charCodeAt(0)) % 360_000;
  return value % 360;
}

export const fallbackDriverStart = (pickup: LatLong, seed: string): LatLong =>
  destinationPoint(pickup, bearingFromSeed(seed), FALLBACK_DRIVER_DISTANCE_FROM_PICKUP_M);

/** Moves a made-up driver on towards the pickup, at which the route ends. */
export function nextSimulatedDriverStep(
  route: readonly LatLong[],
  { index, point }: Pick<SimulatedStep, 'index' | 'point'>,
  elapsedMs: number,
): SimulatedStep | undefined {
  const pickup = route.at(-1);
  if (!pickup || route.length < 2) return undefined;
  const left = Math.min(remainingRouteDistance(route, index, point), distanceMetres(point, pickup));
  const room = Math.max(0, left - MIN_SIMULATED_DISTANCE_FROM_PICKUP_M);
  const move = room < SMALLEST_MOVE_M ? 0 : Math.min(simulationStepMetres(elapsedMs), room);
  const next = advanceAlongRoute(route, index, point, move);
  return {
    index: next.index,
    point: next.point,
    isHoldingShortOfPickup: move === 0,
    pickupEtaInMinutes: simulatedPickupEtaMinutes(remainingRouteDistance(route, next.index, next.point)),
  };
}
