/*
 * Describes the network itself: a snapshot of a city's data, single routes with their stops and
 * line, the routes with a late trip, and the stops that a ticket reaches. The answers are derived
 * from the world's network on each request, and stops go out in one common shape. One route code
 * is set apart for a bus that is moved in steps, and is answered without the network.
 */
import { itemsOf } from '@/api/codec/decoder';
import type { ActiveRoute, FRFSRouteAPI } from '@/api/entities/transit/transit-routes';
import type { LatLong } from '@/app/session/places';
import { mapCityToFrfsCityType } from '@/transit/network/transit-city';
import { MOCK_ROUTE, steppedRoute } from '../../bus-tracking/stepped-bus';
import { drawnCity } from '../../city/served-cities';
import type { MockRequest } from '../../mock-routes';
import { clockText } from '../answers/clock-text';
import { snapshotOf } from '../answers/snapshot';
import { stopAnswer } from '../answers/stop-answer';
import { callOf, DWELL_SECONDS, longNameOf, makeNetwork, type Network, type Route } from '../network/network';
import { lineOf } from '../service/route-line';
import { HOUR_MS, midnightBefore, tripsBetween } from '../service/trips';
import { transitDataVersion } from '../transit-switches';
import type { World } from '../world';
import { notFound, unquoted, worldRoute } from './world-route';

/** The last trips of a day's service set out after midnight. */
export const endOfServiceDay = (now: number) => midnightBefore(now) + 25 * HOUR_MS;

function snapshot({ network }: World, { query }: MockRequest) {
  const served = mapCityToFrfsCityType(drawnCity()?.name);
  // Without a city in the query, the one drawn on the map is meant. Any other city gets an empty
  // network, still with a data version of its own, so the answer keeps its shape.
  const city = unquoted(query, 'city') ?? served;
  const cityNetwork = city === served ? network : makeNetwork({ stations: [], stops: [], routes: [] });
  return snapshotOf(cityNetwork, transitDataVersion(city));
}

const pointOf = ({ lat, lon }: LatLong): LatLong => ({ lat, lon });

/**
 * The index -1 stands for the last call, so the end points are those of the first and last stops.
 */
export const routeAnswer = (network: Network, route: Route): FRFSRouteAPI => ({
  code: route.code,
  endPoint: pointOf(callOf(route, -1).stop),
  longName: longNameOf(route),
  shortName: route.shortName,
  startPoint: pointOf(callOf(route, 0).stop),
  stops: route.calls.map(({ stop, seconds }, at) => {
    // Call times count from a common start, so the difference to the next call includes one dwell,
    // which is taken off. Calls 150 seconds apart give 150 less DWELL_SECONDS. The last stop has
    // no next one and gives 0.
    const next = route.calls[at + 1];
    // The time at the stop itself doesn't count.
    const timeTakenToTravelUpcomingStop = next ? next.seconds - seconds - DWELL_SECONDS : 0;
    return { ...stopAnswer(network, stop), timeTakenToTravelUpcomingStop };
  }),
  totalStops: route.calls.length,
  waypoints: lineOf(route).points,
});

function activeRoutes({ network, conditions, now }: World, { query }: MockRequest): ActiveRoute[] {
  const end = endOfServiceDay(now);
  return network.routes
    .filter(route => route.vehicleType === unquoted(query, 'vehicleType'))
    .flatMap(route => {
      // Looks only at the final hour of the service day, from midnight to one o'clock, and takes
      // its last trip. A route without a trip in that hour is left out. The clock text is cut to
      // five characters, as in 00:40.
      const last = tripsBetween(route, end - HOUR_MS, end, conditions).at(-1);
      return last ? { routeId: route.code, lastScheduleTime: clockText(last.startsAt, now).slice(0, 5) } : [];
    });
}

/** The stops that one ticket reaches: a bus's coming stops, or every other station of the railway. */
function possibleStops({ network }: World, { body }: MockRequest) {
  // One station code can stand for several stops, so all of them count as starts. Codes that match
  // nothing add none, and without any start the answer is empty.
  const starts = itemsOf(body.stationCodes).flatMap(code => network.stopsOfPlace(String(code)));
  const [first] = starts;
  // The first start decides for the whole request. By rail, only platform 1 of each station is
  // taken, so that a station with several platforms appears once. By bus, only the stops after
  // each start are reached, never those already passed.
  const reached =
    first && first.vehicleType !== 'BUS'
      ? network.stops.filter(
          stop => stop.vehicleType === first.vehicleType && stop.platform === '1' && !starts.includes(stop),
        )
      : starts
          .flatMap(network.callsAt)
          .flatMap(({ route, at }) => route.calls.slice(at + 1).map(({ stop }) => stop));
  // Routes that share a stretch bring the same stop more than once, and the set keeps one of each.
  return [...new Set(reached)].map(stop => stopAnswer(network, stop));
}

export const networkRoutes = [
  worldRoute('GET', '/publicTransport/data', snapshot),
  worldRoute('GET', '/frfs/route/:routeCode', ({ network }, { params }) => {
    // This must come before the lookup, or the stepped bus would be answered from the network.
    if (params.routeCode === MOCK_ROUTE.routeCode) return steppedRoute();
    const route = network.route(params.routeCode ?? '');
    return route ? routeAnswer(network, route) : notFound('route');
  }),
  worldRoute('GET', '/frfs/activeRoutes', activeRoutes),
  worldRoute('POST', '/frfs/stations/possibleStops', possibleStops),
];
