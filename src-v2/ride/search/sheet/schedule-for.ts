import { shortMonths, twoDigits } from '@/app/time/date-texts';
import { formateTimeString } from '@/i18n/formats/times';

export type RideSchedule = { kind: 'now' } | { kind: 'at'; label: string };

/** "6:30 PM" */
export const clockText = (time: Date) =>
  formateTimeString(`${time.getHours()}:${twoDigits(time.getMinutes())}`);

/** When the ride is to start: "5 Jan, 6:30 PM". A time that has passed, or none, is now. */
export function scheduleFor(pickupTime: string | null | undefined, now: number): RideSchedule {
  const time = new Date(pickupTime ?? Number.NaN);
  if (!(time.getTime() > now)) return { kind: 'now' };
  return { kind: 'at', label: `${time.getDate()} ${shortMonths[time.getMonth()]}, ${clockText(time)}` };
}
