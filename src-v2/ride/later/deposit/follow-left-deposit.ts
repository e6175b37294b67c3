import { wait } from '@/app/async/wait';
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { tellFailure } from '@/design/toast/tell-failure';
import { cancelUnpaidBooking } from './abandon-deposit';
import { bookingDepositCleared, selectBookingDeposit } from './deposit-slice';
import { depositStep } from './deposit-step';
import { depositTexts } from './deposit-texts';
import { fetchDepositStatus } from './fetch-deposit-status';

const ASK_EVERY_MS = 10_000;
/** The backend gives a booking that isn't paid up after ten minutes. */
const QUESTIONS = 60;

/** Fetches the booking for home's card, since the flow status may leave out a ride without a driver. */
async function showBooking(bookingId: string) {
  const { getBookingDetails } = bookingApi.endpoints;
  dispatch(userActions.addActiveBookingIds({ id: selectToken(store.getState()), payload: bookingId }));
  await dispatch(getBookingDetails.initiate(bookingId, { track: false }));
  dispatch(sessionActions.setRecallFlowStatus(true));
}

/**
 * Waits for the bank after the rider has left. Once the deposit is paid, home gets the card of the ride; a booking
 * whose deposit is refused ends, as it does when a rider leaves without paying.
 */
export async function followLeftDeposit(bookingId: string) {
  const rider = selectToken(store.getState());
  for (let asked = 0; asked < QUESTIONS; asked++) {
    await wait(ASK_EVERY_MS);
    const state = store.getState();
    if (selectToken(state) !== rider || selectBookingDeposit(state).bookingId === bookingId) return;
    const found = await fetchDepositStatus(bookingId).catch(() => undefined);
    const { next, cancelsOnLeaving } = depositStep(found?.feeStatus);
    if (!found || next === 'wait') continue;
    if (cancelsOnLeaving) {
      cancelUnpaidBooking(bookingId);
      tellFailure(depositTexts.DepositNotPaid);
    } else await showBooking(bookingId);
    return;
  }
}

/** The rider has chosen another ride. A booking whose deposit was left open ends, unless that is being paid. */
export async function endOpenDeposit() {
  const { bookingId } = selectBookingDeposit(store.getState());
  if (!bookingId) return;
  dispatch(bookingDepositCleared());
  const found = await fetchDepositStatus(bookingId).catch(() => undefined);
  if (depositStep(found?.feeStatus).cancelsOnLeaving) cancelUnpaidBooking(bookingId);
  else await followLeftDeposit(bookingId);
}
