/*
 * Moves a booked ticket to another trip, and if the rider wishes to another route or other stops.
 * The request passes a row of checks, for the ticket, the moves left, the trip and the seats, and
 * nothing is saved until all of them hold. The leg keeps its fare and its party; its trip, seats,
 * times and validity are replaced.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { leaveOnTrip } from '../transit/journeys/itinerary';
import { isTransit, type TransitLeg, transitLeg } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { indexOnRoute, type Network } from '../transit/network/network';
import { notFound, worldRoute } from '../transit/routes/world-route';
import { HOUR_MS } from '../transit/service/trips';
import type { World } from '../transit/world';
import { VALID_HOURS } from './purchases';
import { RESCHEDULES } from './seat-plan';
import { freeSeats, partyOf } from './trip-seats';

export const rescheduleIsRefused = mockSwitch('rescheduleIsRefused', 'The next reschedule is refused');

const seatsIn = (offered: unknown) =>
  (Array.isArray(offered) ? offered.map(fieldsOf) : []).flatMap(({ seatIds }) =>
    Array.isArray(seatIds) ? seatIds.map(String) : [],
  );

/**
 * The vehicle is cleared because it belonged to the old trip, and validity starts from the new
 * departure. A ticket that was never moved has no count and is taken to have 2 moves, so the first
 * move leaves 1.
 */
const withTrip = (leg: TransitLeg, tripId: string, seatIds: string[]): TransitLeg =>
  leg.tickets
    ? {
        ...leg,
        tickets: {
          ...leg.tickets,
          tripId,
          seatIds,
          fleetNo: undefined,
          validTill: leg.startsAt + VALID_HOURS.Bus * HOUR_MS,
          reschedulesLeft: (leg.tickets.reschedulesLeft ?? RESCHEDULES) - 1,
        },
      }
    : leg;

/**
 * The leg on the route and between the stops that the rider has chosen; nothing
 * when the route doesn't lead there.
 */
function onRoute(network: Network, leg: TransitLeg, body: MockRequest['body']): TransitLeg | undefined {
  // Whatever the request leaves out is taken from the booking, here the route of its first ride.
  const route = network.route(String(body.routeCode ?? leg.rides[0]?.routeCode));
  const [from = -1, to = -1] = [
    [body.fromStationCode, leg.from.stopCode],
    [body.toStationCode, leg.to.stopCode],
  ].map(([wanted, booked]) => {
    // Routes are searched by place code, so a stop's own code is translated first. A code that the
    // network doesn't know is tried as it stands.
    const code = String(wanted ?? booked);
    return route && indexOnRoute(route, network.stop(code)?.placeCode ?? code);
  });
  // The rider has to get off after boarding: from 5 to 3 is refused, and so is a stop that isn't
  // on the route.
  if (!route || from < 0 || to <= from) return undefined;
  const { rides, from: boarding, to: alighting } = transitLeg([{ route, from, to }]);
  // Only the rides and the two ends change; tickets and fare come along from the booked leg.
  return { ...leg, rides, from: boarding, to: alighting };
}

function reschedule(world: World, { params, body }: MockRequest) {
  const journey = storedJourneys.get(params.journeyId);
  const order = Number(params.legOrder);
  const leg = journey?.legs[order];
  if (!journey || !leg || !isTransit(leg) || !leg.tickets) return notFound('ticket');
  // Asked after the ticket has been found, so a request for a missing ticket doesn't use up the
  // switch.
  if (rescheduleIsRefused.take())
    return refused(
      400,
      'RESCHEDULE_NOT_ALLOWED',
      'This ticket can’t be moved less than an hour before it leaves.',
    );
  if ((leg.tickets.reschedulesLeft ?? RESCHEDULES) < 1)
    return refused(400, 'RESCHEDULE_LIMIT', 'This ticket has been moved as often as it can be.');

  const [tripId, seatIds] = [String(body.tripId), seatsIn(body.offered)];
  const wanted = onRoute(world.network, leg, body);
  // Without a fitting route the trip isn't looked up, and both cases give the same refusal.
  const moved = wanted && leaveOnTrip(world, wanted, tripId);
  if (!moved) return refused(400, 'TRIP_NOT_FOUND', 'This bus has left already.');
  // A request may name no seats, so the number of free seats is compared with the party as well.
  const free = new Set(freeSeats(tripId));
  if (free.size < partyOf(leg.tickets) || !seatIds.every(id => free.has(id)))
    return refused(400, 'SEATS_NOT_FOUND', 'Selected seat is no longer available.');
  // The journey's own start moves along with the leg's.
  storedJourneys.save({
    ...journey,
    startsAt: moved.startsAt,
    legs: journey.legs.map((each, at) => (at === order ? withTrip(moved, tripId, seatIds) : each)),
  });
  return { result: 'Success' };
}

export const rescheduleRoutes = [
  worldRoute('POST', '/multimodal/:journeyId/order/:legOrder/reschedule', reschedule),
];
