import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import {
  goesBy,
  isDriverExpected,
  isFinished,
  isIn,
  type LegEnd,
  type Legs,
  type LiveJourneyLeg,
  LONG_OVER_MS,
  RIDING,
  TAXI_MODES,
  UNBOOKED,
} from '../../journey/live-leg';
import { distances } from './checks/distances';
import { type History, isPaceKnown, isWatched } from './checks/fixes';
import { outrunFixes } from './checks/route-geometry';
import {
  CONFIRMED,
  hasSetOut,
  inNearDestinationProximity,
  isMovingAlong,
  stationOnTheWay,
} from './checks/verdicts';
import type { LegStateStrategy } from './strategies/strategy';
import { StrategyManager } from './strategies/strategy-manager';
import { ExitStationStrategy } from './strategies/street-strategies';

/** What the rider does, and on which leg. */
export interface Situation {
  at: number;
  leg: LiveJourneyLeg;
  strategy: LegStateStrategy;
}

/** An older fix doesn't tell where the rider is. */
const FRESH_MS = 30_000;

/** A booked bus leaves hardly earlier than it is due. */
const EARLY_MS = 15 * 60_000;
/** Whoever goes the same way by then, as by car after they have moved their seat to tomorrow, isn't on that bus. */
const isSeatForLater = ({ userState, staticInfo }: LiveJourneyLeg, now: number) =>
  userState === 'WAITING' && Date.parse(staticInfo.bookedStopETA?.[0] ?? '') - now > EARLY_MS;

const isUnbookedRide = (leg: LiveJourneyLeg) => goesBy(leg, TAXI_MODES) && isIn(leg, UNBOOKED);

/** The legs that end where an earlier one begins. */
const waysBackFrom = ({ staticInfo: { origin, destination } }: LiveJourneyLeg, later: Legs) =>
  later.filter(({ staticInfo }) => {
    const metresTo = (end: LegEnd) => distanceMetres(staticInfo.destination.latLong, end.latLong);
    return metresTo(origin) < Math.min(distances.nearStop, metresTo(destination));
  });

/** All that the rider may be doing now or later, in order. The first is what they were doing last. */
function situationsOf(legs: Legs, now: number, isFirstLook: boolean): Situation[] {
  const inTaxi = legs.findLastIndex(
    leg => goesBy(leg, TAXI_MODES) && (isIn(leg, RIDING) || (isFinished(leg) && !!leg.taxiBookingId)),
  );
  const driverComes = legs.findIndex((leg, at) => at >= inTaxi && isDriverExpected(leg));
  const seatForLater = legs.findIndex(
    (leg, at) => at >= inTaxi && !isFinished(leg) && isSeatForLater(leg, now),
  );
  return legs.flatMap((leg, at) => {
    if (isFinished(leg) || at < inTaxi || (driverComes >= 0 && at > driverComes)) return [];
    if (seatForLater >= 0 && at > seatForLater) return [];
    const waysBack = waysBackFrom(leg, legs.slice(at + 1));
    // Nobody needs a ride to where they have come from. Who was shown too early a leg may have asked for one.
    // One fix doesn't tell the way out from the way back either, so the plan does.
    const isPast = goesBy(leg, TAXI_MODES)
      ? isIn(leg, UNBOOKED) && waysBack.length > 0
      : isFirstLook && waysBack.some(({ staticInfo }) => now >= (staticInfo.startsAt ?? Infinity));
    if (isPast) return [];
    const strategies = StrategyManager.getStrategiesForLeg(leg, legs[at + 1]);
    return strategies.slice(0, at === seatForLater ? 1 : undefined).map(strategy => ({ at, leg, strategy }));
  });
}

const isTicketUsed = ({ bookingStatus: { tag, contents } }: LiveJourneyLeg) =>
  tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');

/**
 * Whether the rider can be on a leg by now. Somebody else may travel with the ticket, or nobody: whoever wasn't seen at the
 * journey's start is no further than the plan, and one that should long be over isn't made any more.
 */
function canBeOn({ leg }: Situation, legs: Legs, now: number) {
  const [first, last] = [legs[0], legs.at(-1)];
  if (!first || isFinished(first) || first.userState === 'INVEHICLE' || legs.some(isTicketUsed)) return true;
  if (now > (last?.staticInfo.startsAt ?? Infinity) + LONG_OVER_MS) return false;
  return !!first.wasAtOrigin || now >= (leg.staticInfo.startsAt ?? -Infinity);
}

/** How many metres nearer another place has to be before a rider who was watched on foot is taken to be there. */
function leadOf({ userState }: LiveJourneyLeg) {
  if (userState === 'EXITSTATION') return distances.atStop;
  return userState === 'WAITING' ? distances.nearStop : distances.offRoute;
}

/** Whether only the clock says that the train has arrived: the rider is seen at a station before, and was never seen near the last one. */
const isStillOnTheWay = (leg: LiveJourneyLeg, history: History, now: number) =>
  leg.userState === 'EXITSTATION' &&
  !!stationOnTheWay(leg, now) &&
  !history.some(
    fix => fix.accuracy < distances.nearStop && inNearDestinationProximity({ ...leg, riderLocation: fix }),
  );

/**
 * Finds the rider in their journey. Who moves along a ride's line is in that ride, also in an auto that wasn't booked here. Who is on foot does what is done
 * nearest to them; a later thing has to be clearly nearer than an earlier one, or a train would end where it passes the
 * office. Until the fixes tell the rider's pace, all stays as it was, but for a first look: that takes them to be on foot.
 * Nothing once the rider has left the last leg.
 */
export function whereabouts(
  legs: Legs,
  locationHistory: History,
  now: number,
  isFirstLook = false,
): Situation | undefined {
  const situations = situationsOf(legs, now, isFirstLook);
  const [present] = situations;
  const fix = locationHistory.at(-1);
  if (!present || !fix) return present;

  const isFresh = now - fix.timestamp <= FRESH_MS;
  const sure = situations.find(({ at, leg, strategy }) =>
    at === present.at
      ? strategy.verify({ leg, legs, locationHistory, now, isFirstIncompleteLeg: true, pastModes: [] }) ===
        CONFIRMED
      : isFresh &&
        (isUnbookedRide(leg) || strategy === StrategyManager.getInVehicleStrategy(leg.transitMode)) &&
        isMovingAlong(leg, locationHistory),
  );
  if (sure) return sure;
  if (isStillOnTheWay(present.leg, locationHistory, now))
    return { ...present, strategy: StrategyManager.getInVehicleStrategy(present.leg.transitMode) };

  const isOnFoot =
    (isFirstLook || isPaceKnown(locationHistory)) && outrunFixes(fix, locationHistory).length === 0;
  if (!isOnFoot || !isFresh || !hasSetOut(present.leg)) return present;

  const metresTo = ({ leg, strategy }: Situation) => strategy.metresOff(leg);
  const margin = Math.max(distances.atStop, fix.accuracy);
  if (present.leg.userState === 'EXITSTATION' && present.at === legs.length - 1)
    return metresTo(present) > margin ? undefined : present;

  /** A train passes the office, so what comes later has to be clearly nearer. Beside its last station, the rider has got off. */
  const leadOver = ({ at }: Situation, each: Situation) =>
    each.at === at && each.strategy === ExitStationStrategy ? fix.accuracy : margin;
  const nearest = situations
    .filter(situation => canBeOn(situation, legs, now))
    .reduce((best, each) => (metresTo(each) + leadOver(best, each) < metresTo(best) ? each : best), present);
  const isClear =
    !isWatched(locationHistory) ||
    metresTo(nearest) + Math.max(leadOf(present.leg), margin) < metresTo(present);
  const isNear = metresTo(nearest) <= Math.max(distances.nearStop, fix.accuracy);
  return isClear && isNear ? nearest : present;
}
