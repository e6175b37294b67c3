/*
 * Keeps the fares that rides have left unpaid and lets the app clear them with a saved card. While
 * a fare is open, bookings can be refused with the answer made here. Clearing writes a charge to
 * the ledger, marks the rides as paid and notes the card on their trips, in that order, before the
 * answer may be dropped on purpose.
 */
import { callFaults } from '../call-faults';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { mockBookings } from '../ride/mock-bookings';
import { storedRecord } from '../stored-record';
import { addCharge } from './ledger';
import { DECLINED_CARD_ID, findCard } from './mock-cards';
import { mockCurrency } from './mock-orders';

const dues = storedRecord('dues', { rides: [] as { rideId: string; amount: number; isPaid?: boolean }[] });

export const chargeGetsNoAnswer = mockSwitch('chargeGetsNoAnswer', 'The next charge of dues gets no answer', {
  hint: 'The card is charged all the same',
});

const unpaidRides = () => dues.get().rides.filter(({ isPaid }) => !isPaid);
const total = (rides: readonly { amount: number }[]) => rides.reduce((sum, { amount }) => sum + amount, 0);

/** A ride leaves its fare due, once. */
export function addDue(rideId: string, amount: number) {
  const { rides } = dues.get();
  if (!rides.some(ride => ride.rideId === rideId)) dues.set({ rides: [...rides, { rideId, amount }] });
}

/** The answer to a booking while dues are open. */
export const refusalForDues = () =>
  unpaidRides().length > 0
    ? refused(400, 'INVALID_REQUEST', 'Please clear your dues before booking')
    : undefined;

function clearDues({ body }: MockRequest) {
  const card = findCard(body.paymentMethodId);
  if (!card) return refused(400, 'INVALID_REQUEST', 'No such card');
  const answer = { amountCleared: 0, currency: mockCurrency(), ridesCleared: [] as string[] };
  // Comes before any change, so after a declined card the dues stay open and nothing is charged.
  if (card.cardId === DECLINED_CARD_ID)
    return { ...answer, status: 'FAILED', errorMessage: 'Your card was declined' };

  // A request that comes twice is charged twice, so that a test can catch the app at it.
  const { rides } = dues.get();
  // With nothing unpaid, the latest ride is charged again: after rides of 100 and 50 are cleared
  // together, a second request takes 50. The list is fixed here because marking the rides as paid
  // below empties `unpaidRides`.
  const charged = unpaidRides().length > 0 ? unpaidRides() : rides.slice(-1);
  addCharge({ paidFor: 'dues', amount: total(charged), method: `${card.brand} ${card.last4}` });
  dues.set({ rides: rides.map(ride => ({ ...ride, isPaid: true })) });
  const isPaidNow = (rideId: unknown) => charged.some(ride => ride.rideId === rideId);
  // Past trips are searched too, as the ride that left the fare may be over.
  for (const { state } of [mockBookings.current(), ...mockBookings.history()])
    if (isPaidNow(state.rideId)) mockBookings.changeTrip(state.bookingId, { cardId: card.cardId });
  // `take` turns the switch off again, so only one answer is lost. The charge is already stored by
  // now, and a retry by the app shows up as a second one.
  if (chargeGetsNoAnswer.take()) callFaults.loseAnswerTo('POST /payment/clearDues');
  return {
    ...answer,
    status: 'SUCCESS',
    amountCleared: total(charged),
    ridesCleared: charged.map(({ rideId }) => rideId),
  };
}

export const duesRoutes = [
  createRoute('GET', '/payment/getDueAmount', () => {
    // Read once, so that the total and the rides listed agree.
    const rides = unpaidRides();
    return { totalDueAmount: total(rides), currency: mockCurrency(), rides };
  }),
  createRoute('POST', '/payment/clearDues', clearDues),
];
