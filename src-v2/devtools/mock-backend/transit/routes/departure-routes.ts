/*
 * Answers when vehicles call at a stop, as a day's timetable, as the next vehicles of one route,
 * as the routes passing a stop, and as the direct routes between two stops. Handlers first settle
 * on a call, which is a route plus an index into its stops, and then derive trips or arrivals from
 * it for the world's current time and conditions. Moments are held in milliseconds, while the
 * answers carry seconds or clock text, so each answer converts on its way out.
 */
import type { PassingRoutes, PassingVehicleInfo } from '@/api/entities/transit/passing-vehicles';
import type { TimetableResponse, UpcomingTripInfo } from '@/api/entities/transit/timetables';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { type MockRequest, refused } from '../../mock-routes';
import { arrivalAndDeparture, secondsSinceMidnight, secondsUntil } from '../answers/clock-text';
import { quoteIdOf } from '../answers/leg-info';
import { callOf, indexOnRoute, longNameOf, type RouteCall } from '../network/network';
import { apiTierOf, serviceTiers } from '../network/service-tiers';
import { directRides } from '../planner/rides';
import { headwayAt, hourOf, midnightBefore, scheduledAt, tripsCalling } from '../service/trips';
import { type Arrival, arrivalsAt, sourceOf } from '../service/vehicles';
import { transitSwitches } from '../transit-switches';
import type { World } from '../world';
import { endOfServiceDay } from './network-routes';
import { notFound, worldRoute } from './world-route';

/** How many of a route's coming vehicles an answer names. */
const SHOWN_ARRIVALS = 5;

/**
 * The next vehicles, the passing routes and the route availability all draw on this cut, as do the
 * options for a leg, so they agree on which vehicles come next.
 */
export const nextArrivals = ({ now, conditions }: World, call: RouteCall) =>
  arrivalsAt(call, now, conditions).slice(0, SHOWN_ARRIVALS);

/** Answers for the route and the stop that the address names. */
const atCall =
  (answer: (world: World, call: RouteCall) => object) =>
  (world: World, { params: { routeCode = '', stopCode = '' } }: MockRequest) => {
    const route = world.network.route(routeCode);
    if (!route) return notFound('route');
    // The address may hold the code of a stop or already that of its place. A known stop is turned
    // into its place code, and any other text is tried as a place code itself. A negative index
    // means that the route doesn't call there.
    const at = indexOnRoute(route, world.network.stop(stopCode)?.placeCode ?? stopCode);
    return at < 0 ? notFound('stop') : answer(world, { route, at });
  };

/**
 * Covers the whole service day and not just what is left of it: the window runs from the last
 * midnight for 25 hours, so in the afternoon the morning's trips are still listed.
 */
const timetable = ({ now, conditions }: World, call: RouteCall): TimetableResponse => ({
  timetable: tripsCalling(call, midnightBefore(now), endOfServiceDay(now), conditions).map(trip => {
    const [timeOfArrival, timeOfDeparture] = arrivalAndDeparture(scheduledAt(trip, call.at), now);
    return { serviceTierType: apiTierOf(call.route.tier), timeOfArrival, timeOfDeparture };
  }),
});

/**
 * The arrivals are worked out once and serve both the general fields and the bus fields.
 */
function nextVehicles(world: World, call: RouteCall): UpcomingTripInfo {
  const { route } = call;
  const upcomingVehicles = nextArrivals(world, call).map(({ arrivesAt, source }) => ({
    arrivalTimeInSeconds: secondsUntil(arrivesAt, world.now),
    nextAvailableTimings: arrivalAndDeparture(arrivesAt, world.now),
    routeCode: route.code,
    serviceName: serviceTiers[route.tier].name,
    serviceType: apiTierOf(route.tier),
    source,
  }));
  // The headway follows the current hour and is turned from minutes into seconds, so 10 goes out
  // as 600.
  const vehicleFrequency = headwayAt(route, hourOf(world.now)) * 60;
  // Buses repeat the same values in fields of their own. Other vehicles leave the bus list empty
  // and the bus frequency undefined.
  const isBus = route.vehicleType === 'BUS';
  return {
    upcomingVehicles,
    vehicleFrequency,
    upcomingBuses: isBus ? upcomingVehicles : [],
    busFrequency: isBus ? vehicleFrequency : undefined,
  };
}

/**
 * Splits the coming vehicles of one call into those already under way and those merely scheduled.
 * Every arrival lands in exactly one of the two lists, so together they hold no more than
 * nextArrivals gives.
 */
function passingRoute(world: World, call: RouteCall): PassingRoutes {
  const { route, at } = call;
  const { stop } = callOf(route, at);
  const vehicleInfo = ({ arrivesAt, number }: Arrival): PassingVehicleInfo => {
    // Milliseconds become whole Unix seconds, so 90,400 gives 90.
    const unix = Math.round(arrivesAt / 1000);
    return {
      eta: {
        arrival_time: unix,
        arrival_time_unix: unix,
        eta_seconds: secondsUntil(arrivesAt, world.now),
        stop_id: stop.code,
        stopName: stop.name,
      },
      serviceTierName: serviceTiers[route.tier].name,
      serviceTierType: apiTierOf(route.tier),
      vehicleNumber: number,
    };
  };
  const arrivals = nextArrivals(world, call);
  // A live source alone isn't enough, as the trip must also have set out. The delay is in seconds
  // and the start in milliseconds: a trip due at 10:00 with a delay of 120 counts as on the road
  // from 10:02, and stays among the schedules until then.
  const isOnTheRoad = ({ source, trip, delay }: Arrival) =>
    source === 'LIVE' && trip.startsAt + delay * 1000 <= world.now;
  return {
    isLastStop: at === route.calls.length - 1,
    liveVehicles: arrivals.filter(isOnTheRoad).map(vehicleInfo),
    routeCode: route.code,
    routeShortName: route.shortName,
    schedules: arrivals.filter(arrival => !isOnTheRoad(arrival)).map(vehicleInfo),
  };
}

function passingRoutes(world: World, { params: { stopCode = '' }, query }: MockRequest) {
  if (transitSwitches.nearbyBusesFail.get())
    return refused(400, 'INVALID_REQUEST', 'The buses are out of reach');
  const { network } = world;
  const stop = network.stop(stopCode);
  // Without this parameter every calling route is kept. A value such as "A,B" keeps just the
  // routes with those two codes.
  const wanted = query.get('routeCodes')?.split(',');
  // A code that names a single stop gives that stop alone. Otherwise it is read as a place, and
  // the calls at all stops of the place are gathered.
  return (stop ? [stop] : network.stopsOfPlace(stopCode))
    .flatMap(network.callsAt)
    .filter(({ route }) => !wanted || wanted.includes(route.code))
    .map(call => passingRoute(world, call));
}

function routeAvailability(world: World, { body }: MockRequest) {
  const availableRoutes = directRides(
    world.network,
    String(body.startStopCode),
    String(body.endStopCode),
  ).map(
    ({ route, from }): AvailableRoute => ({
      // A seat is booked for one trip, so a leg can't simply be switched to such a route.
      quoteId: serviceTiers[route.tier].isReserved ? undefined : quoteIdOf(route.tier),
      routeCode: route.code,
      routeLongName: longNameOf(route),
      routeShortName: route.shortName,
      routeTimings: nextArrivals(world, { route, at: from }).map(({ arrivesAt }) =>
        secondsSinceMidnight(arrivesAt, world.now),
      ),
      serviceTierName: serviceTiers[route.tier].name,
      serviceTierType: apiTierOf(route.tier),
      source: sourceOf(route, world.conditions),
    }),
  );
  // Only a literal true narrows the list to live routes. A missing flag, or the text "true",
  // leaves the scheduled ones in.
  return {
    availableRoutes: availableRoutes.filter(({ source }) => source === 'LIVE' || body.onlyLive !== true),
  };
}

export const departureRoutes = [
  worldRoute('GET', '/timetable/:routeCode/stop/:stopCode', atCall(timetable)),
  worldRoute('GET', '/nextVehicleDetails/:routeCode/:stopCode', atCall(nextVehicles)),
  worldRoute('GET', '/multimodal/track/stop/:stopCode/routes', passingRoutes),
  worldRoute('POST', '/multimodal/routeAvailability', routeAvailability),
];
