import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { hear } from '@/app/http/heard';
import { dispatch } from '@/app/store/store';
import { bookingActions } from './booking-slice';

/** Takes over what the backend has just told of a booking and its rides. It counts as news from then on. */
export function setBookingAndRideDetails(booking: BookingAPIEntity) {
  dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
  hear(`booking ${booking.id}`);
}
