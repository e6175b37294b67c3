/*
 * Turns clock strings and durations into short translated texts. The slot search reads clocks into
 * numbers, ranks the slots by seconds until arrival in the city's day and prints the nearest pair.
 * Waits are worded from minutes or seconds, and those of an hour or more go through the formatter
 * that works in seconds.
 */
import { timeOfDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { defineTexts } from '@/i18n/define-texts';
import { formatClock } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';
import { minutesOf } from '../network/departure-times';
import { timetableTexts } from '../timetable/timetable-texts';

const timeTexts = defineTexts({ ZeroMinutes: '0 min', HoursMinutesCompact: '{0} {1}{2}' });

const SECONDS_PER_DAY = 86_400;

/**
 * An empty part counts as 0, so "7:" is seven o'clock. Fewer than two parts, or a part that
 * doesn't start with a number, gives undefined.
 */
function clockParts(clock: string | undefined) {
  const parts = clock?.split(':').map(part => Number.parseInt(part || '0', 10)) ?? [];
  const [hours = 0, minutes = 0, seconds = 0] = parts;
  return parts.length >= 2 && !parts.some(Number.isNaN) ? { hours, minutes, seconds } : undefined;
}

function twelveHourText(clock: string | undefined) {
  const parts = clockParts(clock);
  if (!parts) return '';
  // 13:30 becomes 810 minutes, which is 48,600,000 ms since midnight; seconds are dropped.
  return formatClock((parts.hours * 60 + parts.minutes) * 60_000, 0);
}

/** The next of these [arrival, departure] pairs, as "1:30 PM". After today's last, tomorrow's first. */
export function findNextAvailableTime(slots: readonly (readonly string[])[] | undefined, now = serverNow()) {
  const nowSeconds = Math.floor(timeOfDayInCity(now) / 1000);
  const [next] = (slots ?? [])
    .flatMap(slot => {
      const parts = slot.length >= 2 && clockParts(slot[0]);
      const wait = parts ? parts.hours * 3600 + parts.minutes * 60 + parts.seconds - nowSeconds : 0;
      // Wait 0 stands for an unreadable slot as well as for an arrival in this very second, and
      // both drop out. At 13:00:00 a 12:30 slot stands at -1,800 and becomes 84,600, so it ranks
      // as tomorrow's.
      return wait === 0 ? [] : { slot, wait: wait > 0 ? wait : wait + SECONDS_PER_DAY };
    })
    .sort((a, b) => a.wait - b.wait);
  return next ? ([twelveHourText(next.slot[0]), twelveHourText(next.slot[1])] as const) : null;
}

const hourWord = (hours: number) => getTranslationString(hours > 1 ? 'Hours' : 'Hour');

/** "1 hr 5 min". From 40 seconds on, a minute counts as whole. */
export function timeInReadableFormat(seconds: number) {
  const hours = Math.floor(seconds / 3600);
  // 100 seconds leave 40 over and give 2 minutes, while 99 give 1.
  const minutes = Math.floor((seconds % 3600) / 60) + Number(seconds % 60 >= 40);
  const parts = [
    hours > 0 && `${hours} ${hourWord(hours)}`,
    minutes > 0 && `${minutes} ${getTranslationString(minutes > 1 ? 'Minutes' : 'Minute')}`,
  ];
  return parts.filter(Boolean).join(' ') || getTranslationString(timeTexts.ZeroMinutes);
}

/** The wait for a vehicle: "Now", "12 min", "2 hr 5min". */
export function formatArrivalTime(minutes: number) {
  if (minutes === 0) return getTranslationString(timetableTexts.Now);
  const minuteWord = getTranslationString('Minute');
  if (minutes < 60) return `${minutes} ${minuteWord}`;
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  // The third part brings its own leading space, so a full hour such as 120 minutes ends right
  // after the hour word.
  return getTranslationString(timeTexts.HoursMinutesCompact, [
    hours,
    hourWord(hours),
    rest > 0 ? ` ${rest}${minuteWord}` : '',
  ]);
}

/** A wait in seconds as "Now", "12 min" or "1 hr 2 min". */
export function waitText(seconds: number) {
  const minutes = minutesOf(seconds);
  return minutes < 60 ? formatArrivalTime(minutes) : timeInReadableFormat(minutes * 60);
}
