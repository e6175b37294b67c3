// Places open and close by India's clock, wherever the phone is. Days are texts: "2026-01-05". The backend's
// times of day are UTC: "08:00:00".
import { logger } from '@/app/log/logger';
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { formatClock, formatDateTime } from '@/i18n/formats/dates';
import { eventsTexts } from '../events-texts';

const DAY_MS = 86_400_000;
const WEEKDAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];

const dayAt = (ms: number) => new Date(ms).toISOString().slice(0, 10);
export const dayOf = (date: string) => date.split('T')[0] ?? '';

const indiaDayAt = (ms: number) => dayAt(ms + IST_OFFSET_MS);
export const todayInIndia = () => indiaDayAt(serverNow());
/**
 * An evening may go on past midnight, so the tickets of a day hold until half past
 * five the next morning in India.
 */
export const firstGoodVisitDay = () => dayAt(serverNow());
export const addDays = (day: string, days: number) => dayAt(Date.parse(day) + days * DAY_MS);

const getDayName = (index: number): string | undefined => WEEKDAYS[index];
export const weekdayOf = (day: string) => getDayName(new Date(dayOf(day)).getUTCDay()) ?? '';

function partsOf(time: string) {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(part => Number.parseInt(part, 10) || 0);
  return { hours, minutes, seconds };
}

/**
 * The instant at which India's clock shows this time on this day. Hours from 24 on reach into the next day.
 */
export function instantInIndia(day: string, time: string) {
  const { hours, minutes, seconds } = partsOf(time);
  return Date.parse(dayOf(day)) - IST_OFFSET_MS + ((hours * 60 + minutes) * 60 + seconds) * 1000;
}

/** "13:30:00" for "08:00:00"; empty for what is no time of day. */
export function convertUTCTimeToISTTimeinHHMMSS(time?: string) {
  if (!time || !/^([01]?\d|2[0-3]):[0-5]\d(:[0-5]\d(\.\d+)?)?$/.test(time)) return '';
  const { hours, minutes, seconds } = partsOf(time);
  return new Date(Date.UTC(1970, 0, 1, hours, minutes, seconds) + IST_OFFSET_MS).toISOString().slice(11, 19);
}

/** "1:30 PM" for "08:00:00". What can't be read comes back as it is. */
export function convertUTCToISTAnd12HourFormat(time?: string) {
  if (!time) return '';
  const [hours = 0, minutes = 0] = time.split(':').map(part => Number.parseInt(part, 10));
  const ofDay = (hours * 60 + minutes + IST_OFFSET_MS / 60_000) % 1440;
  if (Number.isNaN(ofDay)) return time;
  return formatClock(ofDay * 60_000, 0);
}

/** It doesn't wrap at midnight: 22:15 and 3 hours give "25:15:00". */
export function addHoursToTime(time: string, added: number) {
  const { hours, minutes, seconds } = partsOf(time);
  return [hours + added, minutes, seconds].map(twoDigits).join(':');
}

export function getMaxTime(first: string, second: string) {
  const minutesOf = (time: string) => partsOf(time).hours * 60 + partsOf(time).minutes;
  return minutesOf(first) >= minutesOf(second) ? first : second;
}

/** The end of a window by India's clock, from 24:00 on when it lies after midnight. */
export function closingTimeOf(startTime: string | undefined, endTime: string | undefined) {
  const [start, end] = [convertUTCTimeToISTTimeinHHMMSS(startTime), convertUTCTimeToISTTimeinHHMMSS(endTime)];
  return end && (end < start || end === '00:00:00') ? addHoursToTime(end, 24) : end;
}

/** A day is the same day in every zone; an instant counts by India's calendar. */
export function formatDay(date: string, pattern: string) {
  const instant = Date.parse(date);
  if (Number.isNaN(instant)) return undefined;
  return formatDateTime(instant, pattern, date.includes('T') ? IST_OFFSET_MS : 0);
}

/** "Mon, 05 Jan", as properties of a text. */
export function formatDateToReadable(date?: string) {
  const text = date && formatDay(date, 'ddd, DD MMM');
  return text ? { textWithoutTranslation: text } : { textKey: eventsTexts.StartingSoon };
}

/** "5 Jan, 2026" */
export function formatTicketDate(date: string) {
  const text = formatDay(date, 'D MMM, YYYY');
  if (!text) logger.warn('Invalid date:', date);
  return text ?? date;
}

/** "5 Jan 2026" */
export const formatDateWithDay = (date?: string) => (date ? (formatDay(date, 'D MMM YYYY') ?? date) : '');
