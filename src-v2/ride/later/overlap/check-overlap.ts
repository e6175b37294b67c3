import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { serverNow } from '@/app/time/each-second';
import { isBookingOver, plannedEndOf } from '@/booking/booking-kind';

interface OverlapQuestion {
  /** ISO times. */
  rideStartTime: string;
  rideEndTime: string;
  activeBookingDetails: readonly BookingAPIEntity[];
  /** How long before its pickup a booked ride counts as begun, in milliseconds. */
  overlappingPollingTime: number;
}

export const startOf = ({ rideScheduledTime, rideStartTime, createdAt }: BookingAPIEntity) =>
  rideScheduledTime ?? rideStartTime ?? createdAt;

/** Whether a ride would meet one that is booked already, and when that one starts. */
export function checkOverlap({
  rideStartTime,
  rideEndTime,
  activeBookingDetails,
  overlappingPollingTime,
}: OverlapQuestion): { overLapping: boolean; overLappedBookingTime?: string } {
  const [start, end] = [Date.parse(rideStartTime), Date.parse(rideEndTime)];
  const met = activeBookingDetails.find(booking => {
    const pickup = Date.parse(startOf(booking) ?? '');
    if (isBookingOver(booking.status) || Number.isNaN(pickup)) return false;
    const estimatedEnd = plannedEndOf(booking);
    // A ride that takes longer than planned goes on at least until now.
    const isUnderWay = booking.rideList.some(({ status }) => status === 'INPROGRESS');
    const isFreeAt = isUnderWay ? Math.max(estimatedEnd, serverNow()) : estimatedEnd;
    return start < isFreeAt && end > pickup - overlappingPollingTime;
  });
  return { overLapping: !!met, overLappedBookingTime: met && startOf(met) };
}
