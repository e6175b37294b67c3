import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingActions } from '@/booking/store/booking-slice';

/** Learns from the backend of rides that were booked elsewhere, or that took another one's place. Gives the new ones. */
export async function learnRides(): Promise<readonly BookingAPIEntity[]> {
  const { rideBookingListGet } = bookingListApi.endpoints;
  const wanted = { limit: 10, onlyActive: true };
  const { list } = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
  const state = store.getState();
  const id = selectToken(state);
  const awaited = selectAwaitedBookingId(state);
  const known = selectActiveBookingIds(state);
  // A ride for now without a driver is still being looked for.
  const isNew = ({ id: bookingId, isScheduled, status }: BookingAPIEntity) =>
    (isScheduled || status === 'TRIP_ASSIGNED') && bookingId !== awaited && !known.includes(bookingId);
  const found = list.filter(isNew);
  for (const booking of found) {
    dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
    dispatch(userActions.addActiveBookingIds({ id, payload: booking.id }));
  }
  return found;
}
