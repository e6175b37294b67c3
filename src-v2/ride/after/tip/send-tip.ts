import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { feedbackApi } from '@/app/endpoints/feedback';
import { isUnanswered, isUnreadable } from '@/app/http/api-error';
import { selectIsCallOpen, wishTakenBack } from '@/app/http/once/open-calls-slice';
import { dispatch, store } from '@/app/store/store';
import { firstLiveRide } from '@/booking/booking-kind';
import { hideToast, showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { amountOf } from '../../fares/bill/compute-fare-breakdown';
import { refreshData } from '../use-past-trip';
import { selectPostRideCustomerTip, setPostRideCustomerTip } from './tip-slice';
import { tipTexts } from './tip-texts';

/** The bookings whose tip waits for the answer to its call. */
const inFlight = new Set<string>();

export const listedTipOf = (booking: BookingAPIEntity) => amountOf(booking.fareBreakup, 'RIDE_TIP');

const acknowledge = (id: string, amount: number) =>
  void dispatch(setPostRideCustomerTip({ id, tip: { amount, isAcknowledged: true } }));

const callOf = (rideId: string) => `paymentRideIdAddTipPost /payment/${rideId}/addTip` as const;

function giveUp(id: string, rideId: string, isRefused: boolean) {
  dispatch(setPostRideCustomerTip({ id }));
  // Takes back this ride's call only, since the tip of another ride may still wait for its answer.
  dispatch(wishTakenBack(callOf(rideId)));
  if (isRefused) tellFailure(tipTexts.TipAdditionFailedPleaseTipFromMyRides, 1500);
  else showToast(tipTexts.TipNotConfirmedYet, { durationMs: 5000 });
}

/** Whether a tip was sent but never answered: it may or may not have been charged. */
const isUnsettled = (bookingId: string) =>
  !inFlight.has(bookingId) &&
  selectPostRideCustomerTip(store.getState(), bookingId)?.isAcknowledged === false;

/** Charges a tip and notes what is known of it then. */
async function charge(booking: BookingAPIEntity, amount: number, { insists }: { insists: boolean }) {
  const { id, estimatedFareWithCurrency } = booking;
  const rideId = firstLiveRide(booking)?.id;
  if (!rideId) return;
  const body = { amount: { currency: estimatedFareWithCurrency.currency, amount } };
  const call = () =>
    dispatch(feedbackApi.endpoints.paymentRideIdAddTipPost.initiate({ rideId, body })).unwrap();
  inFlight.add(id);
  try {
    await (insists ? untilAnswered(call) : call());
    acknowledge(id, amount);
  } catch (error) {
    // What can't be read is an answer other than "Success": the tip was refused.
    if (isUnreadable(error) || !isUnanswered(error)) giveUp(id, rideId, true);
  } finally {
    inFlight.delete(id);
  }
}

/**
 * Finds out what became of a tip that got no answer: the booking lists it, or the same tip is sent again.
 * Once the backend may take that for a second tip, it is left to the rider.
 */
export async function settleTip(bookingId: string) {
  if (!isUnsettled(bookingId)) return;
  const booking = await refreshData(bookingId);
  const sent = selectPostRideCustomerTip(store.getState(), bookingId);
  if (!booking || !sent || !isUnsettled(bookingId)) return;
  const listed = listedTipOf(booking);
  const rideId = firstLiveRide(booking)?.id ?? '';
  if (listed) acknowledge(bookingId, listed);
  else if (selectIsCallOpen(store.getState(), callOf(rideId)))
    await charge(booking, sent.amount, { insists: false });
  else giveUp(bookingId, rideId, false);
}

/** Charges a tip, once for a booking. */
export async function sendTip(booking: BookingAPIEntity, amount: number) {
  const { id } = booking;
  const hasTip = listedTipOf(booking) || selectPostRideCustomerTip(store.getState(), id);
  if (!firstLiveRide(booking) || !(amount > 0) || hasTip) return;

  // The failure of an earlier try may still be on the screen. Other toasts stay: a friend may need help.
  if (store.getState().session.toastProps.messageTextKey === tipTexts.TipAdditionFailedPleaseTipFromMyRides)
    hideToast();
  dispatch(setPostRideCustomerTip({ id, tip: { amount, isAcknowledged: false } }));
  await charge(booking, amount, { insists: true });
  // Without this message, a rider who has left the review would believe that the tip was given.
  if (isUnsettled(id)) showToast(tipTexts.TipNotConfirmedYet, { durationMs: 5000 });
}
