/*
 * Cancels transit tickets in two phases, a check of the charges and the cancellation itself. A
 * POST starts a phase and resets its count of polls, and one status route then answers by phase,
 * count and the outcome chosen in the panel. The stored journey changes only when the second phase
 * succeeds: cancelLeg then records the refund that chargesOf worked out.
 */
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest } from '../mock-routes';
import { mockChoice } from '../panel-controls';
import { storedRecord } from '../stored-record';
import { paidFor } from '../transit/answers/leg-info';
import { isTransit, type Leg, type MockRefund, type TransitLeg } from '../transit/journeys/legs';
import { legIdOf, type StoredJourney, storedJourneys } from '../transit/journeys/stored-journeys';
import { notFound } from '../transit/routes/world-route';

const CHARGE_SHARE = 0.1;

export const nextCancellation = mockChoice('ticketCancellation', 'Cancelling a ticket', {
  cancels: 'Cancels it',
  notCancellable: 'Can’t be cancelled',
  refused: 'Is refused',
  checkTimesOut: 'The charges never come',
  cancelTimesOut: 'Is never confirmed',
});

/** By leg: how far its cancellation has come, and how often that was asked since. */
const cancellations = storedRecord<Partial<Record<string, { isConfirmed: boolean; polls: number }>>>(
  'ticket_cancellations',
  {},
);

/** Cancels a leg's tickets. The journey is cancelled with the last of them. */
export function cancelLeg(journey: StoredJourney, order: number, refund: MockRefund) {
  // Builds new legs and leaves the given journey as it was. If the order points to a leg without
  // tickets, or to one that isn't transit, no leg changes.
  const legs = journey.legs.map(
    (leg, at): Leg =>
      at === order && isTransit(leg) && leg.tickets
        ? {
            ...leg,
            tickets: { ...leg.tickets, refund },
            bookingStatus: { tag: 'FRFSBooking', contents: 'CANCELLED' },
          }
        : leg,
  );
  // Legs without tickets have nothing to cancel, so they don't hold the journey open. With two
  // ticketed legs, the first refund keeps the journey's status and the second makes it CANCELLED.
  const isOver = legs.filter(isTransit).every(leg => !leg.tickets || leg.tickets.refund);
  return storedJourneys.save({ ...journey, legs, status: isOver ? 'CANCELLED' : journey.status });
}

export function chargesOf(leg: TransitLeg) {
  const { amount } = paidFor(leg);
  // The charge is rounded up and the refund is what remains, so the two add up to the amount paid.
  // For 45 the charge is 4.5, rounded to 5, and the refund is 40.
  const cancellationCharges = Math.ceil(amount * CHARGE_SHARE);
  return { cancellationCharges, refundAmount: amount - cancellationCharges };
}

function legOf({ params: { journeyId = '', legOrder } }: MockRequest) {
  // A missing or malformed order becomes NaN, which finds no leg, so the request ends as not
  // found.
  const [journey, order] = [storedJourneys.get(journeyId), Number(legOrder)];
  const leg = journey?.legs[order];
  return journey && leg && isTransit(leg) && leg.tickets
    ? { journey, order, leg, key: legIdOf(journeyId, order) }
    : undefined;
}

const begin = (isConfirmed: boolean) => (request: MockRequest) => {
  const found = legOf(request);
  if (!found) return notFound('ticket');
  // Starting a phase again sets its polls back to zero, so the next status is undecided once more.
  cancellations.update({ [found.key]: { isConfirmed, polls: 0 } });
  return { result: 'Success' };
};

/** Each phase is undecided the first time that it is asked for. */
function cancelStatus(request: MockRequest) {
  const found = legOf(request);
  if (!found) return notFound('ticket');
  const { journey, order, leg, key } = found;
  const charges = { isCancellable: true, ...chargesOf(leg) };
  // A leg that already has its refund is answered before any counting, so further polls can't
  // cancel it twice.
  if (leg.tickets?.refund) return { bookingStatus: 'CANCELLED', ...charges };

  const { isConfirmed = false, polls = 0 } = cancellations.get()[key] ?? {};
  // Saves the raised count, while polls keeps the number of earlier requests. It is therefore 0
  // during the first one.
  cancellations.update({ [key]: { isConfirmed, polls: polls + 1 } });
  const outcome = nextCancellation.get();
  if (!isConfirmed) {
    // Leaving out isCancellable and the charges means that the check is still running. The second
    // poll brings them, unless the chosen outcome withholds them for good.
    if (polls === 0 || outcome === 'checkTimesOut') return { bookingStatus: 'CONFIRMED' };
    return {
      bookingStatus: 'CONFIRMED',
      ...(outcome === 'notCancellable' ? { isCancellable: false } : charges),
    };
  }
  // In the second phase the first poll reports a cancellation under way, and the next one refuses
  // or completes it. The outcomes that concern only the check have no effect here, so the tickets
  // are cancelled.
  if (polls === 0 || outcome === 'cancelTimesOut') return { bookingStatus: 'CANCEL_INITIATED', ...charges };
  if (outcome === 'refused') return { bookingStatus: 'TECHNICAL_CANCEL_REJECTED', ...charges };
  cancelLeg(journey, order, { amount: charges.refundAmount, status: 'PENDING', at: mockClock.now() });
  return { bookingStatus: 'CANCELLED', ...charges };
}

export const cancellationRoutes = [
  createRoute('POST', '/multimodal/:journeyId/order/:legOrder/softCancel', begin(false)),
  createRoute('POST', '/multimodal/:journeyId/order/:legOrder/cancel', begin(true)),
  createRoute('GET', '/multimodal/:journeyId/order/:legOrder/cancel/status', cancelStatus),
];
