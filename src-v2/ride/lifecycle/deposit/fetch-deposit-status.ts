import { answerOf } from '@/app/http/answer-of';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { standingOf } from '@/payments/orders/follow-order';
import { forgetOrder, mayBePaid, ordersOf, selectOpenOrderId } from '@/payments/orders/orders-slice';
import { type BookingDepositStatusResp, depositApi } from './deposit-endpoints';
import { bookedTripSettled } from './deposit-slice';
import { type BookingDepositStatus, depositStep } from './deposit-step';

const SOURCE = 'bookingDeposit/';

/** Under this name the order of a booking's deposit is kept, also over a restart. */
export const depositSource = (bookingId: string) => `${SOURCE}${bookingId}`;

/**
 * The bookings whose deposit may have been paid without anybody here having heard
 * how that ended, the latest last.
 */
export const selectDepositsAtBank = (state: AppState): string[] =>
  ordersOf(state).flatMap(order =>
    order.source.startsWith(SOURCE) && mayBePaid(order) ? order.source.slice(SOURCE.length) : [],
  );

/**
 * Home's card and the ticket read it off the booking, which may have been
 * fetched before the deposit was paid.
 */
function noteOnBooking(bookingId: string, status: BookingDepositStatus) {
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  if (!booking?.depositInfo || booking.depositInfo.status === status) return;
  const payload = { ...booking, depositInfo: { ...booking.depositInfo, status } };
  dispatch(bookingActions.setBookingData({ id: bookingId, payload }));
}

/**
 * How a deposit stands. While the bank has its payment it counts as processing, even if the deposit itself
 * still reads as unpaid: leaving an unpaid deposit ends the booking.
 */
export async function fetchDepositStatus(bookingId: string): Promise<BookingDepositStatusResp> {
  const { bookingDepositBookingIdStatusGet: get } = depositApi.endpoints;
  const status = await answerOf(dispatch(get.initiate({ bookingId }, { forceRefetch: true })));
  noteOnBooking(bookingId, status.feeStatus);
  const orderId = selectOpenOrderId(store.getState(), depositSource(bookingId));
  const { next } = depositStep(status.feeStatus);
  if (!orderId || next === 'wait') return status;
  const order = next === 'pay' ? await standingOf(orderId) : undefined;
  if (order?.is === 'notKnown') throw order.error;
  if (order?.is === 'underWay' || order?.is === 'bought') return { ...status, feeStatus: 'PROCESSING' };
  // The app may be closed before it has shown the ride that is paid for. The
  // next start finds it by this order.
  if (next !== 'continue') dispatch(forgetOrder(orderId));
  return status;
}

/** The rider has been shown the ride whose deposit they have paid, or told of it. */
export function forgetPaidDeposit(bookingId: string) {
  dispatch(bookedTripSettled(bookingId));
  const orderId = selectOpenOrderId(store.getState(), depositSource(bookingId));
  if (orderId) dispatch(forgetOrder(orderId));
}
