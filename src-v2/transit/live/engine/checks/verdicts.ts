import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import {
  goesBy,
  isFinished,
  type LegEnd,
  type Legs,
  type LiveJourneyLeg,
  legBefore,
  RAIL_MODES,
  type RiderLocation,
  type RouteStop,
} from '../../../journey/live-leg';
import type { TravelSegment } from '../legs/travel-times';
import { distances } from './distances';
import {
  getMostRecentSuperReliableLocation,
  type History,
  isLocationAccuracyGood,
  isLocationDataReliable,
  isLocationDataSuperReliable,
  isPaceKnown,
  isWatched,
} from './fixes';
import {
  distanceToPath,
  getBoundingBox,
  hasPosition,
  isLocationOnPath,
  isPointInBoundingBox,
  isPointInPolygon,
  outrunFixes,
} from './route-geometry';

export interface StrategyVerdict {
  status: 'CONFIRMED' | 'POSSIBLE' | 'IMPOSSIBLE';
}
export const CONFIRMED: StrategyVerdict = { status: 'CONFIRMED' };
export const POSSIBLE: StrategyVerdict = { status: 'POSSIBLE' };
export const IMPOSSIBLE: StrategyVerdict = { status: 'IMPOSSIBLE' };

export interface StrategyContext {
  leg: LiveJourneyLeg;
  legs: Legs;
  locationHistory: History;
  isFirstIncompleteLeg: boolean;
  /** The rider's way to the leg's origin. */
  pastModes: readonly TravelSegment[];
  now: number;
}

const RECENT_SECONDS = 60;

export const isInZone = (fix: RiderLocation, end: LegEnd) => isPointInPolygon(fix, end.geoJson?.coordinates);
const isNear = (fix: RiderLocation, end: LegEnd) =>
  end.geoJson ? isInZone(fix, end) : distanceMetres(fix, end.latLong) < distances.atStop;

export const metresToOrigin = (leg: LiveJourneyLeg) =>
  distanceMetres(leg.riderLocation, leg.staticInfo.origin.latLong);
export const metresToDestination = (leg: LiveJourneyLeg) =>
  distanceMetres(leg.riderLocation, leg.staticInfo.destination.latLong);

export const metresOffRoute = (leg: LiveJourneyLeg) =>
  distanceToPath(leg.riderLocation, leg.staticInfo.filteredRouteWaypoints);

export const isNearOrigin = (leg: LiveJourneyLeg) => isNear(leg.riderLocation, leg.staticInfo.origin);
const isNearDestination = (leg: LiveJourneyLeg) => isNear(leg.riderLocation, leg.staticInfo.destination);
export const isFarFromDestination = (leg: LiveJourneyLeg) => !isNearDestination(leg);
export const isFarFromOriginProximity = (leg: LiveJourneyLeg) => metresToOrigin(leg) > distances.nearStop;
/** Whether the rider is seen somewhere else than at the leg's first stop, or about to reach it. */
export const isSeenAwayFromOrigin = (leg: LiveJourneyLeg, now: number) =>
  isLocationDataSuperReliable(leg.riderLocation, now) && isFarFromOriginProximity(leg);
export const inNearDestinationProximity = (leg: LiveJourneyLeg) =>
  metresToDestination(leg) < distances.nearStop;

/**
 * Whether the rider is at the leg's first stop or has come nearer to it. Who still sits at
 * home around the corner hasn't.
 */
export function isComingToOrigin(leg: LiveJourneyLeg) {
  const metres = metresToOrigin(leg);
  const origin = leg.staticInfo.origin.latLong;
  return (
    metres <= distances.onRoute ||
    leg.riderLocationHistory.some(fix => distanceMetres(fix, origin) > metres + distances.atStop)
  );
}

/** Whether the rider is seen at the leg's first stop, or about to reach it. */
export const isAtOrigin = (leg: LiveJourneyLeg, now: number) =>
  now - leg.riderLocation.timestamp < RECENT_SECONDS * 1000 &&
  !isFarFromOriginProximity(leg) &&
  metresToOrigin(leg) + leg.riderLocation.accuracy < metresToDestination(leg);

/**
 * Whether the rider can have ridden the leg. Without this, whoever looks at the ticket
 * for their way back would have arrived: they are at its last stop before they set off.
 */
export const hasSetOut = ({ isFirstLeg, userState, wasAtOrigin }: LiveJourneyLeg) =>
  !isFirstLeg || userState !== 'WAITING' || !!wasAtOrigin;

/**
 * Whether the rider has just taken the phone out, and may sit in the vehicle that the leg still waits for.
 */
export const mayHaveGoneOn = (leg: LiveJourneyLeg) =>
  hasSetOut(leg) && !isPaceKnown(leg.riderLocationHistory);

const UNSEEN_MS = 300_000;

/**
 * Whether a walk should long be over, and no position tells more, as underground. Where none has ever come,
 * the phone's location may be off.
 */
export function isLostOnFoot(
  { riderLocation: fix, staticInfo, realTimeInfo, ...leg }: LiveJourneyLeg,
  now: number,
) {
  if (isLocationDataReliable(fix, now) || !(fix.timestamp > 0 || leg.wasAtOrigin)) return false;
  const startedAt = fix.timestamp || (staticInfo.startsAt ?? now);
  const minutes = realTimeInfo.destinationStopETAInMinutes ?? leg.durationInMinutes;
  return now > startedAt + minutes * 60_000 + UNSEEN_MS;
}

export const isInRouteBox = (leg: LiveJourneyLeg, fix = leg.riderLocation) =>
  isPointInBoundingBox(fix, getBoundingBox(leg.staticInfo.filteredRouteWaypoints));

export const isMovingAlong = (leg: LiveJourneyLeg, history: History) =>
  isLocationOnPath(
    leg.riderLocation,
    leg.staticInfo.filteredRouteWaypoints,
    distances.onRoute,
    history,
    true,
  );

/**
 * Whether the rider may need the leg's ticket to leave a station: they ride,
 * get off, or wait at the platform.
 */
export const isBehindGates = (leg: LiveJourneyLeg) =>
  goesBy(leg, RAIL_MODES) &&
  !isFinished(leg) &&
  (leg.userState !== 'WAITING' ||
    (leg.riderLocationHistory.length > 0 && metresToOrigin(leg) <= distances.onRoute));

/**
 * The station between a train's first and last one at which the rider is seen. Who is aside of the line
 * has got off at the nearest one.
 */
export function stationOnTheWay(leg: LiveJourneyLeg, now: number) {
  const { riderLocation: fix, staticInfo } = leg;
  if (!goesBy(leg, RAIL_MODES) || !isLocationAccuracyGood([fix], now) || inNearDestinationProximity(leg))
    return undefined;
  const metresTo = (stop: RouteStop) => distanceMetres(stop, fix);
  const [nearest] = staticInfo.onRouteStops
    .slice(1, -1)
    .filter(hasPosition)
    .sort((a, b) => metresTo(a) - metresTo(b));
  const reach = metresOffRoute(leg) > distances.onRoute ? distances.farAway : distances.onRoute;
  return nearest && metresTo(nearest) <= reach ? nearest : undefined;
}

/**
 * The station on the way at which the rider has been for longer than any train stops
 * there: they have got off too soon.
 */
export function stationLeftTooSoon(leg: LiveJourneyLeg, now: number) {
  const { riderLocation: fix, riderLocationHistory: history } = leg;
  const isOnFoot = isWatched(history) && isPaceKnown(history) && outrunFixes(fix, history).length === 0;
  return leg.userState === 'INVEHICLE' && isOnFoot ? stationOnTheWay(leg, now) : undefined;
}

export function verifyInsideVehicle({ leg, locationHistory, isFirstIncompleteLeg, now }: StrategyContext) {
  if (isMovingAlong(leg, locationHistory)) return isFirstIncompleteLeg ? CONFIRMED : POSSIBLE;
  const recent = getMostRecentSuperReliableLocation(locationHistory, RECENT_SECONDS, now);
  return recent && !isInRouteBox(leg, recent) ? IMPOSSIBLE : POSSIBLE;
}

export function verifyWaitingAtOrigin({ leg, locationHistory, now }: StrategyContext) {
  if (isLocationDataReliable(leg.riderLocation, now) && isNearOrigin(leg)) return CONFIRMED;
  const recent = getMostRecentSuperReliableLocation(locationHistory, RECENT_SECONDS, now);
  if (!recent || !isFarFromOriginProximity({ ...leg, riderLocation: recent })) return POSSIBLE;
  return leg.isFirstLeg && leg.transitMode === 'BUS' ? POSSIBLE : IMPOSSIBLE;
}

export function verifyWalkOrTaxi({ leg, legs, now }: StrategyContext) {
  const previous = legBefore(legs, leg);
  const hasLeftPrevious =
    !!previous && isFarFromDestination(previous) && previous.vehicleState !== 'RIDESTARTED';
  const isOnTheWay = isLocationDataSuperReliable(leg.riderLocation, now) && isInRouteBox(leg);
  return hasLeftPrevious && isOnTheWay && !leg.isLastLeg ? CONFIRMED : POSSIBLE;
}
