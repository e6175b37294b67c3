import type { LatLong } from '@/app/session/places';
import {
  goesBy,
  isConnected,
  isFinished,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  type LiveVehicle,
  PUBLIC_MODES,
  RAIL_MODES,
  RIDING,
  type RiderLocation,
  TAXI_MODES,
  withRealTime,
} from '../../journey/live-leg';
import type { LegOrder } from '../../legs/leg-order';
import type { VehicleState } from '../../legs/vehicle-state';
import { distances } from './checks/distances';
import {
  type History,
  isLocationDataReliable,
  isLocationDataSuperReliable,
  isPaceKnown,
  withoutWildFixes,
} from './checks/fixes';
import {
  isAtOrigin,
  isComingToOrigin,
  isFarFromOriginProximity,
  mayHaveGoneOn,
  metresOffRoute,
  metresToOrigin,
  type StrategyContext,
} from './checks/verdicts';
import type { TravelSegment } from './legs/travel-times';
import { withMissedVehicle } from './strategies/missed-vehicle';
import { StrategyManager } from './strategies/strategy-manager';
import { ExitStationStrategy } from './strategies/street-strategies';
import { whereabouts } from './whereabouts';

/** The vehicles that serve each leg, as the backend told them at a time. */
export interface VehicleReport {
  at: number;
  byLeg: Partial<Record<LegOrder, LiveVehicle[]>>;
}

const VEHICLES_VALID_MS = 5 * 60_000;
const AT_STOP_SECONDS = 20;
/** How long the screens say that the bus has reached the rider's stop, before the leg ends. */
const GETTING_OFF_MS = 15_000;

function vehiclesNow(report: VehicleReport | undefined, legOrder: LegOrder, now: number): LiveVehicle[] {
  if (!report || now - report.at > VEHICLES_VALID_MS) return [];
  const age = Math.max(now - report.at, 0) / 1000;
  return (report.byLeg[legOrder] ?? []).map(vehicle => ({
    ...vehicle,
    stopsInformation: vehicle.stopsInformation
      .filter(({ eta }) => eta - age > -AT_STOP_SECONDS)
      // An `eta` of 0 means that the backend gave no time, so a given time counts down to 1 at the lowest.
      .map(call => ({ ...call, eta: call.eta > 0 ? Math.max(call.eta - age, 1) : call.eta - age })),
  }));
}

/** A rider who was never located is taken to be at the start of the current leg. */
const withoutFix = (last: RiderLocation, presumed: LatLong | undefined): RiderLocation =>
  last.timestamp > 0 ? last : { ...last, ...presumed };

const finish = (leg: LiveJourneyLeg): LiveJourneyLeg =>
  withRealTime(
    { ...leg, vehicleState: 'RIDEREACHEDDESTINATION', farawayTarget: undefined },
    { destinationStopETAInMinutes: 0 },
  );

const atPlatform = (leg: LiveJourneyLeg, now: number): LiveJourneyLeg =>
  withRealTime(
    {
      ...leg,
      userState: 'EXITSTATION',
      vehicleState: 'ARRIVEDATSTATIONPLATFORM',
      arrivedAt: leg.arrivedAt ?? now,
      farawayTarget: undefined,
    },
    { remainingStops: 0, destinationStopETAInMinutes: 0, currentStop: leg.staticInfo.onRouteStops.at(-1) },
  );

/**
 * Handles a vehicle that has reached the rider's stop. The leg ends at once if the rider changes
 * lines, after a moment for a bus, and otherwise once they are seen outside the station.
 */
function leave(context: StrategyContext, next: LiveJourneyLeg | undefined) {
  const { now } = context;
  const leg = atPlatform(context.leg, now);
  if (isConnected(leg, next)) return finish(leg);
  if (goesBy(leg, RAIL_MODES)) return ExitStationStrategy.update({ ...context, leg });
  return now - (leg.arrivedAt ?? now) >= GETTING_OFF_MS ? finish(leg) : leg;
}

const PROGRESS: readonly VehicleState[] = [...RIDING, 'ARRIVEDATSTATIONPLATFORM', 'RIDEREACHEDDESTINATION'];

/**
 * Whether a rider who changes lines has reached the new one.
 * Anywhere along it they are at its platform or in a train.
 */
const isOnLineAfterChange = (before: LiveJourneyLeg | undefined, leg: LiveJourneyLeg) =>
  !!before && isConnected(before, leg) && metresOffRoute(leg) <= distances.offRoute;

function farawayTargetOf(leg: LiveJourneyLeg, before: LiveJourneyLeg | undefined, now: number) {
  if (!isLocationDataSuperReliable(leg.riderLocation, now) || goesBy(leg, TAXI_MODES) || mayHaveGoneOn(leg))
    return undefined;
  if (leg.userState === 'WAITING')
    return isFarFromOriginProximity(leg) && !isOnLineAfterChange(before, leg) ? 'origin' : undefined;
  return metresOffRoute(leg) > distances.farAway ? 'destination' : undefined;
}

function followCurrent(
  context: StrategyContext,
  next: LiveJourneyLeg | undefined,
  strategy = StrategyManager.getStrategiesForLeg(context.leg, next)[0],
): LiveJourneyLeg {
  const { leg, legs, now } = context;
  const isPublic = goesBy(leg, PUBLIC_MODES);
  if (strategy === ExitStationStrategy) return leave(context, next);
  let moved = strategy?.update(context) ?? leg;

  // Whoever looks at their ticket elsewhere, as at home for the evening, misses nothing.
  const isComing = !leg.isFirstLeg || (!isFarFromOriginProximity(leg) && isComingToOrigin(leg));
  if (isPublic && moved.userState === 'WAITING' && isComing) moved = withMissedVehicle(context, moved);
  // A poor fix ends no leg. Only the metro, which is followed by the clock, arrives without a good one.
  const isTrusted = isLocationDataReliable(leg.riderLocation, now) || leg.transitMode === 'METRO';
  const hasArrived = isFinished(moved) || moved.vehicleState === 'ARRIVEDATSTATIONPLATFORM';
  if (hasArrived && isTrusted) return isPublic ? leave({ ...context, leg: moved }, next) : finish(moved);

  const isSetBack =
    leg.userState !== 'EXITSTATION' &&
    PROGRESS.indexOf(moved.vehicleState) < PROGRESS.indexOf(leg.vehicleState);
  const vehicleState = hasArrived || isSetBack ? leg.vehicleState : moved.vehicleState;
  return { ...moved, vehicleState, farawayTarget: farawayTargetOf(moved, legs[legs.indexOf(leg) - 1], now) };
}

/** The way from where the rider is, on the leg at `from`, to the first stop of the leg at `to`. */
function wayTo(legs: Legs, from: number, to: number, now: number): TravelSegment[] {
  const leg = legs[to];
  if (from === to && leg) {
    const metres = metresToOrigin(leg);
    const isWalked =
      !isOnLineAfterChange(legs[to - 1], leg) &&
      !mayHaveGoneOn(leg) &&
      isLocationDataReliable(leg.riderLocation, now) &&
      metres > distances.onRoute &&
      // Nobody walks from across the city. Whoever looks at their ticket there sees the next departures.
      !(leg.isFirstLeg && metres > distances.farAway);
    return isWalked ? [{ mode: 'WALK' }] : [];
  }
  let way: TravelSegment[] = [];
  for (const each of legs.slice(from, to)) {
    const { transitMode, vehicleState, userState, staticInfo, realTimeInfo } = each;
    const { originStopETAInMinutes: comesIn, destinationStopETAInMinutes: endsIn = 0 } = realTimeInfo;
    const segment = {
      mode: vehicleState === 'RIDESKIPPED' ? 'WALK' : transitMode,
      changeoverPoint: staticInfo.destination.latLong,
    };
    // After a poor fix, the current walk or taxi ride keeps the time
    // that was last known. Without any fix, all of it is still ahead.
    const { riderLocation: fix } = each;
    const isLost = each === legs[from] && fix.timestamp > 0 && !isLocationDataReliable(fix, now);
    // Nor does anybody go from there to a journey's first walk.
    const isElsewhere = each.isFirstLeg && metresOffRoute(each) > distances.farAway;
    if (!goesBy(each, PUBLIC_MODES) && isElsewhere) way.push({ ...segment, seconds: staticInfo.duration });
    else if (!goesBy(each, PUBLIC_MODES))
      way.push(isLost || segment.mode !== 'WALK' ? { ...segment, seconds: endsIn * 60 } : segment);
    else if (userState !== 'WAITING') way = [{ ...segment, seconds: endsIn * 60 }];
    else if (comesIn === undefined) way.push({ ...segment, seconds: staticInfo.duration });
    // The time until a vehicle comes already covers the way to its stop, so it replaces the way so far.
    else way = [{ ...segment, seconds: comesIn * 60 + (staticInfo.duration ?? 0) }];
  }
  return way;
}

/**
 * Updates the vehicles of a leg that is still to come. While
 * the rider walks or rides there, a vehicle can be missed.
 */
function lookAhead(context: StrategyContext, before: LiveJourneyLeg | undefined, isNext: boolean) {
  const { leg } = context;
  if (!goesBy(leg, PUBLIC_MODES) || leg.userState !== 'WAITING') return leg;
  const waiting = StrategyManager.getWaitingStrategy(leg.transitMode).update(context);
  const isHeadingThere =
    isNext &&
    !before?.farawayTarget &&
    !goesBy(before, PUBLIC_MODES) &&
    (isIn(before, RIDING) || before?.vehicleState === 'RIDESKIPPED') &&
    // Who still sits at home, where the first walk begins, hasn't set out.
    (!before?.isFirstLeg || metresToOrigin(before) > distances.atStop || isComingToOrigin(leg));
  return isHeadingThere ? withMissedVehicle(context, waiting) : waiting;
}

/**
 * Moves a journey on by what the fixes, the vehicles and the clock tell. It takes no leg back, but for a
 * train that had arrived by the clock alone.
 */
export function step(
  before: Legs,
  fixes: History,
  vehicles: VehicleReport | undefined,
  now: number,
  isFirstLook = false,
): Legs {
  const locationHistory = withoutWildFixes(fixes, now);
  const fix = locationHistory.at(-1);
  const presumed = before.find(leg => !isFinished(leg))?.staticInfo.origin.latLong;
  const located = before.map(leg => ({
    ...leg,
    riderLocation: fix ?? withoutFix(leg.riderLocation, presumed),
    riderLocationHistory: locationHistory,
  }));
  const legs = located.map(leg =>
    withRealTime(
      { ...leg, wasAtOrigin: leg.wasAtOrigin || (leg.isFirstLeg && isAtOrigin(leg, now)) || undefined },
      {
        liveVehicleData:
          leg.userState === 'WAITING' && !isFinished(leg)
            ? vehiclesNow(vehicles, leg.staticInfo.legOrder, now)
            : [],
      },
    ),
  );
  const here = whereabouts(legs, locationHistory, now, isFirstLook);
  let current = here?.at ?? legs.length;

  for (const [i, leg] of legs.entries()) {
    const context = {
      leg,
      legs,
      locationHistory,
      now,
      isFirstIncompleteLeg: i === current,
      pastModes: leg.userState === 'WAITING' ? wayTo(legs, current, i, now) : [],
    };
    if (i < current || isFinished(leg)) legs[i] = finish(leg);
    else
      legs[i] =
        i === current
          ? followCurrent(context, legs[i + 1], i === here?.at ? here.strategy : undefined)
          : lookAhead(context, legs[i - 1], i === current + 1);
    if (i === current && isFinished(legs[i])) current++;
  }
  const currentLeg = (legs[current] ?? legs.at(-1))?.staticInfo.legOrder ?? '0';
  return legs.map(leg => ({ ...leg, currentLeg }));
}

/**
 * The journey as a rider sees it who has just taken the phone out. Half a minute later their pace
 * is known, and `step` finds the same or better. Nothing of a first look is kept: one wild fix
 * would end the legs before it for good.
 */
export const firstLook = (legs: Legs, fixes: History, vehicles: VehicleReport | undefined, now: number) =>
  isPaceKnown(fixes) ? legs : step(legs, fixes, vehicles, now, true);
