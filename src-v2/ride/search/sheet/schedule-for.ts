import { shortMonths, twoDigits } from '@/app/time/date-texts';
import { getLocale } from '@/i18n/formats/numbers';
import { formateTimeString } from '@/i18n/formats/times';

export type RideSchedule = { kind: 'now' } | { kind: 'at'; label: string };

const isEnglish = () => getLocale().startsWith('en');

/** "6:30 PM" in English, "18:30" in Dutch. */
export const clockText = (time: Date) =>
  isEnglish()
    ? formateTimeString(`${time.getHours()}:${twoDigits(time.getMinutes())}`)
    : time.toLocaleTimeString(getLocale(), { hour: 'numeric', minute: '2-digit' });

const dayText = (time: Date) =>
  isEnglish()
    ? `${time.getDate()} ${shortMonths[time.getMonth()]}`
    : time.toLocaleDateString(getLocale(), { day: 'numeric', month: 'short' });

/** When the ride is to start: "5 Jan, 6:30 PM". A time that has passed, or none, is now. */
export function scheduleFor(pickupTime: string | null | undefined, now: number): RideSchedule {
  const time = new Date(pickupTime ?? Number.NaN);
  if (!(time.getTime() > now)) return { kind: 'now' };
  return { kind: 'at', label: `${dayText(time)}, ${clockText(time)}` };
}
