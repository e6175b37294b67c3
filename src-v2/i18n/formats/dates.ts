import { cityOffsetMs, isSameDayInCity } from '@/app/time/city-clock';
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';
import { APP_CONFIG } from '@/config/running-edition';
import { getHeldLanguage } from '../held-texts';
import { isolated, isRightToLeft } from '../right-to-left';
import { getLocale, isInEnglish } from './numbers';

type Time = Date | number | string;

const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);
const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ');

const hourOnClock = (date: Date) => date.getUTCHours() % 12 || 12;
const half = (date: Date) => (date.getUTCHours() < 12 ? 'AM' : 'PM');

/**
 * Each part of a pattern: how English writes it, and the options with which `Intl.DateTimeFormat` writes it
 * in another language.
 */
const parts: Record<string, [(date: Date) => string | number, Intl.DateTimeFormatOptions]> = {
  dddd: [date => WEEKDAYS[date.getUTCDay()] ?? '', { weekday: 'long' }],
  ddd: [date => WEEKDAYS[date.getUTCDay()]?.slice(0, 3) ?? '', { weekday: 'short' }],
  dd: [date => WEEKDAYS[date.getUTCDay()]?.slice(0, 2) ?? '', { weekday: 'narrow' }],
  DD: [date => twoDigits(date.getUTCDate()), { day: '2-digit' }],
  D: [date => date.getUTCDate(), { day: 'numeric' }],
  MMMM: [date => MONTHS[date.getUTCMonth()] ?? '', { month: 'long' }],
  MMM: [date => MONTHS[date.getUTCMonth()]?.slice(0, 3) ?? '', { month: 'short' }],
  MM: [date => twoDigits(date.getUTCMonth() + 1), { month: '2-digit' }],
  YY: [date => twoDigits(date.getUTCFullYear() % 100), { year: '2-digit' }],
  YYYY: [date => date.getUTCFullYear(), { year: 'numeric' }],
  HH: [date => twoDigits(date.getUTCHours()), { hour: '2-digit', hourCycle: 'h23' }],
  hh: [date => twoDigits(hourOnClock(date)), { hour: '2-digit' }],
  h: [hourOnClock, { hour: 'numeric' }],
  mm: [date => twoDigits(date.getUTCMinutes()), { minute: '2-digit' }],
  A: [half, {}],
  a: [date => half(date).toLowerCase(), {}],
};
const eachPart = /d{2,4}|DD?|M{2,4}|(?:YY){1,2}|HH|hh?|mm|A|a/g;

/** "h:mm A" as "HH:mm" in editions whose clocks have 24 hours. */
const onEditionsClock = (pattern: string) =>
  APP_CONFIG.value.flowConfig.defaultTimeFormate === '24h' ? pattern.replace(/hh?:mm ?a/i, 'HH:mm') : pattern;

/** Making a formatter costs far more than using one, and long lists ask often. */
const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterFor(pattern: string) {
  const locale = getLocale();
  const key = `${locale}|${pattern}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    const asked = (pattern.match(eachPart) ?? []).map(part => parts[part]?.[1]);
    formatter = new Intl.DateTimeFormat(locale, Object.assign({ timeZone: 'UTC' }, ...asked));
    formatters.set(key, formatter);
  }
  return formatter;
}

/**
 * Writes a date or time by a pattern. Only for patterns that a design or a record gives: screens use the
 * helpers below, and the linter checks that. English follows the pattern, so "ddd, D MMM" gives "Thu, 5
 * Mar"; other languages write the same parts their own way, even on a 24-hour clock. The time is that of the
 * rider's city unless an offset from UTC is given. An invalid time gives an empty text.
 */
export function formatDateTime(time: Time, wantedPattern: string, offsetMs?: number): string {
  const pattern = onEditionsClock(wantedPattern);
  const date = new Date(time);
  const offset = offsetMs ?? cityOffsetMs(date.getTime());
  if (Number.isNaN(offset + date.getTime())) return '';
  const onTheClock = new Date(date.getTime() + offset);
  if (isInEnglish()) return pattern.replace(eachPart, part => String(parts[part]?.[0](onTheClock)));
  const text = formatterFor(pattern).format(onTheClock);
  // Keeps the text in one piece. On a right-to-left line, two times in a row would otherwise swap their "AM"
  // and "PM".
  return isRightToLeft(getHeldLanguage()) ? isolated(text) : text;
}

/** "27 Dec 2026" */
export const formatDate = (time: Time, offsetMs?: number) => formatDateTime(time, 'D MMM YYYY', offsetMs);

/** "27 Dec", for days around today */
export const formatDay = (time: Time, offsetMs?: number) => formatDateTime(time, 'D MMM', offsetMs);

/** "Sun, 27 Dec" */
export const formatWeekday = (time: Time) => formatDateTime(time, 'ddd, D MMM');

/** "6:46 PM" */
export const formatClock = (time: Time, offsetMs?: number) => formatDateTime(time, 'h:mm A', offsetMs);

/** "27 Dec, 6:46 PM" */
export const formatDayAndClock = (time: Time) => formatDateTime(time, 'D MMM, h:mm A');

/** "6:46 PM", and on any other day than today "27 Dec, 6:46 PM" */
export const formatClockOfDay = (time: Date | number) =>
  isSameDayInCity(Number(time), serverNow()) ? formatClock(time) : formatDayAndClock(time);

/** Whether riders read "4:00 PM" rather than "16:00", by the edition's clock and their language. */
export const hasHalfDays = () => !formatDateTime(16 * 3_600_000, 'h:mm A', 0).includes('16');

/** "AM" or "PM" for a choice of its own, the way the rider's language writes it. */
export function halfOfDay(wanted: 'AM' | 'PM'): string {
  if (isInEnglish()) return wanted;
  const options = { hour: 'numeric', hour12: true, timeZone: 'UTC' } as const;
  const pieces = new Intl.DateTimeFormat(getLocale(), options).formatToParts(
    (wanted === 'AM' ? 9 : 16) * 3_600_000,
  );
  return pieces.find(({ type }) => type === 'dayPeriod')?.value ?? wanted;
}

function dateParts(value: Time | null | undefined, pattern: string) {
  const date = value ? formatDateTime(value, pattern) : '';
  return value && date ? { date, time: formatDateTime(value, 'h:mma') } : undefined;
}

/** {date: "Thu, 5 Mar", time: "8:07am"} */
export const getShortDateParts = (value?: Time | null) => dateParts(value, 'ddd, D MMM');

/** {date: "March 5, 2026", time: "8:07am"} */
export const getLongDateParts = (value?: Time | null) => dateParts(value, 'MMMM D, YYYY');

/**
 * "13:05" as "01:05 PM"; nothing for a text that is no time.
 * @public No screen uses it: `formatClock` writes times.
 */
export function get12HourFormatText(clock: string): string | undefined {
  const [hours = Number.NaN, minutes = Number.NaN] = clock
    .split(':')
    .map(part => (part.trim() ? Number(part) : Number.NaN));
  return formatDateTime((hours * 60 + minutes) * 60_000, 'hh:mm A', 0) || undefined;
}
