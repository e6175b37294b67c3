import { shortMonths } from '@/app/time/date-texts';

export type RideSchedule = { kind: 'now' } | { kind: 'at'; label: string };

/** When the ride is to start: "5 Jan, 6:30 PM". A time that has passed, or none, is now. */
export function scheduleFor(pickupTime: string | null | undefined, now: number): RideSchedule {
  const time = new Date(pickupTime ?? Number.NaN);
  if (!(time.getTime() > now)) return { kind: 'now' };
  const hours = time.getHours();
  const minutes = String(time.getMinutes()).padStart(2, '0');
  const clock = `${hours % 12 || 12}:${minutes} ${hours < 12 ? 'AM' : 'PM'}`;
  return { kind: 'at', label: `${time.getDate()} ${shortMonths[time.getMonth()]}, ${clock}` };
}
