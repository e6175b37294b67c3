import { answerOf } from '@/app/http/answer-of';
import { selectAwaitedBookingId, selectConfirmedEstimateId } from '@/app/rider/user-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectAllBooking } from '@/booking/store/booking-selectors';
import { selectSearch, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { estimateApi } from './estimate-endpoints';

/**
 * The bookings that are over, among them those that never had a driver. An estimate may still name one
 * of them from an earlier search.
 */
export const lostBookingIdsOf = (state: AppState) => [
  ...selectSearch(state).lostBookingIds,
  ...Object.values(selectAllBooking(state)).flatMap(({ bookingDetails: booking }) =>
    booking && isBookingOver(booking.status) ? [booking.id] : [],
  ),
];

/** The booking that has come of an estimate, if the rider hasn't heard of its end. */
export async function findBookingOf(estimateId: string, state: AppState) {
  const asked = estimateApi.endpoints.estimateResults.initiate(estimateId, { forceRefetch: true });
  const { bookingIdV2: bookingId } = await answerOf(dispatch(asked));
  return bookingId && !lostBookingIdsOf(state).includes(bookingId) ? bookingId : undefined;
}

/**
 * The same for the search on this phone. Without an answer to its request, that
 * was for the first chosen option.
 */
export async function findBookingId(state: AppState) {
  const estimateId = selectConfirmedEstimateId(state) ?? selectSelectedPricingItems(state)[0]?.id;
  const bookingId = selectAwaitedBookingId(state);
  if (bookingId) return lostBookingIdsOf(state).includes(bookingId) ? undefined : bookingId;
  return estimateId ? findBookingOf(estimateId, state) : undefined;
}

/**
 * Whether a booking came of the search on this phone that somebody else has cancelled, and the rider hasn't
 * heard of it. A driver may have come and waited in vain while the phone had no connection.
 */
export async function hasUnheardCancellation(): Promise<boolean> {
  const bookingId = await findBookingId(store.getState());
  if (!bookingId) return false;
  const asked = bookingApi.endpoints.getBookingStatus.initiate(bookingId, { forceRefetch: true });
  const { bookingStatus, cancellationReason } = await answerOf(dispatch(asked));
  return bookingStatus === 'CANCELLED' && cancellationReason?.source !== 'ByUser';
}
