import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { dispatch } from '@/app/store/store';
import { isUpcomingBooking } from '../booking-kind';
import { setBookingAndRideDetails } from '../store/set-booking-and-ride-details';

/** The booking whose driver is on the way, when the backend says that there is one already. */
export async function findActiveBooking(
  isWanted: (booking: BookingAPIEntity) => boolean = () => true,
): Promise<BookingAPIEntity | undefined> {
  const wanted = { limit: 10, status: 'TRIP_ASSIGNED', onlyActive: true } as const;
  const { rideBookingListGet } = bookingListApi.endpoints;
  const { list } = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
  // A ride for later may stand before it.
  const booking = list.find(other => !isUpcomingBooking(other) && isWanted(other));
  if (!booking) return undefined;
  setBookingAndRideDetails(booking);
  return booking;
}
