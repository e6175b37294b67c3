import {
  goesBy,
  isDriverExpected,
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  RIDING,
  TAXI_MODES,
} from '../../journey/live-leg';
import { distances } from './checks/distances';
import { type History, isPaceKnown, PACE_MS } from './checks/fixes';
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

/** What the rider does, and on which leg. */
export interface Situation {
  at: number;
  leg: LiveJourneyLeg;
  strategy: LegStateStrategy;
}

/** An older fix doesn't tell where the rider is. */
const FRESH_MS = 30_000;

/** All that the rider may be doing now or later, in order. The first is what they were doing last. */
function situationsOf(legs: Legs): Situation[] {
  const inTaxi = legs.findLastIndex(
    leg => goesBy(leg, TAXI_MODES) && (isIn(leg, RIDING) || (isFinished(leg) && !!leg.taxiBookingId)),
  );
  const driverComes = legs.findIndex((leg, at) => at >= inTaxi && isDriverExpected(leg));
  return legs.flatMap((leg, at) => {
    if (isFinished(leg) || at < inTaxi || (driverComes >= 0 && at > driverComes)) return [];
    return StrategyManager.getStrategiesForLeg(leg, legs[at + 1]).map(strategy => ({ at, leg, strategy }));
  });
}

/** How many metres nearer another place has to be before a rider on foot is taken to be there. */
function leadOf({ userState }: LiveJourneyLeg, wasWatched: boolean) {
  if (!wasWatched || userState === 'EXITSTATION') return distances.atStop;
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
 * Finds the rider in their journey. Who moves along a ride's line is in that ride. Who is on foot does what is done
 * nearest to them. Until the fixes tell which it is, all stays as it was. Nothing once the rider has left the last leg.
 */
export function whereabouts(legs: Legs, locationHistory: History, now: number): Situation | undefined {
  const situations = situationsOf(legs);
  const [present] = situations;
  const fix = locationHistory.at(-1);
  if (!present || !fix) return present;

  const sure = situations.find(({ at, leg, strategy }) =>
    at === present.at
      ? strategy.verify({ leg, legs, locationHistory, now, isFirstIncompleteLeg: true, pastModes: [] }) ===
        CONFIRMED
      : strategy === StrategyManager.getInVehicleStrategy(leg.transitMode) &&
        isMovingAlong(leg, locationHistory),
  );
  if (sure) return sure;
  if (isStillOnTheWay(present.leg, locationHistory, now))
    return { ...present, strategy: StrategyManager.getInVehicleStrategy(present.leg.transitMode) };

  const isOnFoot = isPaceKnown(locationHistory) && outrunFixes(fix, locationHistory).length === 0;
  if (!isOnFoot || now - fix.timestamp > FRESH_MS || !hasSetOut(present.leg)) return present;

  const metresTo = ({ leg, strategy }: Situation) => strategy.metresOff(leg);
  const nearest = situations.reduce((best, each) => (metresTo(each) < metresTo(best) ? each : best));
  const wasWatched = locationHistory.some(({ timestamp }) => fix.timestamp - timestamp > PACE_MS);
  const lead = Math.max(leadOf(present.leg, wasWatched), fix.accuracy);
  const isLeaving = present.leg.userState === 'EXITSTATION' && present.at === legs.length - 1;
  if (isLeaving) return metresTo(present) > lead ? undefined : present;
  const isNear = metresTo(nearest) <= Math.max(distances.nearStop, fix.accuracy);
  return isNear && metresTo(nearest) + lead < metresTo(present) ? nearest : present;
}
