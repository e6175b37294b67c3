import { twoDigits } from './date-texts';
import { serverNow } from './each-second';

/** India has one zone and no summer time, so a fixed offset is exact. */
export const IST_OFFSET_MS = 330 * 60_000;

/** An ISO text, or milliseconds since the epoch. */
type Time = string | number;

/** Date labels are read back by these texts, so they are never translated. */
export const MONTH_LABELS = [
  'Jan',
  'Feb',
  'Mar',
  'Apr',
  'May',
  'June',
  'July',
  'Aug',
  'Sep',
  'Oct',
  'Nov',
  'Dec',
];

/** What calendar and clock show in India. Months count from 0. */
export function inIndia(time: Time) {
  const shifted = new Date(new Date(time).getTime() + IST_OFFSET_MS);
  return {
    year: shifted.getUTCFullYear(),
    month: shifted.getUTCMonth(),
    day: shifted.getUTCDate(),
    hour: shifted.getUTCHours(),
    minute: shifted.getUTCMinutes(),
  };
}

/** "09:05 am" */
export const twelveHourText = (hour: number, minute: number) =>
  `${twoDigits(hour % 12 || 12)}:${twoDigits(minute)} ${hour < 12 ? 'am' : 'pm'}`;

/** "09:05 AM" */
export function formatISTTime(time: Time) {
  const { hour, minute } = inIndia(time);
  return twelveHourText(hour, minute).toUpperCase();
}

/** "05-06-26" */
export function formatISTDate(time: Time) {
  const { day, month, year } = inIndia(time);
  return [day, month + 1, year % 100].map(twoDigits).join('-');
}

/** "05 June" */
export function formatISTDayAndMonth(time: Time) {
  const { day, month } = inIndia(time);
  return `${twoDigits(day)} ${MONTH_LABELS[month]}`;
}

export const isTodayInIST = (time: Time) => formatISTDate(time) === formatISTDate(serverNow());
