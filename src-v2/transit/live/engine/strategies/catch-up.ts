import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { type History, isLocationDataSuperReliable } from '../checks/fixes';
import { distanceToPath } from '../checks/route-geometry';
import {
  hasSetOut,
  isFarFromDestination,
  isMovingAlong,
  metresToDestination,
  metresToOrigin,
  NEAR_METRES,
} from '../checks/verdicts';
import {
  goesBy,
  isConnected,
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  PUBLIC_MODES,
  RIDING,
  TAXI_MODES,
} from '../legs/live-leg';

const AT_STATION_METRES = 150;
export const OFF_ROUTE_METRES = 300;

export const metresOff = (leg: LiveJourneyLeg) =>
  distanceToPath(leg.riderLocation, leg.staticInfo.filteredRouteWaypoints);

/** The rider has turned up at the leg's end without having been seen on the way, as after a ride underground. */
export const hasTurnedUpAtEnd = (leg: LiveJourneyLeg, now: number) =>
  hasSetOut(leg) &&
  isLocationDataSuperReliable(leg.riderLocation, now) &&
  metresToDestination(leg) < AT_STATION_METRES &&
  metresToOrigin(leg) > OFF_ROUTE_METRES;

/**
 * Whether the rider has left the station at the leg's end. The exit strategy
 * alone misses riders who walk off within the route's bounding box.
 */
export function hasWalkedOff(
  leg: LiveJourneyLeg,
  next: LiveJourneyLeg | undefined,
  history: History,
  now: number,
) {
  if (!isLocationDataSuperReliable(leg.riderLocation, now) || !isFarFromDestination(leg)) return false;
  const wasThere = history.some(fix => distanceMetres(fix, leg.staticInfo.destination.latLong) < NEAR_METRES);
  const isAtWalksEnd = next?.transitMode === 'WALK' && metresToDestination(next) < NEAR_METRES;
  return (
    (wasThere && (isAtWalksEnd || metresToDestination(leg) > AT_STATION_METRES)) ||
    metresOff(leg) > OFF_ROUTE_METRES
  );
}

/**
 * The index of a later leg that the rider is clearly on,
 * although no fix showed the end of the current one; else `at`.
 */
export function catchUp(legs: Legs, at: number, history: History, now: number): number {
  const inTaxi = legs.findLastIndex(
    leg => goesBy(leg, TAXI_MODES) && (isIn(leg, RIDING) || (isFinished(leg) && !!leg.taxiBookingId)),
  );
  const current = legs[at];
  if (inTaxi > at) return inTaxi;
  if (!current || !isLocationDataSuperReliable(current.riderLocation, now)) return at;

  for (let i = at + 1; i < legs.length; i++) {
    const [before, leg] = [legs[i - 1], legs[i]];
    if (!before || !leg) break;
    const isChange = isConnected(before, leg);
    const isOnFoot = before.transitMode === 'WALK' || before.userState === 'EXITSTATION';
    if (!isChange && !isOnFoot) break;
    if (!goesBy(leg, PUBLIC_MODES)) continue;
    if (metresOff(current) <= OFF_ROUTE_METRES) break;
    if (isMovingAlong(leg, history) || (isChange && hasSetOut(current) && hasTurnedUpAtEnd(leg, now)))
      return i;
  }
  return at;
}
