/*
 * Answers a serviceability request from the drawn network, in one of three ways. A request with a
 * route code gets that route and similar ones, a request for seats gets shuttles, and the rest get
 * the buses between two places or from one. Each way picks routes and leaves their buses and trips
 * to `routeWithBuses`. Stops are mostly compared by place, because one place can have several
 * stops. Every leg of the answer is one ride, so a second leg means a change of bus.
 */
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { RouteServiceabilityReq } from '@/transit/buses/serviceability/serviceability-endpoint';
import { callOf, indexOnRoute, type Network, type Route, type RouteCall } from '../transit/network/network';
import { serviceTiers } from '../transit/network/service-tiers';
import type { World } from '../transit/world';
import { routeWithBuses } from './route-buses';

const SIMILAR_ROUTES = 3;
/** When no destination is asked for, a similar route shares at least this many of the stops ahead. */
const SHARED_STOPS = 3;

/**
 * A code that belongs to no stop is returned as it is, so a place's own code works here too.
 */
const placeOf = (network: Network, code = '') => network.stop(code)?.placeCode ?? code;

/**
 * A call at a route's last stop is left out, since nobody can ride on from there.
 */
const departuresFrom = (network: Network, code = '') =>
  network
    .stopsOfPlace(code)
    .flatMap(network.callsAt)
    .filter(({ route, at }) => route.vehicleType === 'BUS' && at < route.calls.length - 1);

const stopsAfter = ({ route, at }: RouteCall) => route.calls.slice(at + 1).map(({ stop }) => stop);

/** The route's stop at a place. For a place that the route passes by, the nearest one. */
function servedStop(network: Network, route: Route, code: string | undefined) {
  // The first stop of the place stands for all of it when distances are measured.
  const [asked] = network.stopsOfPlace(code ?? '');
  if (!asked) return undefined;
  // `map` makes a new array, so sorting it leaves the order of the route's calls alone.
  const [stop] = route.calls
    .map(call => call.stop)
    .sort((a, b) => distanceMetres(a, asked) - distanceMetres(b, asked));
  // Places are compared, not stops. Another stop of the same place doesn't count as moved.
  return stop && { stop, isMoved: stop.placeCode !== asked.placeCode };
}

function forRoute(world: World, route: Route, body: RouteServiceabilityReq): RouteServiceabilityResp {
  const { sourceStopCode = '', destinationStopCode = '' } = body;
  const [source, destination] = [sourceStopCode, destinationStopCode].map(code =>
    servedStop(world.network, route, code),
  );
  // Without a source there are no stops ahead, and no similar routes are looked for either.
  const ahead = source ? stopsAfter({ route, at: indexOnRoute(route, source.stop.code) }) : [];
  // With a destination, the other route has to call at that same stop later on. Without one, it
  // has to share three or more of the stops that are still ahead.
  const goesTheSameWay = (call: RouteCall) =>
    destination
      ? stopsAfter(call).includes(destination.stop)
      : stopsAfter(call).filter(stop => ahead.includes(stop)).length >= SHARED_STOPS;
  // Routes with reserved seats neither get alternatives nor serve as one. At most three are kept,
  // in the order in which the network lists the calls at the source.
  const similar = (source && !serviceTiers[route.tier].isReserved ? world.network.callsAt(source.stop) : [])
    .filter(call => call.route !== route && !serviceTiers[call.route.tier].isReserved && goesTheSameWay(call))
    .slice(0, SIMILAR_ROUTES)
    .map(call => call.route);
  return {
    alternateRouteCodes: similar.map(({ code }) => code),
    effectiveStops: source && {
      requestedSourceStop: sourceStopCode,
      requestedDestinationStop: destinationStopCode,
      effectiveSourceStop: source.stop.code,
      effectiveDestinationStop: destination?.stop.code ?? '',
      sourceStopNameChanged: source.isMoved,
      destStopNameChanged: !!destination?.isMoved,
    },
    legs: [
      {
        legOrder: 0,
        routeWithLiveVehicles: [route, ...similar].map(each => routeWithBuses(world, each, body)),
      },
    ],
  };
}

/** The routes from one place, to another when it is given. Each names the stops at which it calls there. */
function routesBetween(
  world: World,
  from: string | undefined,
  to: string | undefined,
  body: RouteServiceabilityReq,
) {
  return departuresFrom(world.network, from).flatMap(call => {
    // The destination is searched for only after the boarding call, so a route that runs the
    // opposite way doesn't match.
    const destination = stopsAfter(call).find(stop => stop.placeCode === placeOf(world.network, to));
    // Routes that miss a given destination are dropped. If none is given, every departure stays.
    if (to && !destination) return [];
    const overrides = {
      overrideSourceStopCode: callOf(call.route, call.at).stop.code,
      overrideDestinationStopCode: destination?.code,
    };
    return { ...routeWithBuses(world, call.route, body), ...overrides };
  });
}

function forStop(world: World, body: RouteServiceabilityReq): RouteServiceabilityResp {
  const { network } = world;
  const { sourceStopCode: from, destinationStopCode: to } = body;
  const direct = routesBetween(world, from, to, body);
  const leadsThere = (code: string) =>
    departuresFrom(network, code)
      .flatMap(stopsAfter)
      .some(stop => stop.placeCode === placeOf(network, to));
  // A change is looked for only when no bus goes directly. The first stop found wins, in the order
  // of the departures and of their stops, without comparing how long the trips take. One change is
  // the limit.
  const change =
    direct.length === 0 && to
      ? departuresFrom(network, from)
          .flatMap(stopsAfter)
          .find(stop => leadsThere(stop.code))
      : undefined;
  // If there is no stop to change at, the single leg may hold an empty list of routes.
  const legs = change
    ? [routesBetween(world, from, change.code, body), routesBetween(world, change.code, to, body)]
    : [direct];
  return { legs: legs.map((routeWithLiveVehicles, legOrder) => ({ legOrder, routeWithLiveVehicles })) };
}

/** Shuttles call at the main stops only. Riders at other stops walk to one in reach. */
const WALK_METRES = 2500;

/** The two stops of one shuttle line that are nearest to the asked ones. */
function nearestShuttle({ network }: World, { sourceStopCode, destinationStopCode }: RouteServiceabilityReq) {
  const [source] = network.stopsOfPlace(sourceStopCode ?? '');
  const [destination] = network.stopsOfPlace(destinationStopCode ?? '');
  if (!source || !destination) return undefined;
  // Pairs each stop of a shuttle with the later ones only, so both ends lie on one line and in its
  // direction of travel.
  const pairs = network.routes
    .filter(({ tier }) => tier === 'SHUTTLE')
    .flatMap(({ calls }) =>
      calls.flatMap(({ stop: from }, at) =>
        calls.slice(at + 1).map(({ stop: to }) => {
          const walks = [distanceMetres(source, from), distanceMetres(destination, to)];
          // The smaller plus the larger walk is simply their sum. Walks of 300 and 1200 metres
          // give a `longest` of 1200 and a `walked` of 1500. The limit applies to `longest`, the
          // ranking to `walked`: two walks of 2400 metres pass, but 100 and 2600 don't.
          return { from, to, longest: Math.max(...walks), walked: Math.min(...walks) + Math.max(...walks) };
        }),
      ),
    )
    .filter(({ longest }) => longest <= WALK_METRES)
    .sort((a, b) => a.walked - b.walked);
  const [pair] = pairs;
  return pair && { ...pair, source, destination };
}

/**
 * For riders who book a seat ahead: the shuttles between their stops, or else
 * between the stops nearest to them.
 */
function withSeats(world: World, body: RouteServiceabilityReq): RouteServiceabilityResp {
  const shuttlesBetween = (from?: string, to?: string) =>
    routesBetween(world, from, to, body).filter(
      ({ routeCode }) => world.network.route(routeCode)?.tier === 'SHUTTLE',
    );
  const direct = shuttlesBetween(body.sourceStopCode, body.destinationStopCode);
  // The search for stops nearby runs only when no shuttle joins the asked places directly.
  const near = direct.length > 0 ? undefined : nearestShuttle(world, body);
  // Covers two cases: direct shuttles were found, or there is none in reach either. In the second
  // case the ordinary buses are the answer.
  if (!near)
    return direct.length > 0
      ? { legs: [{ legOrder: 0, routeWithLiveVehicles: direct }] }
      : forStop(world, body);
  const { source, destination, from, to } = near;
  return {
    effectiveStops: {
      requestedSourceStop: source.code,
      requestedDestinationStop: destination.code,
      effectiveSourceStop: from.code,
      effectiveDestinationStop: to.code,
      sourceStopNameChanged: from.placeCode !== source.placeCode,
      destStopNameChanged: to.placeCode !== destination.placeCode,
    },
    legs: [{ legOrder: 0, routeWithLiveVehicles: shuttlesBetween(from.code, to.code) }],
  };
}

export function routeServiceability(world: World, body: RouteServiceabilityReq): RouteServiceabilityResp {
  // Only the first code of the first entry counts. Further codes in the request are ignored.
  const code = body.routeCodes?.[0]?.routeCodes[0];
  if (code === undefined)
    return body.allowUpcomingTrips && body.allowClusteredStops && body.destinationStopCode
      ? withSeats(world, body)
      : forStop(world, body);
  const route = world.network.route(code);
  // An unknown route code gives an answer without legs instead of an error.
  return route ? forRoute(world, route, body) : { legs: [] };
}
