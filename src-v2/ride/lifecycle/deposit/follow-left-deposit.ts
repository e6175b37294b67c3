import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { tellLoss } from '@/design/toast/tell-until-seen';
import { followLeft } from '@/payments/orders/follow-left';
import { tellBooked } from '../booked/lead-to-ticket';
import { cancelUnpaidBooking } from './abandon-deposit';
import { bookingDepositCleared, selectBookingDeposit } from './deposit-slice';
import { depositStep } from './deposit-step';
import { depositTexts } from './deposit-texts';
import { fetchDepositStatus, forgetPaidDeposit } from './fetch-deposit-status';

/** Fetches the booking for home's card, since the flow status may leave out a ride without a driver. */
async function showBooking(bookingId: string) {
  const { getBookingDetails } = bookingApi.endpoints;
  changeRider.addActiveBookingIds(bookingId);
  await dispatch(getBookingDetails.initiate(bookingId, { track: false }));
  dispatch(sessionActions.setRecallFlowStatus(true));
}

function endUnpaid(bookingId: string) {
  cancelUnpaidBooking(bookingId);
  tellLoss(bookingId, depositTexts.DepositLeftUnpaid);
}

/**
 * Goes on with a deposit that the rider has left open, and tells them how it ends. Once it is paid,
 * home gets the card of the ride. By default, a booking whose deposit isn't paid ends, as it does when
 * a rider leaves without paying.
 */
export const followLeftDeposit = (bookingId: string, onUnpaid = endUnpaid) =>
  followLeft({
    id: bookingId,
    isOpen: () => selectBookingDeposit(store.getState()).bookingId !== bookingId,
    async settle() {
      const { next, cancelsOnLeaving } = depositStep((await fetchDepositStatus(bookingId)).feeStatus);
      if (next === 'wait') return undefined;
      if (cancelsOnLeaving) return () => onUnpaid(bookingId);
      return () => {
        if (next === 'continue') {
          tellBooked();
          forgetPaidDeposit(bookingId);
        }
        return showBooking(bookingId);
      };
    },
  });

/**
 * The rider has chosen another ride. A booking that was just made, and whose deposit was left open,
 * ends, unless that is being paid.
 */
export async function endOpenDeposit() {
  const { bookingId, isBookedBefore, isProcessing } = selectBookingDeposit(store.getState());
  if (!bookingId) return;
  dispatch(bookingDepositCleared());
  if (isBookedBefore && !isProcessing) return;
  const found = await fetchDepositStatus(bookingId).catch(() => undefined);
  if (!isBookedBefore && depositStep(found?.feeStatus).cancelsOnLeaving) endUnpaid(bookingId);
  else await followLeftDeposit(bookingId);
}
