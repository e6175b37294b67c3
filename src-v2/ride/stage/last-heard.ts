import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { heardAt, isNews } from '@/app/http/heard';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { firstLiveRide, isBookingOver, plannedEndOf } from '@/booking/booking-kind';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

/**
 * For how long the rider was told nothing of a ride, but for the first minute. The clock of
 * a wait stands still meanwhile.
 */
export function silenceOf(bookingId: string): number {
  const at = heardAt(`booking ${bookingId}`);
  return at === undefined ? 0 : Math.max(0, serverNow() - at - MINUTE_MS);
}

/** When a ride was last heard of, if that was more than a minute ago. */
export const useOldNewsTime = (bookingId: string) =>
  useEachSecond(() => (silenceOf(bookingId) > 0 ? heardAt(`booking ${bookingId}`) : undefined));

/**
 * Whether a ride must have ended without this phone's hearing of it, as for the rest of a night. A driver
 * doesn't wait for an hour longer than the whole ride takes, and no ride takes so much longer than planned.
 */
export function isEndUnheard(booking: BookingAPIEntity | undefined): boolean {
  const ride = booking && firstLiveRide(booking);
  if (!ride || isBookingOver(booking.status) || silenceOf(booking.id) === 0) return false;
  const latestMs = ride.status === 'INPROGRESS' ? 4 * HOUR_MS : HOUR_MS;
  const end = plannedEndOf({ ...booking, rideStartTime: ride.rideStartTime ?? booking.rideStartTime });
  return !!end && serverNow() > end + latestMs && !isNews(`booking ${booking.id}`, HOUR_MS);
}
