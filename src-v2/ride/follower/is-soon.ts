import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { serverNow } from '@/app/time/each-second';
import { isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';

const SOON_MS = SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60_000;

/**
 * Whether a ride is under way, about to be, or has just ended. Only such rides are followed: the card on the
 * home screen asks about a ride for tomorrow.
 */
export const isSoon = (booking?: BookingAPIEntity, now = serverNow()) =>
  !booking ||
  isBookingOver(booking.status) ||
  !isUpcomingBooking(booking, now) ||
  Date.parse(booking.rideScheduledTime ?? '') - now <= SOON_MS;
