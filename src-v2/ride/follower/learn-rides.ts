import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';

/** Learns from the backend of rides that were booked elsewhere, or that took another one's place. */
export async function learnRides() {
  const { rideBookingListGet } = bookingListApi.endpoints;
  const wanted = { limit: 10, onlyActive: true };
  const { list } = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
  const state = store.getState();
  const id = selectToken(state);
  const awaited = selectAwaitedBookingId(state);
  const known = selectActiveBookingIds(state);
  for (const booking of list) {
    // A ride for now without a driver is still being looked for.
    const isBooked = booking.isScheduled || booking.status === 'TRIP_ASSIGNED';
    if (!isBooked || booking.id === awaited || known.includes(booking.id)) continue;
    dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
    dispatch(userActions.addActiveBookingIds({ id, payload: booking.id }));
  }
}
