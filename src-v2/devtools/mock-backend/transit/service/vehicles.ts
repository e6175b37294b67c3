import type { LatLong } from '@/app/session/places';
import { advanceAlongRoute } from '@/maps/geometry/route-position';
import { bearingDegrees } from '@/maps/geometry/spherical-geometry';
import {
  callOf,
  DWELL_SECONDS,
  known,
  type Network,
  type Route,
  type RouteCall,
  type Stop,
} from '../network/network';
import { seededShare } from '../network/seeded-random';
import { serviceTiers } from '../network/service-tiers';
import {
  type Conditions,
  HOUR_MS,
  midnightBefore,
  scheduledAt,
  type Trip,
  tripsBetween,
  tripsCalling,
} from './trips';

/** A vehicle on one of its trips. */
export interface Vehicle {
  trip: Trip;
  /** As painted on it. */
  number: string;
  /** LIVE when it reports where it is; else it is taken to keep its timetable. */
  source: 'LIVE' | 'GTFS';
  /** Seconds. */
  delay: number;
}

interface ComingStop {
  stop: Stop;
  /** The place of the call on the route. */
  at: number;
  arrivesAt: number;
  metresAway: number;
}

export interface VehicleUnderWay extends Vehicle {
  position: LatLong;
  heading: number;
  /** Its first is the stop at which the vehicle stands, or else the next one. */
  comingStops: ComingStop[];
}

/** More vehicles than a route ever has under way, so that no number is in two places. */
const FLEET_SIZE = 40;
/** The few buses of a line with booked seats each run several trips a day. */
const RESERVED_FLEET_SIZE = 6;
const SHUTTLE_FLEET_SIZE = 4;
const FIRST_FLEET_NUMBER = 1000;
/** Riders type it to board. Every edition's keypad has this letter. */
const BUS_LETTER = 'L';
const BUS_NUMBER = new RegExp(`^${BUS_LETTER}\\d{4}$`);
const USUAL_DELAY_SECONDS = 120;
const LOOK_AHEAD_MS = 2 * HOUR_MS;

export const sourceOf = (route: Route, conditions: Conditions) =>
  route.isTracked && !conditions.isLiveDataMissing ? 'LIVE' : 'GTFS';

const longestDelayMs = ({ busDelay = 0 }: Conditions) => (USUAL_DELAY_SECONDS + Math.max(0, busDelay)) * 1000;
const longestLeadMs = ({ busDelay = 0 }: Conditions) => Math.max(0, -busDelay) * 1000;

function fleetSizeOf({ tier }: Route) {
  if (tier === 'SHUTTLE') return SHUTTLE_FLEET_SIZE;
  return serviceTiers[tier].isReserved ? RESERVED_FLEET_SIZE : FLEET_SIZE;
}
const fleetNumberOf = ({ route, number }: Trip) =>
  FIRST_FLEET_NUMBER + route.index * FLEET_SIZE + (number % fleetSizeOf(route));

/** The bus that has a number painted on it, by its route; nothing when there is no such bus. */
export function routeOfBus({ routes }: Network, number: string): Route | undefined {
  const place = BUS_NUMBER.test(number) ? Number(number.slice(1)) - FIRST_FLEET_NUMBER : -1;
  const route = routes[Math.floor(place / FLEET_SIZE)];
  return route?.vehicleType === 'BUS' && place % FLEET_SIZE < fleetSizeOf(route) ? route : undefined;
}

/** The bus's waybill and the trip's number on it, or that of a trip before or after. */
export const tripIdOf = (trip: Trip, offset = 0) =>
  `${trip.route.tier === 'SHUTTLE' ? 'SH' : 'WB'}${fleetNumberOf(trip)}-${Math.floor(trip.number / fleetSizeOf(trip.route)) + offset}`;

/** Of every four trips of a shuttle line, one has hardly a seat left. */
export const isNearlyFull = (tripId: string) => /^SH\d*2-/.test(tripId);

/** The end of the days for which rides can be booked: tomorrow, or for shuttles the same day of next week. */
export const bookableUntil = ({ tier }: Route, now: number) =>
  midnightBefore(now) + (tier === 'SHUTTLE' ? 8 : 2) * 24 * HOUR_MS - 1;

/** A trip that rides can be booked on, from those under way. */
export const tripWithId = (route: Route, tripId: string, now: number, conditions: Conditions) =>
  tripsBetween(route, now - 3 * HOUR_MS, bookableUntil(route, now), conditions).find(
    trip => tripIdOf(trip) === tripId,
  );

const busNumberOf = (trip: Trip) => `${BUS_LETTER}${fleetNumberOf(trip)}`;
/** The next bus of the same fleet, which can take over a trip. */
export const otherBusOf = (trip: Trip) => busNumberOf({ ...trip, number: trip.number + 1 });

/** What is painted in large letters on a bus with booked seats, beside its number. */
export const tagOnBus = (number: string) =>
  `P${1 + ((Number(number.slice(1)) - FIRST_FLEET_NUMBER) % FLEET_SIZE)}`;
export const tagOf = (trip: Trip) => tagOnBus(busNumberOf(trip));

export function vehicleOf(trip: Trip, conditions: Conditions): Vehicle {
  const { route } = trip;
  const ownDelay = Math.round(seededShare(route.index, trip.number) * USUAL_DELAY_SECONDS);
  const { busInstead } = conditions;
  const ownNumber = route.vehicleType === 'BUS' ? busNumberOf(trip) : `6${fleetNumberOf(trip)}`;
  const number = busInstead && busInstead.tripId === tripIdOf(trip) ? busInstead.number : ownNumber;
  const source = sourceOf(route, conditions);
  return {
    trip,
    source: number === conditions.silentBus ? 'GTFS' : source,
    number,
    delay: source === 'LIVE' ? ownDelay + (conditions.busDelay ?? 0) : 0,
  };
}

export const arrivalOf = ({ trip, delay }: Vehicle, at: number) => scheduledAt(trip, at) + delay * 1000;

export function underWay(vehicle: Vehicle, time: number): VehicleUnderWay | undefined {
  const { route } = vehicle.trip;
  const next = route.calls.findIndex((_, at) => time < arrivalOf(vehicle, at) + DWELL_SECONDS * 1000);
  if (next < 0 || time < arrivalOf(vehicle, 0)) return undefined;

  const at = Math.max(next, 1);
  const [before, call] = [callOf(route, at - 1), callOf(route, at)];
  const leftAt = arrivalOf(vehicle, at - 1) + DWELL_SECONDS * 1000;
  const share = Math.min(Math.max((time - leftAt) / (arrivalOf(vehicle, at) - leftAt), 0), 1);
  const driven = share * (call.metres - before.metres);
  const { index, point } = advanceAlongRoute(call.path, 0, known(call.path[0]), driven);
  const segment = Math.min(index, call.path.length - 2);
  return {
    ...vehicle,
    position: point,
    heading: bearingDegrees(known(call.path[segment]), known(call.path[segment + 1])),
    comingStops: route.calls.slice(next).map(({ stop, metres }, i) => ({
      stop,
      at: next + i,
      arrivesAt: arrivalOf(vehicle, next + i),
      metresAway: Math.round(metres - before.metres - driven),
    })),
  };
}

/** Where the vehicles of a route are at a time, the one farthest along first. */
export function vehiclesAt(route: Route, time: number, conditions: Conditions = {}): VehicleUnderWay[] {
  const longestRunMs = (callOf(route, -1).seconds + DWELL_SECONDS) * 1000 + longestDelayMs(conditions);
  return tripsBetween(route, time - longestRunMs, time + longestLeadMs(conditions), conditions).flatMap(
    trip => underWay(vehicleOf(trip, conditions), time) ?? [],
  );
}

export interface Arrival extends Vehicle {
  arrivesAt: number;
}

/**
 * The vehicles that reach a stop in the next hours, soonest first: those under way, and those yet to set out.
 */
export function arrivalsAt(call: RouteCall, time: number, conditions: Conditions = {}): Arrival[] {
  return tripsCalling(
    call,
    time - longestDelayMs(conditions),
    time + LOOK_AHEAD_MS + longestLeadMs(conditions),
    conditions,
  )
    .map(trip => vehicleOf(trip, conditions))
    .map(vehicle => ({ ...vehicle, arrivesAt: arrivalOf(vehicle, call.at) }))
    .filter(({ arrivesAt }) => arrivesAt >= time)
    .sort((a, b) => a.arrivesAt - b.arrivesAt);
}
