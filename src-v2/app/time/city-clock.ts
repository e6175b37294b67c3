import type { AppName } from '../session/app-names';
import { selectAppName, selectOperatingCity } from '../session/session-selectors';
import { store } from '../store/store';
import { IST_OFFSET_MS } from './india-time';

// A city's timetables and opening hours go by its own clock, whatever the phone's zone says.

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;

/** The hours by which winter time is ahead of UTC where it isn't India's. */
const winterHours: Partial<Record<string, number>> = {
  amsterdam: 1,
  paris: 1,
  helsinki: 2,
  turku: 2,
  tampere: 2,
};

/** The home of each edition that isn't for India. */
const homeCities: Partial<Record<AppName, string>> = { corvane: 'amsterdam', ferrox: 'helsinki' };

/** At one o'clock, UTC, when the clocks change all over the EU. */
function lastSundayOf(month: number, year: number) {
  const lastDay = new Date(Date.UTC(year, month + 1, 0, 1));
  return lastDay.getTime() - lastDay.getUTCDay() * DAY_MS;
}

function isSummerTime(time: number) {
  const year = new Date(time).getUTCFullYear();
  return time >= lastSundayOf(2, year) && time < lastSundayOf(9, year);
}

/** By how much the city's clocks are ahead of UTC. */
export function cityOffsetMs(time: number): number {
  const state = store.getState();
  const here = selectOperatingCity(state);
  // Who is abroad, or hides where they are, reads of their rides and tickets at home.
  const city = here === 'default' ? (homeCities[selectAppName(state)] ?? here) : here;
  if (city === 'minneapolis') return -new Date(time).getTimezoneOffset() * 60_000;
  const winter = winterHours[city];
  return winter === undefined ? IST_OFFSET_MS : (winter + Number(isSummerTime(time))) * HOUR_MS;
}

/** In milliseconds. */
export const timeOfDayInCity = (time: number) => (time + cityOffsetMs(time)) % DAY_MS;

export const hourInCity = (time: number) => Math.floor(timeOfDayInCity(time) / HOUR_MS);

/** As `getDay` counts: Sunday is 0. */
export const weekdayInCity = (time: number) => new Date(time + cityOffsetMs(time)).getUTCDay();

/**
 * When the city's clocks show a time of the day in which `day` lies. From 24 o'clock on it is the next day.
 */
export function timeInCity(day: number, timeOfDayMs = 0): number {
  const shown = Math.floor((day + cityOffsetMs(day)) / DAY_MS) * DAY_MS + timeOfDayMs;
  return shown - cityOffsetMs(shown - cityOffsetMs(day));
}

export const isSameDayInCity = (a: number, b: number) => timeInCity(a) === timeInCity(b);
