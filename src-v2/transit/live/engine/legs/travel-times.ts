/*
 * Turns distances, stop times and vehicle reports into seconds, and those into the arrivals a
 * rider can still catch. The estimates at the top work in metres and seconds. calculateEta first
 * works out how long the rider needs to the leg's first stop, then keeps the live vehicles that
 * come later than that. When none is left it falls back on the timetable. The first arrival kept
 * sets the waiting time, the current stop and the tracked vehicle in the result. Nothing is stored
 * between calls, and the time of day comes in as now.
 */
import type { LatLong } from '@/app/session/places';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { AwaitedVehicle, LiveJourneyLeg, LiveVehicle, RouteStop } from '../../../journey/live-leg';
import type { TransitMode } from '../../../modes/modes';
import { MINUTE_MS, minutesOf } from '../../../network/departure-times';
import { findClosestWaypointIndex, hasPosition, STATION_DWELL_TIME } from '../checks/route-geometry';

/** Metres a second, stops and detours included. */
const SPEEDS: Record<TransitMode, number> = {
  WALK: 1.1,
  BUS: 5,
  METRO: 9,
  SUBWAY: 10,
  TAXI: 5,
  AUTO: 4.5,
  BIKE: 5.5,
};

/**
 * One part of a way, done in a single mode. It ends at changeoverPoint, where the next part
 * begins.
 */
export interface TravelSegment {
  mode: TransitMode;
  changeoverPoint?: LatLong;
  /** How long it takes, where that is known better than by the mode's speed. */
  seconds?: number;
}

/**
 * Metres in, seconds out: 500 m by BUS takes 500 / 5 = 100 s.
 */
const travel = (distance: number, mode: TransitMode) => ({ distance, time: distance / SPEEDS[mode] });

/**
 * Adds up straight lines from changeover to changeover. No segments at all give zero for both
 * totals.
 */
export function calculateTravelTime(start: LatLong, end: LatLong, segments: readonly TravelSegment[]) {
  const total = { distance: 0, time: 0 };
  let from = start;
  for (const { mode, changeoverPoint, seconds } of segments) {
    // A lone segment runs to the end even if it names a changeover point. A segment without one
    // also runs to the end, so a later segment would start there and add no distance.
    const to = (segments.length > 1 && changeoverPoint) || end;
    const { distance, time } = travel(distanceMetres(from, to), mode);
    total.distance += distance;
    // A known time replaces the estimate, even when it is 0, while the distance is still the
    // straight line.
    total.time += seconds ?? time;
    from = to;
  }
  return total;
}

/**
 * Measures along the waypoints between the two nearest to start and end, in whichever direction
 * they lie. The way from either place to its waypoint is not counted. When both are nearest to the
 * same waypoint there is no stretch to measure, so the straight line is used.
 */
export function calculateRouteBasedDistanceAndTime(
  start: LatLong,
  end: LatLong,
  waypoints: readonly LatLong[],
  mode: TransitMode = 'BUS',
) {
  if (waypoints.length < 2) return undefined;
  const [a, b] = [findClosestWaypointIndex(start, waypoints), findClosestWaypointIndex(end, waypoints)];
  return travel(
    a === b
      ? distanceMetres(start, end)
      : pathLengthMetres(waypoints.slice(Math.min(a, b), Math.max(a, b) + 1)),
    mode,
  );
}

/**
 * Seconds between two stops of a run, with a dwell for each stop after the first one counted. A
 * planned stop's timeFromPrev holds the ride on to the stop after it, so the last stop is left out
 * unless isInclusive. With times of 60, 90 and 120 s, first to last gives 60 + 90 plus one dwell.
 */
export function calculateTravelTimeFromStops(
  fromCode: string | undefined,
  toCode: string | undefined,
  stops: readonly RouteStop[],
  isInclusive: boolean,
) {
  const [from = -1, to = -1] = [fromCode, toCode].map(code =>
    stops.findIndex(stop => stop.stopCode === code),
  );
  // This also covers an unknown toCode, whose -1 is never above from. A loop that ends at its
  // first stop's code finds the same index twice and gives undefined too.
  if (from < 0 || to <= from) return undefined;
  const run = stops.slice(from, isInclusive ? to + 1 : to);
  return run.reduce((sum, stop) => sum + stop.timeFromPrev, (run.length - 1) * STATION_DWELL_TIME);
}

/** From leaving the first stop to reaching the last. */
export const calculateFullJourneyTime = (stops: readonly RouteStop[]) =>
  calculateTravelTimeFromStops(stops[0]?.stopCode, stops.at(-1)?.stopCode, stops, false) ?? 0;

/**
 * Shared by all arrivals taken from the timetable, so it can't tell two of them apart; isSkipped
 * compares their times instead.
 */
export const TIMETABLE_VEHICLE = 'timetable-vehicle';
/** A departure this long before the rider's expected arrival can still be caught in a hurry. */
const HURRY_SECONDS = 90;
/**
 * A departure up to a minute later than a skipped one still counts as that one.
 */
const SAME_DEPARTURE_MS = 60_000;
const NEXT_DEPARTURES = 5;
/**
 * Used to guess from the minutes left how many stops away a scheduled metro is.
 */
const METRO_MINUTES_PER_STOP = 3;

/**
 * eta is in minutes, while arrivesAt is a moment in milliseconds.
 */
export interface UpcomingArrival extends AwaitedVehicle {
  eta: number;
  remainingStops?: number;
  currentStopCode?: string;
}

const stopOf = ({ staticInfo }: LiveJourneyLeg, code: string | undefined) =>
  staticInfo.stops.find(stop => stop.stopCode === code);

export const callAt = (vehicle: LiveVehicle | undefined, code: string | undefined) =>
  vehicle?.stopsInformation.find(call => call.stopCode === code);

/**
 * What a live vehicle means for the leg's first stop. An empty array makes flatMap in calculateEta
 * drop a vehicle that doesn't call there, whose stops can't be placed, or that is already past.
 */
function liveArrival(leg: LiveJourneyLeg, vehicle: LiveVehicle, now: number): UpcomingArrival | [] {
  const call = callAt(vehicle, leg.staticInfo.origin.stopCode);
  // Sorted as a copy, because sort would reorder the caller's vehicle. The lowest sequence number
  // is taken as the stop it comes to next.
  const [next] = [...vehicle.stopsInformation].sort((a, b) => a.sequenceNumber - b.sequenceNumber);
  const [origin, current] = [stopOf(leg, call?.stopCode), stopOf(leg, next?.stopCode)];
  if (
    !call ||
    !origin ||
    !current ||
    ![origin, current].every(hasPosition) ||
    current.sequenceNum > origin.sequenceNum
  )
    return [];
  // Without a positive eta, the time is that of a straight line at bus speed: 1500 m gives 300 s.
  const seconds =
    call.eta > 0 ? call.eta : calculateTravelTime(vehicle.loc ?? current, origin, [{ mode: 'BUS' }]).time;
  // The rider's own stop is counted in remainingStops, so a vehicle whose next stop is that one
  // has 1 remaining.
  return {
    vehicleId: vehicle.id,
    arrivesAt: now + seconds * 1000,
    eta: minutesOf(seconds),
    remainingStops: vehicle.stopsInformation.filter(stop => stop.sequenceNumber <= call.sequenceNumber)
      .length,
    currentStopCode: current.stopCode,
  };
}

function scheduledArrival(leg: LiveJourneyLeg, arrivesAt: number, now: number): UpcomingArrival {
  // Below 0 for a departure that is just past.
  const eta = Math.round((arrivesAt - now) / MINUTE_MS);
  const arrival = { vehicleId: TIMETABLE_VEHICLE, arrivesAt, eta };
  const origin = stopOf(leg, leg.staticInfo.origin.stopCode);
  // Only a metro less than 20 minutes away gets a guessed position.
  if (leg.transitMode !== 'METRO' || !origin || eta >= 20) return arrival;
  // An eta of 10 gives 3 stops, so with the origin at sequence number 8 the metro is put at stop
  // 5. The lower bound of 0 is for a departure just past. If the line has no stop that far back,
  // the arrival goes without a position.
  const remainingStops = Math.max(Math.floor(eta / METRO_MINUTES_PER_STOP), 0);
  const current = leg.staticInfo.stops.find(stop => stop.sequenceNum === origin.sequenceNum - remainingStops);
  return current ? { ...arrival, remainingStops, currentStopCode: current.stopCode } : arrival;
}

/**
 * A live vehicle is known by its id, however late it comes; a departure of the timetable only by its time.
 */
export const isSkipped = (
  { skippedVehicles = [] }: LiveJourneyLeg,
  { vehicleId, arrivesAt }: AwaitedVehicle,
) =>
  skippedVehicles.some(skipped =>
    [vehicleId, skipped.vehicleId].includes(TIMETABLE_VEHICLE)
      ? arrivesAt <= skipped.arrivesAt + SAME_DEPARTURE_MS
      : vehicleId === skipped.vehicleId,
  );

/**
 * The vehicles that the rider can still catch at the leg's first stop: live
 * ones, else those of the timetable.
 */
export function calculateEta(
  leg: LiveJourneyLeg,
  vehicles: readonly LiveVehicle[],
  rider: LatLong,
  way: readonly TravelSegment[],
  now: number,
) {
  const { origin, timetable = [], isPremiumBus } = leg.staticInfo;
  const reachSeconds = calculateTravelTime(rider, origin.latLong, way).time;
  // An eta of 5 minutes is 300 s, so a rider who needs 300 s or more doesn't get that vehicle. A
  // premium bus stays in the list even if it is out of reach or was skipped.
  const live = vehicles
    .flatMap(vehicle => liveArrival(leg, vehicle, now))
    .sort((a, b) => a.eta - b.eta)
    .filter(arrival => isPremiumBus || (arrival.eta * 60 > reachSeconds && !isSkipped(leg, arrival)));
  // A rider who needs 300 s is still offered departures from 210 s on. Skipped ones are removed
  // before the cut, so they don't use up any of the five places.
  const arrivals =
    live.length > 0
      ? live
      : timetable
          .filter(({ time }) => time >= now + (reachSeconds - HURRY_SECONDS) * 1000)
          .map(({ time }) => scheduledArrival(leg, time, now))
          .filter(arrival => !isSkipped(leg, arrival))
          .slice(0, NEXT_DEPARTURES);
  // With no arrival the origin's ETA stays undefined, which the header texts tell apart from 0,
  // and the destination's ETA is the leg's duration alone.
  const [first] = arrivals;
  return {
    originStopETAInMinutes: first?.eta,
    originStopRemainingStops: first?.remainingStops,
    upcomingVehicleArrivals: arrivals,
    currentLiveVehicle: vehicles.find(({ id }) => id === first?.vehicleId),
    currentStop: stopOf(leg, first?.currentStopCode),
    destinationStopETAInMinutes: leg.durationInMinutes + (first?.eta ?? 0),
  };
}
