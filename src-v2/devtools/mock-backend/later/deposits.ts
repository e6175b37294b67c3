import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest } from '../mock-routes';
import { mockChoice } from '../panel-controls';
import { createMockOrder, mockOrder, onOrderPaid, orderAnswer } from '../payments/mock-orders';
import { moneyOf } from '../ride/estimates';
import { mockBookings } from '../ride/mock-bookings';
import type { MockBooking } from '../ride/mock-trip';
import { storedRecord } from '../stored-record';

const RUPEES = 200;

/** Whether booking ahead asks for a deposit, and how paying it goes. */
export const depositMode = mockChoice('deposit', 'A deposit is asked for', {
  none: 'Never',
  toPay: 'To pay',
  byBalance: 'The balance covers it',
  processing: 'The bank never answers',
});

/** The open order of each booking's deposit: asking again doesn't make another one. */
const orderOf = storedRecord<Record<string, string>>('depositOrders', {});

/** In the money of the ride's city. */
const depositFor = (bookingId: string | undefined) =>
  moneyOf(mockBookings.find(bookingId).trip).price(RUPEES).amount;

const depositIn = (bookingId: string | undefined) => mockBookings.find(bookingId).trip.settlement?.deposit;

function setDeposit(bookingId: string | undefined, status: string) {
  const { settlement } = mockBookings.find(bookingId).trip;
  const deposit = { amount: depositFor(bookingId), status };
  mockBookings.changeTrip(bookingId, { settlement: { ...settlement, deposit } });
}

const paid = onOrderPaid('bookingDeposit', ({ entityId }) =>
  setDeposit(entityId, depositMode.get() === 'processing' ? 'PROCESSING' : 'COVERED'),
);

/** What the answer to a confirmation says of the deposit; a caller that can't ask for one isn't given any. */
export function askForDeposit(bookingId: string, query: URLSearchParams) {
  if (depositMode.get() === 'none' || query.get('supportsBookingDeposit') !== 'true') return {};
  const status = depositIn(bookingId)?.status ?? 'PAYABLE';
  setDeposit(bookingId, status);
  return status === 'COVERED' ? {} : { bookingFeePending: true, bookingDepositAmount: depositFor(bookingId) };
}

/** A silent bank answers as soon as another choice is made on the panel. */
function statusOf(bookingId: string | undefined) {
  const mode = depositMode.get();
  if (depositIn(bookingId)?.status === 'PROCESSING' && mode !== 'processing')
    setDeposit(bookingId, 'COVERED');
  const requiredAmount = depositFor(bookingId);
  return {
    availableBalance: mode === 'byBalance' ? requiredAmount : 0,
    feeStatus: depositIn(bookingId)?.status ?? 'COVERED',
    requiredAmount,
  };
}

function openIntent({ params: { bookingId = '' } }: MockRequest) {
  if (depositMode.get() === 'byBalance') setDeposit(bookingId, 'COVERED');
  const status = statusOf(bookingId);
  if (status.feeStatus === 'COVERED' || status.feeStatus === 'PROCESSING') return status;
  const open = mockOrder(orderOf.get()[bookingId] ?? '');
  if (open && open.state !== 'failed') return { ...status, sdkPayload: orderAnswer(open) };
  const sdkPayload = createMockOrder(status.requiredAmount, paid, {
    entityId: bookingId,
    description: 'Ride deposit',
  });
  orderOf.update({ [bookingId]: sdkPayload.order_id });
  return { ...status, sdkPayload };
}

/** No driver is asked for a booking before its deposit is paid. */
export const waitsForDeposit = ({ trip, state }: MockBooking) =>
  state.currentPhase === 'BOOKING_REQUESTED' &&
  ['PAYABLE', 'PROCESSING'].includes(trip.settlement?.deposit?.status ?? '');

/** The booking that waits for its deposit, as the rider's flow status tells it. */
export function unpaidDepositStatus() {
  const booking = [mockBookings.current(), ...mockBookings.others()].find(waitsForDeposit);
  return (
    booking && {
      status: 'WAITING_FOR_BOOKING_FEE_PAYMENT',
      bookingId: booking.state.bookingId,
      validTill: mockClock.iso(10 * 60_000),
    }
  );
}

export const getDepositRoutes = () => [
  createRoute('POST', '/bookingDeposit/:bookingId/paymentIntent', openIntent),
  createRoute('GET', '/bookingDeposit/:bookingId/status', ({ params }) => statusOf(params.bookingId)),
];
