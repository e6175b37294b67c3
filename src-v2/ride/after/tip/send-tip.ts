import { fieldsOf } from '@/api/codec/decoder';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { feedbackApi } from '@/app/endpoints/feedback';
import { dispatch, store } from '@/app/store/store';
import { firstLiveRide } from '@/booking/booking-kind';
import { hideToast, showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { amountOf } from '../fare/compute-fare-breakdown';
import { refreshData } from '../use-past-trip';
import { selectPostRideCustomerTip, setPostRideCustomerTip } from './tip-slice';
import { tipTexts } from './tip-texts';

/** The bookings whose tip waits for the answer to its call. */
const inFlight = new Set<string>();

export const listedTipOf = (booking: BookingAPIEntity) => amountOf(booking.fareBreakup, 'RIDE_TIP');

const acknowledge = (id: string, amount: number) =>
  void dispatch(setPostRideCustomerTip({ id, tip: { amount, isAcknowledged: true } }));

function giveUp(id: string) {
  dispatch(setPostRideCustomerTip({ id }));
  tellFailure(tipTexts.TipAdditionFailedPleaseTipFromMyRides);
}

const isUnsettled = (bookingId: string) =>
  !inFlight.has(bookingId) &&
  selectPostRideCustomerTip(store.getState(), bookingId)?.isAcknowledged === false;

/** Asks the booking what became of a tip that got no answer. Until the booking has told, the tip stays open. */
export async function settleTip(bookingId: string) {
  if (!isUnsettled(bookingId)) return;
  const booking = await refreshData(bookingId);
  if (!booking || !isUnsettled(bookingId)) return;
  const listed = listedTipOf(booking);
  if (listed) acknowledge(bookingId, listed);
  else giveUp(bookingId);
}

function isRefusal(error: unknown) {
  const status = Number(fieldsOf(error).status);
  return status >= 400 && status < 500;
}

/** Charges a tip, once for a booking. It is never repeated or queued: a call without an answer may have been charged. */
export async function sendTip(booking: BookingAPIEntity, amount: number) {
  const {
    id,
    estimatedFareWithCurrency: { currency },
  } = booking;
  const rideId = firstLiveRide(booking)?.id;
  if (!rideId || !(amount > 0) || listedTipOf(booking) || selectPostRideCustomerTip(store.getState(), id))
    return;

  // The failure of an earlier try may still be on the screen.
  hideToast();
  inFlight.add(id);
  dispatch(setPostRideCustomerTip({ id, tip: { amount, isAcknowledged: false } }));
  const { data, error } = await dispatch(
    feedbackApi.endpoints.paymentRideIdAddTipPost.initiate({
      rideId,
      body: { amount: { currency, amount } },
    }),
  );
  inFlight.delete(id);

  if (data?.result === 'Success') return acknowledge(id, amount);
  if (data || isRefusal(error)) return giveUp(id);
  await settleTip(id);
  // The rider may have left the review by now, and would take the tip for given.
  if (isUnsettled(id)) showToast(tipTexts.TipNotConfirmedYet, { durationMs: 5000 });
}
