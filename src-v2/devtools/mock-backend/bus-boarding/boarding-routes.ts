/*
 * Answers the requests a rider makes around boarding a bus: what a bus number stands for, which
 * buses are near, and putting a booked ticket to use on a bus. The first two read the simulated
 * world, where routeOfBus links a number to its route and the vehicles follow from the time.
 * boardVehicle is the one that changes something: it saves the journey again with the bus on its
 * ticket. Certain numbers in busCodes lead vehicleData to special outcomes.
 */
import { fieldsOf } from '@/api/codec/decoder';
import type { PublicTransportData, TransportRoute } from '@/api/entities/transit/public-transport-data';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { journeyInfoOf } from '../transit/answers/journey-answers';
import { iso } from '../transit/answers/leg-info';
import { snapshotOf } from '../transit/answers/snapshot';
import { isTransit, type Leg } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { known, makeNetwork, type Route } from '../transit/network/network';
import { serviceTiers } from '../transit/network/service-tiers';
import { notFound, worldRoute } from '../transit/routes/world-route';
import { HOUR_MS, tripsBetween } from '../transit/service/trips';
import { arrivalOf, routeOfBus, tripIdOf, vehicleOf, vehiclesAt } from '../transit/service/vehicles';
import type { World } from '../transit/world';
import { busCodes } from './bus-codes';

/**
 * boardVehicle takes this after its other checks, so a request that fails those does not touch the
 * switch.
 */
export const boardingIsRefused = mockSwitch('boardingIsRefused', 'Activating a bus ticket is refused');

const NEARBY_METRES = 1500;

const unknownBus = () => refused(400, 'INVALID_VEHICLE_NUMBER', 'No bus has this number');

/** A premium bus is booked for the trip that it is on, or else its next. */
function tripIdOfBus({ now, conditions }: World, route: Route, number: string) {
  // The window starts three hours back to catch a trip that is still under way. At 10:00, a trip
  // of this bus that ended at 09:40 is passed over and one that ends at 10:20 is taken. The first
  // match wins, so this counts on the trips coming in order of time.
  const trip = tripsBetween(route, now - 3 * HOUR_MS, now + 24 * HOUR_MS, conditions)
    .map(trip => vehicleOf(trip, conditions))
    .find(bus => bus.number === number && arrivalOf(bus, -1) > now)?.trip;
  // Undefined when the bus has no trip left in the window.
  return trip && tripIdOf(trip);
}

/** The routes that a rider on the bus may mean: both directions, or the variants of its line. */
function routesOfBus({ network }: World, route: Route, number: string) {
  // An ordinary bus gets its route and the way back. Only the variants code goes on to the search
  // by end stops.
  if (number !== busCodes.variants.code) return [route, known(network.route(route.reverseCode))];
  // Both ends must match in the same order, so the result includes the route itself and its
  // variants, but not the opposite direction.
  const ends = [route.calls[0], route.calls.at(-1)].map(call => call?.stop);
  return network.routes.filter(
    ({ calls, vehicleType }) =>
      vehicleType === 'BUS' && ends[0] === calls[0]?.stop && ends[1] === calls.at(-1)?.stop,
  );
}

function vehicleData(world: World, { params: { vehicleNumber = '' } }: MockRequest) {
  const route = routeOfBus(world.network, vehicleNumber);
  if (!route) return unknownBus();
  // This comes after the lookup, so the code must still belong to a route of the network;
  // otherwise the answer would be that no bus has this number.
  if (vehicleNumber === busCodes.withoutRoute.code)
    return refused(400, 'FLEET_ROUTE_MAP_MISSING', 'This bus has no route today');
  // On a reserved tier the seat belongs to one trip, so just the bus's own route is sent, with a
  // trip id. Other tiers send every route the rider may mean, without one.
  const isReserved = !!serviceTiers[route.tier].isReserved;
  const routes = isReserved ? [route] : routesOfBus(world, route, vehicleNumber);
  // Routes of one line share stops, and the set keeps each stop object once.
  const stops = [...new Set(routes.flatMap(({ calls }) => calls.map(({ stop }) => stop)))];
  // A small network of just these routes and stops goes through the same snapshot function, so the
  // answer has the shape of the full transit data.
  const data = snapshotOf(makeNetwork({ stations: [], stops, routes }), '');
  const withTrip = (each: TransportRoute) => ({ ...each, tripId: tripIdOfBus(world, route, vehicleNumber) });
  return {
    ...data,
    routes: isReserved ? data.routes.map(withTrip) : data.routes,
    isHistoric: vehicleNumber === busCodes.historic.code,
    scheduleBasedActiveTrip: vehicleNumber === busCodes.scheduled.code,
    eligiblePassIds: vehicleNumber === busCodes.tourist.code ? ['pass-tourist'] : undefined,
  } satisfies PublicTransportData;
}

/** The buses around the rider that report where they are, the nearest first. */
function identifyNearByBus({ network, conditions, now }: World, { body }: MockRequest) {
  const { riderLat, riderLon } = fieldsOf(body);
  const rider = { lat: Number(riderLat), lon: Number(riderLon) };
  // Distances are rounded before they are compared, so a bus 1500.4 metres away counts as 1500 and
  // stays in the list. Buses whose source is not LIVE are left out however near they are.
  const buses = network.routes
    .filter(({ vehicleType }) => vehicleType === 'BUS')
    .flatMap(route => vehiclesAt(route, now, conditions))
    .filter(({ source }) => source === 'LIVE')
    .map(({ number, position }) => ({
      id: number,
      busNumber: number,
      distanceToBus: Math.round(distanceMetres(rider, position)),
      customerLocation: rider,
      customerLocationTimestamp: iso(now),
      timestamp: iso(now),
    }))
    .filter(({ distanceToBus }) => distanceToBus <= NEARBY_METRES)
    .sort((a, b) => a.distanceToBus - b.distanceToBus);
  return { buses };
}

/** Activates the ticket of a booked leg: from then on it names the bus. */
function boardVehicle({ network }: World, { params, body }: MockRequest) {
  const journey = storedJourneys.get(params.journeyId);
  // An order that is not a number, or is past the last leg, gives no leg and ends in the not-found
  // answer below.
  const leg = journey?.legs[Number(params.legOrder)];
  if (!journey || !leg || !isTransit(leg) || !leg.tickets) return notFound('ticket');
  // A leg is treated as having one line, numbered 1.
  if (params.subLegOrder !== '1') return notFound('line');
  const fleetNo = String(body.vehicleNumber);
  if (!routeOfBus(network, fleetNo)) return unknownBus();
  if (boardingIsRefused.take())
    return refused(400, 'TICKET_NOT_VALID', 'This ticket is not valid on this bus');
  // The leg is copied and not changed in place, and a second boarding replaces the bus number of
  // the first.
  const boarded: Leg = {
    ...leg,
    tickets: { ...leg.tickets, fleetNo },
    // A shuttle's ticket is good for one ride, which begins here.
    bookingStatus: { tag: 'FRFSTicket', contents: leg.tier === 'SHUTTLE' ? 'USED' : 'INPROGRESS' },
  };
  // Only the matching leg is swapped and the order stays, so leg numbers in later requests still
  // point to the same legs.
  const legs = journey.legs.map(other => (other === leg ? boarded : other));
  return journeyInfoOf(network, storedJourneys.save({ ...journey, legs }));
}

export const boardingRoutes = [
  worldRoute('GET', '/publicTransport/vehicleData/:vehicleType/:vehicleNumber', vehicleData),
  worldRoute('POST', '/identifyNearByBus', identifyNearByBus),
  worldRoute(
    'POST',
    '/multimodal/:journeyId/order/:legOrder/subleg/:subLegOrder/setOnboardedVehicleDetails',
    boardVehicle,
  ),
];
