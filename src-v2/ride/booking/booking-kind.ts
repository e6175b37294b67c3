import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { BackendTripCategory } from '@/api/entities/rides/trip-category';
import { serverNow } from '@/app/time/each-second';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';

const SHOWN_AHEAD_MS = SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60_000;

/** A ride without a driver of its own: the rider boards the next car of the zone with a start code. */
export const isRideOtpForBooking = (category?: BackendTripCategory) =>
  ['OneWayRideOtp', 'RideOtp'].includes(category?.contents ?? '');

/** A ride for later that nobody has to look after yet. */
export function isUpcomingBooking(booking: BookingAPIEntity, now = serverNow()): boolean {
  const { isScheduled, rideScheduledTime, rideList } = booking;
  if (!isScheduled || !rideScheduledTime) return false;
  const isUnderWay = rideList.some(({ status }) => status === 'INPROGRESS' || status === 'COMPLETED');
  return !isUnderWay && Date.parse(rideScheduledTime) - now > SHOWN_AHEAD_MS;
}

const over: readonly (string | undefined)[] = ['COMPLETED', 'CANCELLED', 'REALLOCATED'];
/** Nobody drives for the booking any more. */
export const isBookingOver = (status?: string) => over.includes(status);

export const isBookingReallocated = (status?: string) => status === 'REALLOCATED';
