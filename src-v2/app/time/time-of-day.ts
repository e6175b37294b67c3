import { timeOfDayInCity } from './city-clock';
import { serverNow } from './each-second';

/** Times of day are whole seconds since midnight, 0 to 86400. */
const SECONDS_PER_DAY = 86_400;

/** Whether `second` lies in the window; a start later than the end means a window across midnight. */
const isInWindow = (second: number, start: number, end: number) =>
  start <= end ? second >= start && second <= end : second >= start || second <= end;

/** By the clock of the rider's city, also on a phone whose own clock is wrong. */
export const isTimeBetweenUsingSecond = (start: number, end: number, at = serverNow()) =>
  isInWindow(Math.floor(timeOfDayInCity(at) / 1000), start, end);

/** "22:30:00" as seconds since midnight; nothing for a text that is no time of day. */
export function timeStringToSeconds(text: string): number | undefined {
  const parts = /^(\d{1,2}):([0-5]\d)(?::([0-5]\d))?/.exec(text.trim());
  if (!parts) return undefined;
  const seconds = Number(parts[1]) * 3600 + Number(parts[2]) * 60 + Number(parts[3] ?? 0);
  return seconds <= SECONDS_PER_DAY ? seconds : undefined;
}

/** @public No screen asks for it. */
export const getTimeDifferenceInSecondsBwTwoDates = (current: string, other: string) =>
  (Date.parse(other) - Date.parse(current)) / 1000;

/** Today at that time of day, in UTC. @public No screen asks for it. */
export function convertSecondsToUTCCurrentDate(seconds: number): Date {
  const date = new Date();
  date.setUTCHours(0, 0, seconds, 0);
  return date;
}
