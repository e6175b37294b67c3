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
  type RiderLocation,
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

/** What is known when somebody asks where the rider is. */
interface Moment {
  legs: Legs;
  history: History;
  now: number;
  /** The phone has just been taken out: its fixes tell no pace yet, and the rider is taken to be on foot. */
  isFirstLook: boolean;
}

/** An older fix doesn't tell where the rider is. */
const FRESH_MS = 30_000;

/** A booked bus leaves hardly earlier than it is due. */
const EARLY_MS = 15 * 60_000;
/**
 * Whoever goes the same way by then, as by car after they have moved their seat
 * to tomorrow, isn't on that bus.
 */
const isSeatForLater = (leg: LiveJourneyLeg, now: number) =>
  !isFinished(leg) &&
  leg.userState === 'WAITING' &&
  Date.parse(leg.staticInfo.bookedStopETA?.[0] ?? '') - now > EARLY_MS;

const isUnbookedRide = (leg: LiveJourneyLeg) => goesBy(leg, TAXI_MODES) && isIn(leg, UNBOOKED);

/** The leg of the last taxi that the rider has taken. */
const lastTaxiOf = (legs: Legs) =>
  legs.findLastIndex(
    leg => goesBy(leg, TAXI_MODES) && (isIn(leg, RIDING) || (isFinished(leg) && !!leg.taxiBookingId)),
  );
/** What lies before a leg and wasn't left behind by taxi. */
const legsBefore = (at: number, legs: Legs) => legs.slice(Math.max(lastTaxiOf(legs), 0), at);

/** The later legs that end where this one begins. */
const waysBackFrom = ({ at, leg: { staticInfo } }: Situation, legs: Legs) =>
  legs.slice(at + 1).filter(({ staticInfo: { destination } }) => {
    const metresTo = (end: LegEnd) => distanceMetres(destination.latLong, end.latLong);
    return metresTo(staticInfo.origin) < Math.min(distances.nearStop, metresTo(staticInfo.destination));
  });

/** Why something is out of the question, wherever the rider is. */
const reasonsAgainst: Record<string, (situation: Situation, moment: Moment) => boolean> = {
  isOver: ({ leg }) => isFinished(leg),
  wasLeftBehindByTaxi: ({ at }, { legs }) => at < lastTaxiOf(legs),
  comesAfterAwaitedRide: ({ at }, { legs, now }) =>
    legsBefore(at, legs).some(leg => isDriverExpected(leg) || isSeatForLater(leg, now)),
  isRideInSeatForLater: ({ leg, strategy }, { now }) =>
    isSeatForLater(leg, now) && strategy !== StrategyManager.getWaitingStrategy(leg.transitMode),
  /**
   * Nobody needs a ride to where they have come from. Who was shown too early a leg may have asked for one.
   */
  isTaxiBack: (situation, { legs }) =>
    isUnbookedRide(situation.leg) && waysBackFrom(situation, legs).length > 0,
  /** One fix doesn't tell the way out from the way back, so the plan does. */
  isWayOutWhenBackIsDue: (situation, { legs, now, isFirstLook }) =>
    isFirstLook &&
    !goesBy(situation.leg, TAXI_MODES) &&
    waysBackFrom(situation, legs).some(({ staticInfo }) => now >= (staticInfo.startsAt ?? Infinity)),
};

/** All that the rider may be doing now or later, in order. The first is what they were doing last. */
const situationsOf = (moment: Moment) =>
  moment.legs
    .flatMap((leg, at) =>
      StrategyManager.getStrategiesForLeg(leg, moment.legs[at + 1]).map(strategy => ({ at, leg, strategy })),
    )
    .filter(situation => !Object.values(reasonsAgainst).some(holds => holds(situation, moment)));

const isTicketUsed = ({ bookingStatus: { tag, contents } }: LiveJourneyLeg) =>
  tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');

/**
 * Whether the rider can be on a leg by now. Somebody else may travel with the ticket, or nobody:
 * whoever wasn't seen at the journey's start is no further than the plan, and one that should
 * long be over isn't made any more.
 */
function canBeOn({ leg }: Situation, { legs, now }: Moment) {
  const [first, last] = [legs[0], legs.at(-1)];
  if (!first || isFinished(first) || first.userState === 'INVEHICLE' || legs.some(isTicketUsed)) return true;
  if (now > (last?.staticInfo.startsAt ?? Infinity) + LONG_OVER_MS) return false;
  return !!first.wasAtOrigin || now >= (leg.staticInfo.startsAt ?? -Infinity);
}

const inVehicleOn = ({ transitMode }: LiveJourneyLeg) => StrategyManager.getInVehicleStrategy(transitMode);

/**
 * Whether the fixes leave no doubt, as about who moves along a ride's line, also in
 * an auto that wasn't booked here.
 */
function isCertain({ at, leg, strategy }: Situation, present: Situation, { legs, history, now }: Moment) {
  if (at === present.at) {
    const context = { leg, legs, locationHistory: history, now, isFirstIncompleteLeg: true, pastModes: [] };
    return strategy.verify(context) === CONFIRMED;
  }
  const isRide = isUnbookedRide(leg) || strategy === inVehicleOn(leg);
  return isRide && now - leg.riderLocation.timestamp <= FRESH_MS && isMovingAlong(leg, history);
}

/**
 * Whether only the clock says that the train has arrived: the rider is seen at a station before, and
 * was never seen near the last one.
 */
const isStillOnTheWay = (leg: LiveJourneyLeg, { history, now }: Moment) =>
  leg.userState === 'EXITSTATION' &&
  !!stationOnTheWay(leg, now) &&
  !history.some(
    fix => fix.accuracy < distances.nearStop && inNearDestinationProximity({ ...leg, riderLocation: fix }),
  );

/** Until the fixes tell the rider's pace, nobody knows, but for a first look. */
const isOnFoot = (fix: RiderLocation, { history, now, isFirstLook }: Moment) =>
  now - fix.timestamp <= FRESH_MS &&
  (isFirstLook || isPaceKnown(history)) &&
  outrunFixes(fix, history).length === 0;

/**
 * How many metres nearer another place has to be before a rider who was watched on foot is taken to be there.
 */
function leadOf({ userState }: LiveJourneyLeg) {
  if (userState === 'EXITSTATION') return distances.atStop;
  return userState === 'WAITING' ? distances.nearStop : distances.offRoute;
}

const metresTo = ({ leg, strategy }: Situation) => strategy.metresOff(leg);

/** What is done nearest to the rider. Nothing once they have left the last leg. */
function nearestOf(
  situations: readonly Situation[],
  present: Situation,
  { accuracy }: RiderLocation,
  moment: Moment,
) {
  const margin = Math.max(distances.atStop, accuracy);
  if (present.leg.userState === 'EXITSTATION' && present.at === moment.legs.length - 1)
    return metresTo(present) > margin ? undefined : present;

  /**
   * A train passes the office, so what comes later has to be clearly nearer. Beside its last
   * station, the rider has got off.
   */
  const leadOver = ({ at }: Situation, each: Situation) =>
    each.at === at && each.strategy === ExitStationStrategy ? accuracy : margin;
  const nearest = situations
    .filter(situation => canBeOn(situation, moment))
    .reduce((best, each) => (metresTo(each) + leadOver(best, each) < metresTo(best) ? each : best), present);
  const isClear =
    !isWatched(moment.history) ||
    metresTo(nearest) + Math.max(leadOf(present.leg), margin) < metresTo(present);
  const isNear = metresTo(nearest) <= Math.max(distances.nearStop, accuracy);
  return isClear && isNear ? nearest : present;
}

/**
 * Finds the rider in their journey: among all that isn't out of the question, what the fixes leave no doubt
 * about, or else what is done nearest to a rider on foot. Anybody else stays where they were.
 */
export function whereabouts(
  legs: Legs,
  history: History,
  now: number,
  isFirstLook = false,
): Situation | undefined {
  const moment = { legs, history, now, isFirstLook };
  const situations = situationsOf(moment);
  const [present] = situations;
  const fix = history.at(-1);
  if (!present || !fix) return present;

  const certain = situations.find(each => isCertain(each, present, moment));
  if (certain) return certain;
  if (isStillOnTheWay(present.leg, moment)) return { ...present, strategy: inVehicleOn(present.leg) };
  return isOnFoot(fix, moment) && hasSetOut(present.leg)
    ? nearestOf(situations, present, fix, moment)
    : present;
}
