/*
 * Takes a stored journey from confirmation to issued tickets. Confirming checks the seats, records
 * a purchase under the journey's id and holds the chosen seats; polling then creates the payment
 * order, and the paid order calls back to issue the tickets. The purchase carries passengers,
 * price and order between these steps, while the tickets themselves are written on the journey's
 * legs. Passengers are keyed by leg order throughout, so a leg without an entry is neither priced
 * nor ticketed. Switches on the panel choose how a confirmation ends and whether its tickets come
 * late.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { mockClock } from '../mock-clock';
import { refused } from '../mock-routes';
import { createMockOrder, mockOrder, onOrderPaid, orderAnswer } from '../payments/mock-orders';
import { storedRecord } from '../stored-record';
import { categoriesOf } from '../transit/answers/leg-info';
import { isTransit, type Leg, type Passengers, type TransitLeg } from '../transit/journeys/legs';
import { type StoredJourney, storedJourneys } from '../transit/journeys/stored-journeys';
import { transitPrice } from '../transit/service/fares';
import { HOUR_MS } from '../transit/service/trips';
import { railwaySecrets } from './railway-secrets';
import { ticketSwitches } from './ticket-switches';
import { freeSeats, holdSeats, partyOf, takeSeats } from './trip-seats';

/**
 * Counted from the purchase or the departure, whichever is later: a bus ticket bought at 10:00 for
 * 10:40 is valid until 13:40.
 */
export const VALID_HOURS = { Bus: 3, Metro: 12, Subway: 3 };
const POLLS_UNTIL_ORDER = 2;
const LATE_MS = 20_000;
export const FARE_RISE = 5;

/** A confirmed journey on its way to being paid. One ride is a journey with one leg. */
interface Purchase {
  /** By leg order. */
  passengers: Record<number, Passengers>;
  amount: number;
  polls: number;
  /**
   * Set by the 'noOrder' outcome; polling then goes on without ever creating an order.
   */
  neverGetsOrder: boolean;
  orderId?: string;
}

const purchases = storedRecord<Partial<Record<string, Purchase>>>('ticket_purchases', {});

/** Gives a journey's legs their tickets. Stories use it too, for tickets that were bought before. */
export function issueTickets(
  journey: StoredJourney,
  passengers: Purchase['passengers'],
  orderId?: string,
  boughtAt = mockClock.now(),
) {
  // Legs without passengers and legs that aren't transit come back unchanged, so a journey can be
  // ticketed in part.
  const ticketed = (leg: Leg, order: number): Leg => {
    const own = passengers[order];
    if (!own || !isTransit(leg)) return leg;
    const tickets = {
      ...own,
      boughtAt,
      validTill: Math.max(boughtAt, leg.startsAt) + VALID_HOURS[leg.mode] * HOUR_MS,
    };
    return { ...leg, tickets, bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' } };
  };
  // A journey that is already under way stays so; any other status becomes confirmed.
  const status = journey.status === 'INPROGRESS' ? journey.status : 'CONFIRMED';
  // The holds end here, as the seats are now written on the tickets.
  for (const { tripId } of Object.values(passengers)) if (tripId) holdSeats(tripId, []);
  return storedJourneys.save({ ...journey, status, orderId, legs: journey.legs.map(ticketed) });
}

export const ticketPurchase = (id = '') => purchases.get()[id];

/** The journeys that hold tickets, the oldest first. */
export const boughtJourneys = () =>
  storedJourneys.all().filter(({ legs }) => legs.some(leg => isTransit(leg) && leg.tickets));

/**
 * Runs when an order made by pollPurchase is paid. The order's entityId is the journey's id, which
 * leads back to both the journey and its purchase; if either is gone, nothing is issued.
 */
const paid = onOrderPaid('tickets', ({ id, entityId = '' }) => {
  const [journey, purchase] = [storedJourneys.get(entityId), purchases.get()[entityId]];
  if (!journey || !purchase) return;
  const bought = issueTickets(journey, purchase.passengers, id);
  if (!ticketSwitches.isLate.get()) return;
  // The tickets are issued first and then saved again with an issuedAt 20 seconds ahead, on just
  // the legs that this purchase paid for.
  const issuedAt = mockClock.now() + LATE_MS;
  const late = (leg: Leg, order: number): Leg =>
    isTransit(leg) && leg.tickets && purchase.passengers[order]
      ? { ...leg, tickets: { ...leg.tickets, issuedAt } }
      : leg;
  storedJourneys.save({ ...bought, legs: bought.legs.map(late) });
});

/** The passengers that a request names. One adult when it names none. */
export function passengersIn(choices: unknown, tripId?: unknown): Passengers {
  const chosen = (Array.isArray(choices) ? choices : []).map(fieldsOf);
  // A choice of 'mock-category-ADULT' with quantity 2 becomes { ADULT: 2 }. If a category is named
  // twice, the last quantity counts.
  const counts = chosen.map(({ quoteCategoryId, quantity }) => [
    String(quoteCategoryId).replace('mock-category-', ''),
    Number(quantity),
  ]);
  return {
    counts: counts.length > 0 ? Object.fromEntries(counts) : { ADULT: 1 },
    seatIds: chosen.flatMap(({ seatIds }) => (Array.isArray(seatIds) ? seatIds : [])),
    tripId: typeof tripId === 'string' ? tripId : undefined,
  };
}

/**
 * A category that the passengers don't mention counts as zero.
 */
const priceOf = (leg: TransitLeg, { counts }: Passengers) =>
  categoriesOf(leg).reduce(
    (sum, each) => sum + each.categoryOfferedPrice.amount * (counts[each.categoryName] ?? 0),
    0,
  );

/**
 * Returns undefined when there is nothing to refuse, so callers can chain it with ?? before the
 * purchase.
 */
export const withoutRailwayPermission = (leg: Leg | undefined, crisSdkResponse: unknown) =>
  leg?.mode === 'Subway' && fieldsOf(crisSdkResponse).bookAuthCode !== railwaySecrets.bookAuthCode
    ? refused(400, 'CRIS_AUTH_REQUIRED', 'The railway has not authorised this ticket')
    : undefined;

/** Books the tickets of a journey, or gives the refusal that the panel asks for. */
export function confirmPurchase(
  journey: StoredJourney,
  passengers: Purchase['passengers'],
  raiseFares: () => void,
) {
  // Read once and put back to 'books' at once, so a chosen outcome affects a single confirmation,
  // even one that is refused for its seats.
  const outcome = ticketSwitches.nextConfirmation.get();
  ticketSwitches.nextConfirmation.set('books');
  // With a trip, 'seatTaken' really takes the first chosen seat, and the check below then finds it
  // gone; without a trip it refuses outright. The trip's hold is cleared before counting, so that
  // seats held by an earlier attempt don't block this one. The size check also covers a party that
  // named no seats.
  const isTaken = Object.values(passengers).some(party => {
    const { tripId, seatIds = [] } = party;
    if (!tripId) return outcome === 'seatTaken';
    if (outcome === 'seatTaken') takeSeats(tripId, seatIds.slice(0, 1));
    holdSeats(tripId, []);
    const free = new Set(freeSeats(tripId));
    return free.size < partyOf(party) || !seatIds.every(id => free.has(id));
  });
  if (isTaken) return refused(400, 'SEATS_NOT_FOUND', 'Selected seat is no longer available.');
  if (outcome === 'tooMany')
    return refused(429, 'HITS_LIMIT_EXCEED', 'Too many requests. Please try again in a minute.');
  if (outcome === 'expired') {
    raiseFares();
    return refused(400, 'FRFS_QUOTE_EXPIRED', 'Quote expired');
  }
  const amount = journey.legs.reduce(
    (sum, leg, order) => sum + (isTransit(leg) && passengers[order] ? priceOf(leg, passengers[order]) : 0),
    0,
  );
  for (const { tripId, seatIds = [] } of Object.values(passengers)) if (tripId) holdSeats(tripId, seatIds);
  // Stored even when the tickets are free, because polling reports on a purchase and would
  // otherwise find none.
  purchases.update({ [journey.id]: { passengers, amount, polls: 0, neverGetsOrder: outcome === 'noOrder' } });
  // Free tickets are issued without an order, so the first poll already answers with success.
  if (outcome === 'free') issueTickets(journey, passengers);
  return undefined;
}

/** Where a purchase stands. Its order comes with the second time that this is asked. */
export function pollPurchase(journeyId: string) {
  const before = purchases.get()[journeyId];
  if (!before) return undefined;
  // Looks at the journey itself, so tickets count as issued whether they were paid for or free.
  const isIssued = Object.keys(before.passengers).every(
    order => storedJourneys.get(journeyId)?.legs[Number(order)]?.bookingStatus?.tag === 'FRFSTicket',
  );
  const polls = before.polls + 1;
  // The first poll makes polls 1 and brings no order; the second makes it 2 and creates one. Later
  // polls reuse the stored orderId, so a purchase isn't given a second order.
  const isOrderDue = polls >= POLLS_UNTIL_ORDER && !before.neverGetsOrder && !isIssued;
  const orderId =
    before.orderId ??
    (isOrderDue
      ? createMockOrder(before.amount, paid, { entityId: journeyId, currency: transitPrice(0).currency })
          .order_id
      : undefined);
  purchases.update({ [journeyId]: { ...before, polls, orderId } });
  const order = isIssued ? undefined : mockOrder(orderId ?? '');
  return { isIssued, status: isIssued ? 'SUCCESS' : 'NEW', order: order && orderAnswer(order) };
}
