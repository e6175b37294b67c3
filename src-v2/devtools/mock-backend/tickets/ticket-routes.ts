/*
 * Serves the booking API, from a fare search to the state of its payment. A search is stored and
 * answered with an id; its quotes are worked out anew whenever they are fetched or confirmed, so
 * the stored search is all that a quote id needs. Confirming a quote makes a journey with one leg,
 * while a planned journey is confirmed as it stands, and both then share the purchase and its
 * polling. Refusals are returned as answers, and the first one ends the request.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { storedRecord } from '../stored-record';
import { leaveOnTrip, scheduleTransitLeg } from '../transit/journeys/itinerary';
import { isTransit, type Leg } from '../transit/journeys/legs';
import { storedJourneys } from '../transit/journeys/stored-journeys';
import { known } from '../transit/network/network';
import { serviceTiers } from '../transit/network/service-tiers';
import { notFound, unquoted, worldRoute } from '../transit/routes/world-route';
import type { World } from '../transit/world';
import {
  confirmPurchase,
  FARE_RISE,
  passengersIn,
  pollPurchase,
  withoutRailwayPermission,
} from './purchases';
import { legsOnSale, quoteOf, type TicketSearch } from './quotes';
import { railwaySecrets } from './railway-secrets';
import { ticketSwitches } from './ticket-switches';

/**
 * The rise lasts across searches; each search copies the value of its time.
 */
const searches = storedRecord('ticket_searches', { fareRise: 0, list: [] as TicketSearch[] });

/** A search's id is its place in the list; a quote's adds its place among the search's quotes. */
const searchById = (id = '') => searches.get().list[Number(id.split('-')[1])];

function search({ body, query }: MockRequest) {
  const { fareRise, list } = searches.get();
  const wanted = (value: unknown) => (typeof value === 'string' ? value : undefined);
  // The rise and the moved stop are fixed here, so flipping the switch later doesn't alter quotes
  // already given.
  const made = {
    from: String(body.fromStationCode),
    to: String(body.toStationCode),
    fareRise,
    routeCode: wanted(body.routeCode),
    tier: wanted(body.serviceTier),
    movesStop: ticketSwitches.routeMovesStop.get(),
  };
  // The id uses the length before adding, so the first search is 'fares-0' and sits at index 0.
  searches.update({ list: [...list, made] });
  // Only train searches get the token, which the railway's SDK asks for when it books.
  const crisSdkToken = unquoted(query, 'vehicleType') === 'SUBWAY' ? railwaySecrets.accessToken : undefined;
  return { searchId: `fares-${list.length}`, quotes: [], crisSdkToken };
}

function quotes({ network }: World, { params: { searchId } }: MockRequest) {
  const made = searchById(searchId);
  if (!made) return notFound('search');
  return ticketSwitches.noQuotes.get()
    ? []
    : legsOnSale(network, made).map((leg, i) => quoteOf(network, leg, `${searchId}-${i}`));
}

/** A booking's id is that of the journey which it becomes. */
function bookingStatus(bookingId = '') {
  // Asking for the status counts as a poll, so it is this request that brings the payment order
  // into being.
  const purchase = pollPurchase(bookingId);
  if (!purchase) return notFound('booking');
  const { isIssued, status, order } = purchase;
  if (isIssued) return { bookingId, status: 'CONFIRMED' };
  return {
    bookingId,
    status: order ? 'PAYMENT_PENDING' : 'NEW',
    payment: order && { status, paymentOrder: order },
  };
}

function confirmQuote(world: World, { params: { quoteId = '' }, body }: MockRequest) {
  const made = searchById(quoteId);
  // The id 'fares-3-1' means the second leg on sale for the search at index 3. The list is built
  // again, so its order must not depend on anything outside the search and the network.
  const quoted = made && legsOnSale(world.network, made)[Number(quoteId.split('-')[2])];
  if (!quoted) return notFound('quote');
  // A reserved tier needs a trip, unless the request says that it is a spot booking.
  if (serviceTiers[quoted.tier].isReserved && !body.tripId && !body.isSpotBooking)
    return refused(400, 'INVALID_REQUEST', 'A seat is booked for one trip');
  // A chosen trip must still be catchable, or the booking is refused below. Without one, the leg
  // is scheduled from now, and if that finds nothing it starts and ends now.
  const scheduled = body.tripId
    ? leaveOnTrip(world, quoted, String(body.tripId))
    : scheduleTransitLeg(world, quoted, world.now);
  if (body.tripId && !scheduled) return refused(400, 'TRIP_NOT_FOUND', 'This bus has left already.');
  // Laid over the scheduled leg, so the rider pays what the quote said.
  const { fare, highestFare } = quoted;
  const leg = {
    ...(scheduled ?? { ...quoted, startsAt: world.now, endsAt: world.now }),
    fare,
    highestFare,
  };
  // Stored before the checks below, because the purchase is filed under the journey's id. After a
  // refusal the journey remains without tickets, and boughtJourneys leaves it out.
  const journey = known(storedJourneys.add([{ legs: [leg], startsAt: world.now, isPreferred: true }])[0]);
  // Affects searches made from now on; the rider has to search again to see the dearer fare.
  const raiseFares = () => searches.update({ fareRise: searches.get().fareRise + FARE_RISE });
  // Railway permission comes first, so a ticket refused for it doesn't use up the outcome chosen
  // on the panel.
  return (
    withoutRailwayPermission(leg, body.crisSdkResponse) ??
    confirmPurchase(journey, { 0: passengersIn(body.offered, body.tripId) }, raiseFares) ?? {
      bookingId: journey.id,
      status: 'NEW',
    }
  );
}

/**
 * The three amounts rise together. A second expiry adds to the first, so fareRise goes from 0 to 5
 * to 10.
 */
const dearer = (leg: Leg): Leg =>
  isTransit(leg)
    ? {
        ...leg,
        fare: leg.fare + FARE_RISE,
        highestFare: leg.highestFare + FARE_RISE,
        fareRise: (leg.fareRise ?? 0) + FARE_RISE,
      }
    : leg;

function confirmJourney({ params, body }: MockRequest) {
  const journey = storedJourneys.get(params.journeyId);
  if (!journey) return notFound('journey');
  const booked = (Array.isArray(body.journeyConfirmReqElements) ? body.journeyConfirmReqElements : [])
    .map(fieldsOf)
    .flatMap(element => {
      // An element whose order matches no leg is dropped, as are legs that aren't transit and
      // those the rider skips.
      const order = Number(element.journeyLegOrder);
      const leg = journey.legs[order];
      return leg && isTransit(leg) && !element.skipBooking ? { element, order, leg } : [];
    });
  // With nothing to book, the journey simply starts, and issueTickets keeps that status if tickets
  // are bought later.
  if (booked.length === 0) {
    storedJourneys.save({ ...journey, status: 'INPROGRESS' });
    return { result: 'Success' };
  }
  // Keyed by leg order, as the purchase expects. No trip is passed, so no seats are held on this
  // path.
  const passengers = Object.fromEntries(
    booked.map(({ order, element }) => [order, passengersIn(element.categorySelectionReq)]),
  );
  // One train leg without permission refuses the whole journey, before anything is booked. An
  // expired quote makes this journey's own legs dearer and leaves the stored searches alone.
  return (
    booked.map(({ leg, element }) => withoutRailwayPermission(leg, element.crisSdkResponse)).find(Boolean) ??
    confirmPurchase(journey, passengers, () =>
      storedJourneys.save({ ...journey, legs: journey.legs.map(dearer) }),
    ) ?? { result: 'Success' }
  );
}

function journeyPaymentStatus({ params: { journeyId = '' } }: MockRequest) {
  const purchase = pollPurchase(journeyId);
  // A journey without a purchase is no error here; the answer just has no payment order.
  return { journeyId, paymentOrder: purchase && { status: purchase.status, sdkPayload: purchase.order } };
}

export const ticketRoutes = [
  createRoute('POST', '/frfs/search', search),
  worldRoute('GET', '/frfs/search/:searchId/quote', quotes),
  worldRoute('POST', '/frfs/quote/v2/:quoteId/confirm', confirmQuote),
  createRoute('GET', '/frfs/booking/:bookingId/status', ({ params }: MockRequest) =>
    bookingStatus(params.bookingId),
  ),
  createRoute('POST', '/multimodal/:journeyId/confirm', confirmJourney),
  createRoute('GET', '/multimodal/:journeyId/booking/paymentStatus', journeyPaymentStatus),
];
