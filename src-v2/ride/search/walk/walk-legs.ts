import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { Suggestion } from '../record/search-record';
import type { WalkEnd } from './walk-scene';

/** One walk, as the maps app is asked for it. */
export interface WalkLeg {
  route: { originLat: number; originLng: number; destinationLat: number; destinationLng: number };
  distanceMeters: number;
}

type Point = LatLong | null | undefined;

/** Nearer than this, the rider has arrived. */
const ARRIVED_METRES = 5;
/** A shorter walk can be read off our own map. */
const DIRECTIONS_FROM_METRES = 50;
/** A position this far from the drop is from before the ride: the phone has had no fix since. */
const STALE_POSITION_METRES = 2000;
/** A place that has moved less than this counts as unchanged, since the backend may round it. */
const CHANGED_METRES = 20;

/** Without `knownMetres` the distance is that of the straight line. */
function legBetween(from: Point, to: Point, leastMetres: number, knownMetres?: number): WalkLeg | undefined {
  if (!from || !to) return undefined;
  const straight = distanceMetres(from, to);
  if (straight < leastMetres) return undefined;
  return {
    route: { originLat: from.lat, originLng: from.lon, destinationLat: to.lat, destinationLng: to.lon },
    distanceMeters: knownMetres ?? Math.round(straight),
  };
}

const isChanged = (from: Point, to: Point) => !!from && !!to && distanceMetres(from, to) > CHANGED_METRES;

/**
 * The walks of a booked ride. Where its pickup was changed since, the driver comes to the new one; a
 * destination that was changed is reached without a walk.
 */
export function walksOfRide(suggestion: Suggestion, pickup?: LatLong, destination?: LatLong): Suggestion {
  const { suggestedPickup, suggestedDrop } = suggestion;
  return {
    ...suggestion,
    ...(isChanged(suggestedPickup, pickup) && { suggestedPickup: pickup, walkDistanceToPickup: undefined }),
    ...(isChanged(suggestedDrop, destination) && { suggestedDrop: undefined }),
  };
}

/** From where the rider is, or else from the pickup they searched, to the suggested pickup. */
export const buildPickupWalkLeg = (suggestion: Suggestion | null, here: Point, from: Point) =>
  legBetween(
    here ?? from,
    suggestion?.suggestedPickup,
    ARRIVED_METRES,
    here ? undefined : suggestion?.walkDistanceToPickup,
  );

/** From where the rider is, or else from the suggested drop, to the destination they searched. */
export function buildDropWalkLeg(suggestion: Suggestion | null, to: Point, position: Point) {
  const drop = suggestion?.suggestedDrop;
  if (!drop) return undefined;
  const here = position && distanceMetres(position, drop) < STALE_POSITION_METRES ? position : undefined;
  return legBetween(here ?? drop, to, ARRIVED_METRES, here ? undefined : suggestion.walkDistanceFromDrop);
}

/** The walk of one end on the map, before the ride is booked. */
export const buildEndWalkLeg = ({ side, origin, corner, distanceMeters }: WalkEnd, here: Point) =>
  side === 'drop'
    ? legBetween(corner, origin, DIRECTIONS_FROM_METRES, distanceMeters)
    : legBetween(here ?? origin, corner, DIRECTIONS_FROM_METRES, here ? undefined : distanceMeters);
