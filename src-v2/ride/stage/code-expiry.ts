import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';

const CODE_HOLDS_SECONDS = 3600;
/** With less than this left, the time is shown as a warning. */
export const HURRY_MINUTES = 2;

/** When a start code begins to hold. For a ride that was booked ahead, that is its pickup time. */
export const codeStartOf = ({ isScheduled, rideScheduledTime, createdAt }: BookingAPIEntity) =>
  (isScheduled && rideScheduledTime) || createdAt;

/** What is left of the hour for which a start code holds. The minutes are negative once it is over. */
export function getExpiryTime(start: string) {
  const left = Math.floor(CODE_HOLDS_SECONDS - (serverNow() - Date.parse(start)) / 1000);
  const minutes = Math.floor(left / 60);
  const text = left < 0 ? '00:00' : `${minutes}:${twoDigits(left % 60)}`;
  return { minutes, text };
}
