import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { hear } from '@/app/http/heard';
import { dispatch, store } from '@/app/store/store';
import { selectIsSilentReallocationWithId } from './booking-selectors';
import { bookingActions } from './booking-slice';

/** Nobody waits for the rider while another driver is looked for in silence: the ride has one on the way. */
const withoutArrival = ({ rideList, ...booking }: BookingAPIEntity): BookingAPIEntity => ({
  ...booking,
  rideList: rideList.map(({ driverArrivalTime, driverArrivalStatus, ...ride }) => ride),
});

/** Takes over what the backend has just told of a booking and its rides. It counts as news from then on. */
export function setBookingAndRideDetails(booking: BookingAPIEntity) {
  const isDriverReplaced = selectIsSilentReallocationWithId(store.getState(), booking.id);
  const payload = isDriverReplaced ? withoutArrival(booking) : booking;
  dispatch(bookingActions.setBookingData({ id: booking.id, payload }));
  hear(`booking ${booking.id}`);
}
