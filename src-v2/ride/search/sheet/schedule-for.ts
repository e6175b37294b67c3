import { shortMonths } from '@/app/time/date-texts';

export type RideSchedule = { kind: 'now' } | { kind: 'at'; label: string };

/** "6:30 PM" */
export function clockText(time: Date): string {
  const hours = time.getHours();
  return `${hours % 12 || 12}:${String(time.getMinutes()).padStart(2, '0')} ${hours < 12 ? 'AM' : 'PM'}`;
}

/** When the ride is to start: "5 Jan, 6:30 PM". A time that has passed, or none, is now. */
export function scheduleFor(pickupTime: string | null | undefined, now: number): RideSchedule {
  const time = new Date(pickupTime ?? Number.NaN);
  if (!(time.getTime() > now)) return { kind: 'now' };
  return { kind: 'at', label: `${time.getDate()} ${shortMonths[time.getMonth()]}, ${clockText(time)}` };
}
