import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';
import { IST_OFFSET_MS, inIndia } from '@/app/time/india-time';
import { formatDateTime, formatDay } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';
import { passTexts } from './pass-texts';

// Passes run by India's calendar, whatever the phone's time zone. Times are milliseconds
// since the epoch, or ISO texts.

export const DAY_MS = 86_400_000;

type Time = string | number;

/** Months count from 1. */
function toISTDateParts(time: Time) {
  const { year, month, day } = inIndia(time);
  return { y: year, m: month + 1, d: day };
}

function toISTTimeParts(time: Time) {
  const { hour, minute } = inIndia(time);
  return { h: hour, min: minute };
}

const makeDateAtISTMidnight = (y: number, m: number, d: number) => Date.UTC(y, m - 1, d) - IST_OFFSET_MS;

export function istMidnightOf(time: Time) {
  const { y, m, d } = toISTDateParts(time);
  return makeDateAtISTMidnight(y, m, d);
}

export const lastMidnightInIndia = () => istMidnightOf(serverNow());

export const daysFromToday = (time: Time) =>
  Math.round((istMidnightOf(time) - lastMidnightInIndia()) / DAY_MS);

/**
 * The last day of a month of validity: the day before the same date of the next month, or that month's last.
 */
export function candidateEndDate(start: Time) {
  const { y, m, d } = toISTDateParts(start);
  return Math.min(makeDateAtISTMidnight(y, m + 1, d - 1), makeDateAtISTMidnight(y, m + 2, 0));
}

const isMonth = (days: number) => days >= 28 && days <= 31;

/** The last day of a pass: one for a month runs by the calendar, any other for its number of days. */
export const endDateOf = ({ maxDays }: Pick<PassAPIEntity, 'maxDays'>, start: number) =>
  maxDays && !isMonth(maxDays) ? start + (maxDays - 1) * DAY_MS : candidateEndDate(start);

/** A start day that has passed while the rider took the photo becomes today. */
export function resolveConfirmDates(pass: Pick<PassAPIEntity, 'maxDays'>, chosenStart: number) {
  const startDate = Math.max(chosenStart, lastMidnightInIndia());
  return { startDate, endDate: endDateOf(pass, startDate) };
}

/** A pass's day in the rider's language. */
export const formatPassTime = (time: Time, pattern: string) => formatDateTime(time, pattern, IST_OFFSET_MS);

/** "09:05" */
function formatTimeToHHMM(time: Time) {
  const { h, min } = toISTTimeParts(time);
  return `${twoDigits(h)}:${twoDigits(min)}`;
}

/** "Today", or "5 - Jan - 2026" @public No screen has a use for "Today" yet. */
export function formatDateToString(time: Time, allowToday = true, todayText = 'Today') {
  return allowToday && daysFromToday(time) === 0 ? todayText : formatPassTime(time, 'D - MMM - YYYY');
}

/** "5 - Jan - 2026" */
export const formatPassDay = (time: Time) => formatDateToString(time, false);

/** "Tomorrow, 00:30" */
export function formatDeadlineDayAndTime(time: Time) {
  const closeDay = [passTexts.Today, passTexts.Tomorrow][daysFromToday(time)];
  const day = closeDay ? getTranslationString(closeDay) : formatDay(time, IST_OFFSET_MS);
  return `${day}, ${formatTimeToHHMM(time)}`;
}

export function formatDateToYYYYMMDD(time: Time) {
  const { y, m, d } = toISTDateParts(time);
  return `${y}-${twoDigits(m)}-${twoDigits(d)}`;
}

export const formatPassTimeForFilename = (time: Time) => formatTimeToHHMM(time).replace(':', '-');
