/*
 * Plays through what becomes of a deposit after its rider has left it, with scripted answers from
 * the backend. A test signs a rider in, queues the answers, lets time pass and then looks at the
 * cancellations sent, the state or the toasts. The rule behind most of it: a booking ends only
 * when its deposit reads as unpaid and no payment is under way at the bank.
 */
import { noteAnswer } from '@/app/http/connection/line';
import { setToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { hideToast, showToast } from '@/design/toast/show-toast';
import { orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { selectTripKey } from '../../search/flow/select-trip';
import {
  bookingDepositCleared,
  bookingDepositNoted,
  bookingDepositRequired,
  selectBookingOnHome,
} from './deposit-slice';
import { depositSource, fetchDepositStatus } from './fetch-deposit-status';
import { endOpenDeposit, followLeftDeposit } from './follow-left-deposit';
import { showPaidRide } from './take-up-deposit';

const STATUS = 'GET /bookingDeposit/:id/status';
const CANCEL = 'POST /rideBooking/:id/cancel';
/**
 * Only feeStatus decides what happens next, through depositStep. The amounts just complete the
 * answer.
 */
const status = (feeStatus: string) => ({ availableBalance: 0, requiredAmount: 200, feeStatus });

// COVERED leads to "continue": the rider is told, and the booking joins the active ones for home's
// card. FAILED has cancelsOnLeaving, so the booking is cancelled and the loss is told.
test.each([
  ['COVERED', { isAskedFor: true, booked: ['b-1'], isCancelled: false, told: ['RideIsBooked'] }],
  ['FAILED', { isAskedFor: false, booked: [], isCancelled: true, told: ['DepositLeftUnpaid'] }],
])('a bank that answers %s after the rider has left', async (answer, expected) => {
  freshApp();
  dispatch(setToken('rider'));
  backend.answer(CANCEL, {});
  // PROCESSING settles nothing, so followLeftDeposit has to look again before it gets the second
  // answer.
  backend.answer(STATUS, status('PROCESSING'), status(answer));
  void followLeftDeposit('b-1');
  await pass(5000);
  // After five seconds the bank is still undecided: home hasn't been asked to refresh, and nothing
  // has been cancelled.
  expect([store.getState().session.recallFlowStatus, backend.sent(CANCEL).length]).toEqual([false, 0]);
  await pass(10_000);
  expect({
    isAskedFor: store.getState().session.recallFlowStatus,
    booked: selectActiveBookingIds(store.getState()),
    isCancelled: backend.sent(CANCEL).length === 1,
    told: toasts(),
  }).toEqual(expected);
});

test('who takes up the phone after a night reads that their ride has ended unpaid, whatever else has happened', async () => {
  freshApp();
  dispatch(setToken('rider'));
  backend.answer(CANCEL, {});
  backend.answer(STATUS, status('FAILED'));
  await settled(followLeftDeposit('b-1'));
  // Another toast takes the place of the loss and goes away again. The loss has to come back after
  // it, or the rider would miss that their ride was cancelled.
  showToast('YourDriverCancelled');
  hideToast();
  const { visible, messageTextKey } = store.getState().session.toastProps;
  expect([visible, messageTextKey]).toEqual([true, 'DepositLeftUnpaid']);
});

// The booking was just made, as isBookedBefore is unset, so endOpenDeposit may end it. PAYABLE
// does so with one cancellation. PROCESSING and COVERED go on to followLeftDeposit, which cancels
// neither.
test.each([
  ['PAYABLE', 1],
  ['PROCESSING', 0],
  ['COVERED', 0],
])('a deposit that reads %s when the rider takes another ride', async (answer, cancellations) => {
  freshApp();
  dispatch(setToken('rider'));
  dispatch(bookingDepositRequired({ bookingId: 'b-1', requiredAmount: 200 }));
  backend.answer(CANCEL, {});
  backend.answer(STATUS, status(answer));
  // Not awaited, because the deposit is cleared before the function first waits for the backend.
  // The check that follows would prove less if the status were in already.
  void endOpenDeposit();
  // The deposit is forgotten at once, since the next summary is about the other ride.
  expect(store.getState().bookingDeposit.bookingId).toBe(null);
  await pass(5000);
  expect(backend.sent(CANCEL)).toHaveLength(cancellations);
});

test('a booking isn’t cancelled while the bank has the payment of a deposit that reads as unpaid', async () => {
  freshApp();
  dispatch(setToken('rider'));
  dispatch(orderOpened({ source: depositSource('b-2'), orderId: 'ORD-1' }));
  dispatch(orderReached('ORD-1', 'withBank'));
  const payment = (state: string, paymentFulfillmentStatus: string) => ({
    tag: 'PaymentStatus',
    refunds: [],
    status: state,
    paymentFulfillmentStatus,
  });
  backend.answer(CANCEL, {});
  // On its own PAYABLE would end the booking. Since an order is open, fetchDepositStatus asks for
  // that order's standing too, and reports PROCESSING while the payment is pending.
  backend.answer(STATUS, status('PAYABLE'));
  backend.answer('GET /payment/:id/status', payment('PENDING', 'FulfillmentPending'));
  void followLeftDeposit('b-2');
  await pass(60_000);
  expect(backend.sent(CANCEL)).toHaveLength(0);
  // Once the payment has failed, PAYABLE counts as it reads: the order is forgotten, and the next
  // look cancels the booking, once.
  backend.answer('GET /payment/:id/status', payment('FAILED', 'FulfillmentFailed'));
  await pass(15_000);
  expect(backend.sent(CANCEL)).toHaveLength(1);
});

test('the payment of a deposit is still known when its rider has had to sign in anew, and to nobody else', async () => {
  freshApp();
  const signIn = (id: string) =>
    authValidation({ token: `token-of-${id}`, isPersonBlocked: false, person: { id } }, { channel: 'otp' });
  signIn('asha');
  dispatch(orderOpened({ source: depositSource('b-1'), orderId: 'ORD-1' }));
  dispatch(orderReached('ORD-1', 'withBank'));
  backend.answer(STATUS, status('PAYABLE'));
  const payment = { tag: 'PaymentStatus', refunds: [], status: 'PENDING' };
  backend.answer('GET /payment/:id/status', { ...payment, paymentFulfillmentStatus: 'FulfillmentPending' });
  // The other rider comes first. They must not see the order, so PAYABLE stays as it is, and their
  // stay must not wipe it either: its owner then still gets PROCESSING.
  for (const [id, expected] of [
    ['nila', 'PAYABLE'],
    ['asha', 'PROCESSING'],
  ] as const) {
    loggingOutUser(dispatch);
    await pass(1);
    signIn(id);
    expect((await settled(fetchDepositStatus('b-1'))).feeStatus).toBe(expected);
  }
});

// The number is the most looks allowed in ten minutes, and the last value is the booking that home
// still holds afterwards. A 404 settles the trip after one look. Without a network the trip stays,
// since it may have been paid for.
test.each([
  ['the backend no longer knows', () => refusal(404), 1, undefined],
  ['nobody can tell anything of', noNetwork, 25, 'b-1'],
])('a booking that %s isn’t asked about for good after a start', async (_, answer, most, onHome) => {
  freshApp();
  dispatch(setToken('rider'));
  const tripKey = selectTripKey(store.getState());
  dispatch(bookingDepositRequired({ bookingId: 'b-1', requiredAmount: 200, tripKey }));
  // Clearing a deposit drops bookedTrip unless a payment is being processed. Without this step
  // there would be no trip left to ask about.
  dispatch(bookingDepositNoted({ bookingId: 'b-1', isProcessing: true }));
  dispatch(bookingDepositCleared());
  expect(selectBookingOnHome(store.getState())).toBe('b-1');
  for (const call of [STATUS, 'POST /rideBooking/:id']) backend.answer(call, answer);
  void showPaidRide();
  // Another call is noted as answered every ten seconds. Even then the looks at this booking have
  // to stay few.
  const others = setInterval(() => noteAnswer('GET /profile'), 10_000);
  await pass(10 * 60_000);
  clearInterval(others);
  expect(backend.sent(STATUS).length).toBeLessThanOrEqual(most);
  expect(selectBookingOnHome(store.getState())).toBe(onHome);
});
