import { formatClock, formatDayAndClock } from '@/i18n/formats/dates';

export type RideSchedule = { kind: 'now' } | { kind: 'at'; label: string };

/** "6:30 PM" in English, "18:30" in Dutch. */
export const clockText = (time: Date) => formatClock(time);

/** When the ride is to start: "5 Jan, 6:30 PM". A time that has passed, or none, is now. */
export function scheduleFor(pickupTime: string | null | undefined, now: number): RideSchedule {
  const time = new Date(pickupTime ?? Number.NaN);
  if (!(time.getTime() > now)) return { kind: 'now' };
  return { kind: 'at', label: formatDayAndClock(time) };
}
