import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { serverNow } from '@/app/time/each-second';
import {
  DRIVER_DUE_MS,
  isBookingOver,
  isDriverOverdue,
  isUpcomingBooking,
  plannedEndOf,
} from '@/booking/booking-kind';
import { isLongOver } from '@/booking/rides';

interface OverlapQuestion {
  /** ISO times. */
  rideStartTime: string;
  rideEndTime: string;
  activeBookingDetails: readonly BookingAPIEntity[];
  /** How long before its pickup a booked ride counts as begun, in milliseconds. */
  overlappingPollingTime: number;
}

export const bookedTimeOf = ({ rideScheduledTime, rideStartTime, createdAt }: BookingAPIEntity) =>
  rideScheduledTime ?? rideStartTime ?? createdAt;

/**
 * From when until when the rider has no time for another ride, in milliseconds;
 * nothing once this one is over.
 */
export function timeTakenBy(booking: BookingAPIEntity, now = serverNow()) {
  const pickup = Date.parse(bookedTimeOf(booking) ?? '');
  if (isBookingOver(booking.status) || isLongOver(booking, now) || Number.isNaN(pickup)) return undefined;
  const end = plannedEndOf(booking);
  // As long as it is open a driver may still take it, also during a ride that would be
  // over before its pickup, or late.
  if (isDriverOverdue(booking, now))
    return { from: Math.min(pickup, now), until: Math.max(end, now + DRIVER_DUE_MS) };
  // A ride that takes longer than planned goes on at least until now.
  return { from: pickup, until: isUpcomingBooking(booking, now) ? end : Math.max(end, now) };
}

/** Whether a ride would meet one that is booked already, and when that one starts. */
export function checkOverlap({
  rideStartTime,
  rideEndTime,
  activeBookingDetails,
  overlappingPollingTime,
}: OverlapQuestion): { overLapping: boolean; overLappedBookingTime?: string } {
  const [start, end] = [Date.parse(rideStartTime), Date.parse(rideEndTime)];
  const met = activeBookingDetails.find(booking => {
    const taken = timeTakenBy(booking);
    return taken && start < taken.until && end > taken.from - overlappingPollingTime;
  });
  return { overLapping: !!met, overLappedBookingTime: met && bookedTimeOf(met) };
}
