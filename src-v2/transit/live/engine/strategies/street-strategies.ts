/*
 * Describes a rider who walks, takes a taxi, leaves a station, or is in none of the known
 * situations. Walk and taxi take the way left from the newest fix, derive the arrival from its
 * length and store both figures through withWayToGo. The exit strategy goes by zones and the route
 * box instead, and stricter fixes are needed to confirm something than to rule it out.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { isIn, type LiveJourneyLeg, RIDING, UNBOOKED } from '../../../journey/live-leg';
import { isBookingStatusConfirmed } from '../../../legs/leg-status';
import type { TransitMode } from '../../../modes/modes';
import { distances } from '../checks/distances';
import { isLocationDataReliable, isLocationDataSuperReliable } from '../checks/fixes';
import {
  CONFIRMED,
  hasSetOut,
  IMPOSSIBLE,
  inNearDestinationProximity,
  isFarFromDestination,
  isInRouteBox,
  isInZone,
  metresOffRoute,
  metresToDestination,
  POSSIBLE,
  type StrategyContext,
  verifyWalkOrTaxi,
} from '../checks/verdicts';
import { calculateTravelTime } from '../legs/travel-times';
import { type LegStateStrategy, withWayToGo } from './strategy';

/** The plan knows that an airport's bus or an express train is three times as fast as most. */
export const atPlannedPace = <Way extends { distance: number; time: number }>(
  way: Way,
  wholeMetres: number,
  { staticInfo: { duration } }: LiveJourneyLeg,
): Way => (duration && wholeMetres ? { ...way, time: duration * (way.distance / wholeMetres) } : way);

/** The way to the leg's end as the crow flies. */
export function straightWay(leg: LiveJourneyLeg, mode: TransitMode) {
  const { origin, destination } = leg.staticInfo;
  const way = calculateTravelTime(leg.riderLocation, destination.latLong, [{ mode }]);
  // A walk keeps the estimated time. Other modes are scaled to the plan: with a duration of 600
  // seconds, 3000 metres in all and 1000 left, 200 seconds remain.
  return mode === 'WALK' ? way : atPlannedPace(way, distanceMetres(origin.latLong, destination.latLong), leg);
}

/** The distance and time to the leg's end. After a poor fix, those that were last known. */
function wayLeft({ leg, now }: StrategyContext, mode: TransitMode) {
  if (isLocationDataReliable(leg.riderLocation, now)) return straightWay(leg, mode);
  // The stored figure is in minutes, while withWayToGo expects seconds and divides by 60 again, so
  // a poor fix leaves the shown minutes as they were.
  const minutes = leg.realTimeInfo.destinationStopETAInMinutes ?? leg.durationInMinutes;
  return { distance: leg.distanceValue, time: minutes * 60 };
}

export const WalkStrategy: LegStateStrategy = {
  verify: verifyWalkOrTaxi,
  update(context) {
    const { leg } = context;
    const insideSpecialZone = isInZone(leg.riderLocation, leg.staticInfo.origin);
    const way = wayLeft(context, 'WALK');
    const underWay = way.distance < distances.onRoute ? 'RIDECLOSETODESTINATION' : 'RIDESTARTED';
    // Being near the destination doesn't count as arrival while the rider is still in the origin's
    // zone. Otherwise a short walk out of a station could end before it began.
    const vehicleState =
      way.distance < distances.atStop && !insideSpecialZone ? 'RIDEREACHEDDESTINATION' : underWay;
    return withWayToGo({ ...leg, userState: 'WALK', vehicleState, insideSpecialZone }, way);
  },
  metresOff: metresOffRoute,
};

export const TaxiStrategy: LegStateStrategy = {
  // A leg in one of the RIDING states is confirmed without a look at the fixes.
  verify: context => (isIn(context.leg, RIDING) ? CONFIRMED : verifyWalkOrTaxi(context)),
  update(context) {
    const { leg } = context;
    const way = wayLeft(context, leg.vehicleState === 'RIDESKIPPED' ? 'WALK' : 'TAXI');
    // Distance alone ends only a leg in one of the UNBOOKED states. Any other keeps its vehicle
    // state here and gets just new figures.
    const isThere = isIn(leg, UNBOOKED) && way.distance < distances.atStop;
    return withWayToGo(isThere ? { ...leg, vehicleState: 'RIDEREACHEDDESTINATION' } : leg, way);
  },
  metresOff: metresOffRoute,
};

export const ExitStationStrategy: LegStateStrategy = {
  verify({ leg, now }) {
    const { riderLocation: fix, staticInfo } = leg;
    if (!hasSetOut(leg)) return IMPOSSIBLE;
    // The order matters: a rider who hasn't set out is ruled out first, even if a fix lies in the
    // destination's zone.
    if (isLocationDataSuperReliable(fix, now) && isInZone(fix, staticInfo.destination)) return CONFIRMED;
    const isElsewhere =
      isLocationDataReliable(fix, now) && !inNearDestinationProximity(leg) && !isInRouteBox(leg);
    // A poor fix can't rule the exit out, so the verdict stays POSSIBLE until a reliable one is
    // off both the destination and the route.
    return isElsewhere ? IMPOSSIBLE : POSSIBLE;
  },
  update({ leg, now }) {
    const hasLeft =
      isLocationDataSuperReliable(leg.riderLocation, now) && isFarFromDestination(leg) && !isInRouteBox(leg);
    // Without a confirmed booking the leg is over at once, wherever the rider is.
    const isOver = hasLeft || !isBookingStatusConfirmed(leg.bookingStatus);
    return {
      ...leg,
      userState: 'EXITSTATION',
      vehicleState: isOver ? 'RIDEREACHEDDESTINATION' : 'ARRIVEDATSTATIONPLATFORM',
    };
  },
  metresOff: metresToDestination,
};

export const DefaultStrategy: LegStateStrategy = {
  // Fits no leg and is infinitely far away, so it can stand in for a mode that has no strategy.
  verify: () => IMPOSSIBLE,
  update: ({ leg }) => leg,
  metresOff: () => Infinity,
};
