/*
 * Builds the answer for one route: the buses that report a position, and the trips that are under
 * way or still to come. Trips become vehicles under the world's conditions, and each vehicle is
 * then written out as live information, as a schedule, or as both. On routes with reserved seats,
 * a bus that hasn't started yet can also show up while it drives back to the start. All times are
 * derived from the world's `now`, so one answer is consistent in itself.
 */
import type {
  BusStopETA,
  LiveVehicleInfo,
  RouteWithLiveVehicle,
  ScheduledVehicleInfo,
} from '@/api/entities/transit/route-serviceability';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { freeSeats, seatsNow } from '../tickets/trip-seats';
import { iso } from '../transit/answers/leg-info';
import { callOf, known, type Route, type Stop } from '../transit/network/network';
import { apiTierOf, serviceTiers, subTypesOf } from '../transit/network/service-tiers';
import { vertexAfter } from '../transit/service/route-line';
import { HOUR_MS, tripsBetween } from '../transit/service/trips';
import {
  arrivalOf,
  bookableUntil,
  tagOf,
  tripIdOf,
  type Vehicle,
  type VehicleUnderWay,
  vehicleOf,
  vehiclesAt,
} from '../transit/service/vehicles';
import type { World } from '../transit/world';

/** Every fourth bus of this line has a poor receiver. */
const BESIDE_THE_ROAD = { shortName: 'V-335E', every: 4, metres: 80 };
/** The shuttle line from the metro to the offices of the south. */
const METRO_FEEDER = 'MF-5';
/** How long before its trip a premium bus drives back to the route's start. */
const RETURN_MS = 0.75 * HOUR_MS;

const isReserved = (route: Route) => !!serviceTiers[route.tier].isReserved;

/**
 * A stop that the bus has passed gets 0 seconds, while its two arrival times stay in the past.
 * `arrival_time` is the Unix time moved on by the offset of India, so the two differ by the same
 * amount at every stop.
 */
function etaOf(stop: Stop, arrivesAt: number, now: number): BusStopETA {
  const unix = Math.round(arrivesAt / 1000);
  const eta_seconds = Math.max(0, Math.round((arrivesAt - now) / 1000));
  return {
    arrival_time: unix + IST_OFFSET_MS / 1000,
    arrival_time_unix: unix,
    eta_seconds,
    stop_id: stop.code,
    stopName: stop.name,
  };
}

/**
 * Covers every stop of the trip, passed ones too, whereas `liveInfo` lists only the coming stops.
 */
const wholeTrip = (bus: Vehicle, now: number) =>
  bus.trip.route.calls.map(({ stop }, at) => etaOf(stop, arrivalOf(bus, at), now));

function kindOf({ trip }: Vehicle) {
  const { tier } = trip.route;
  return {
    serviceTierName: serviceTiers[tier].name,
    serviceTierType: apiTierOf(tier),
    serviceSubTypes: subTypesOf(tier),
    ...(isReserved(trip.route) && {
      seatSelectionType: tier === 'SHUTTLE' ? ('AUTO_ASSIGNED' as const) : ('USER_SELECTED' as const),
      vehicleTagNumber: tagOf(trip),
    }),
  };
}

function liveInfo(bus: VehicleUnderWay, now: number): LiveVehicleInfo {
  const { route, number } = bus.trip;
  const next = known(bus.comingStops[0]);
  // The next stop's distance along the route, less what is left to drive, is how far the bus has
  // come. With the stop at 3000 metres and the bus 400 metres short of it, that is 2600, and the
  // bus is put on the vertex after that point.
  const vertex = vertexAfter(route, callOf(route, next.at).metres - next.metresAway);
  // Trips 4, 8, 12 and so on of that line are moved 80 metres at a right angle to their heading.
  // The other buses stay on the vertex.
  const isAstray = route.shortName === BESIDE_THE_ROAD.shortName && number % BESIDE_THE_ROAD.every === 0;
  return {
    ...kindOf(bus),
    number: bus.number,
    bearing: Math.round(bus.heading),
    currentTripId: tripIdOf(bus.trip),
    eta: bus.comingStops.map(({ stop, arrivesAt }) => etaOf(stop, arrivesAt, now)),
    locationUTCTimestamp: iso(now),
    position: isAstray ? destinationPoint(vertex, bus.heading + 90, BESIDE_THE_ROAD.metres) : vertex,
  };
}

function returningInfo(bus: Vehicle, now: number): LiveVehicleInfo {
  const { route } = bus.trip;
  // The part of the drive back that is still ahead. With 30 of the 45 minutes left it is 2/3,
  // which puts the bus two thirds of the route's length from the start, and it shrinks to 0 at
  // departure.
  const share = (arrivalOf(bus, 0) - now) / RETURN_MS;
  return {
    ...kindOf(bus),
    number: bus.number,
    currentTripId: tripIdOf(bus.trip, -1),
    eta: wholeTrip(bus, now),
    isUpcomingTrip: true,
    locationUTCTimestamp: iso(now),
    position: vertexAfter(route, share * callOf(route, -1).metres),
    previousRouteId: route.reverseCode,
  };
}

interface Wanted {
  allowUpcomingTrips?: boolean;
  vehicleNumber?: string;
}

/**
 * A route's buses that report their position, and its trips: those of the next hours, or those of the
 * next days where seats are sold.
 */
export function routeWithBuses(
  { now, conditions }: World,
  route: Route,
  wanted: Wanted = {},
): RouteWithLiveVehicle {
  const live = vehiclesAt(route, now, conditions).filter(bus => bus.source === 'LIVE');
  const isLive = ({ trip }: Vehicle) => live.some(bus => bus.trip.number === trip.number);
  // Routes with reserved seats list trips for as long as they can be booked, the others only for
  // the coming hour.
  const until = isReserved(route) ? bookableUntil(route, now) : now + HOUR_MS;
  // The window opens three hours back to catch trips that are still on the road, and further back
  // when buses run late. A `busDelay` of 600 seconds adds ten minutes, and a negative one doesn't
  // shorten the window. Trips that have reached their last stop by now are filtered out below.
  const trips = tripsBetween(
    route,
    now - 3 * HOUR_MS - Math.max(0, conditions.busDelay ?? 0) * 1000,
    until,
    conditions,
  )
    .map(trip => vehicleOf(trip, conditions))
    .filter(bus => arrivalOf(bus, -1) > now);
  // A bus on its way back is shown only on a route with reserved seats, less than 45 minutes
  // before its trip, and only if the request allows upcoming trips or names this very bus.
  const returning = trips.filter(bus => {
    const wait = arrivalOf(bus, 0) - now;
    const isAsked = wanted.allowUpcomingTrips || wanted.vehicleNumber === bus.number;
    return isReserved(route) && isAsked && bus.source === 'LIVE' && wait > 0 && wait < RETURN_MS;
  });
  // Read once and shared by all trips of the answer, so their free seats are counted from the same
  // state.
  const seatsOf = seatsNow();
  const scheduleOf = (bus: Vehicle): ScheduledVehicleInfo => ({
    ...kindOf(bus),
    vehicleNumber: bus.number,
    tripId: tripIdOf(bus.trip),
    isActiveTrip: isLive(bus),
    eta: wholeTrip(bus, now),
    availableSeats: isReserved(route) ? freeSeats(tripIdOf(bus.trip), seatsOf).length : undefined,
  });
  return {
    routeCode: route.code,
    routeShortName: route.shortName,
    routeTag: route.shortName === METRO_FEEDER ? 'Metro_feeder' : undefined,
    liveVehicles: [...live.map(bus => liveInfo(bus, now)), ...returning.map(bus => returningInfo(bus, now))],
    schedules: trips.map(scheduleOf),
  };
}
