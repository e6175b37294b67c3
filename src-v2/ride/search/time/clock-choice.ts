import { isSameDayInCity, timeInCity, timeOfDayInCity } from '@/app/time/city-clock';
import { clampTo, type TimeWindow } from './pickup-window';

type AmPm = 'AM' | 'PM';

/** A time as riders put it together, by their city's clock: each part is chosen by itself. */
export interface ClockChoice {
  /** The instant at which the day begins. */
  day: Date;
  /** 1 to 12 */
  hour: number;
  amPm: AmPm;
  minute: number;
}

const MINUTE_STEP = 5;
const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

const startOfDay = (time: Date) => new Date(timeInCity(time.getTime()));
const hoursOf = (time: Date) => Math.floor(timeOfDayInCity(time.getTime()) / HOUR_MS);
const minutesOf = (time: Date) => Math.floor(timeOfDayInCity(time.getTime()) / MINUTE_MS) % 60;

export const twelveHours = [12, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11] as const;
const everyHour = Array.from({ length: 24 }, (_, hour) => hour);

export const hourOfDay = ({ hour, amPm }: Pick<ClockChoice, 'hour' | 'amPm'>) =>
  (hour % 12) + (amPm === 'PM' ? 12 : 0);

export const halfDayOf = (hour: number): Pick<ClockChoice, 'hour' | 'amPm'> => ({
  hour: hour % 12 || 12,
  amPm: hour < 12 ? 'AM' : 'PM',
});

export function choiceOf(time: Date): ClockChoice {
  return {
    day: startOfDay(time),
    ...halfDayOf(hoursOf(time)),
    minute: minutesOf(time),
  };
}

/** The beginning of each day on which a time can be chosen. */
export function daysIn({ earliest, latest }: TimeWindow): Date[] {
  const days: Date[] = [];
  for (let day = startOfDay(earliest); day <= latest; day = at(day, 24)) days.push(day);
  return days;
}

const isSameDay = (a: Date, b: Date) => isSameDayInCity(a.getTime(), b.getTime());

/** The first and the last hour of the day. When clocks go forward, one between them doesn't exist. */
function hourBounds({ earliest, latest }: TimeWindow, day: Date) {
  return {
    first: isSameDay(earliest, day) ? hoursOf(earliest) : 0,
    last: isSameDay(latest, day) ? hoursOf(latest) : 23,
  };
}

const at = (day: Date, hour: number, minute = 0) =>
  new Date(timeInCity(day.getTime(), hour * HOUR_MS + minute * MINUTE_MS));

/** The hours of the day that can be chosen, from 0 to 23. */
export function hoursIn(window: TimeWindow, day: Date): number[] {
  const { first, last } = hourBounds(window, day);
  return everyHour.filter(hour => hour >= first && hour <= last && hoursOf(at(day, hour)) === hour);
}

function minuteBounds({ earliest, latest }: TimeWindow, day: Date, hour: number) {
  return {
    first: isSameDay(earliest, day) && hoursOf(earliest) === hour ? minutesOf(earliest) : 0,
    last: isSameDay(latest, day) && hoursOf(latest) === hour ? minutesOf(latest) : 59,
  };
}

/** Every fifth minute, the exact ones with which the window begins and ends, and the one that is chosen. */
export function minutesIn(window: TimeWindow, choice: ClockChoice): number[] {
  const { first, last } = minuteBounds(window, choice.day, hourOfDay(choice));
  const steps = Array.from({ length: 60 / MINUTE_STEP }, (_, step) => step * MINUTE_STEP);
  const exact = [first, last === 59 ? first : last, choice.minute];
  const offered = new Set([...exact, ...steps].filter(minute => minute >= first && minute <= last));
  return [...offered].sort((a, b) => a - b);
}

const between = (first: number, value: number, last: number) => Math.max(first, Math.min(value, last));

/** Moves hour and minute to the nearest ones that the window has on the chosen day. */
export function fitted(window: TimeWindow, choice: ClockChoice): ClockChoice {
  const { day } = choice;
  const bounds = hourBounds(window, day);
  const wanted = between(bounds.first, hourOfDay(choice), bounds.last);
  const hours = hoursIn(window, day);
  const hour = hours.find(offered => offered >= wanted) ?? hours.at(-1) ?? wanted;
  const { first, last } = minuteBounds(window, day, hour);
  return { day, ...halfDayOf(hour), minute: between(first, choice.minute, last) };
}

/**
 * The instant that was chosen. An hour that comes twice, when clocks go back, is the one within the window.
 */
export function instantOf(window: TimeWindow, choice: ClockChoice): Date {
  const time = at(choice.day, hourOfDay(choice), choice.minute);
  const again = new Date(time.getTime() + HOUR_MS);
  const isRepeated = hoursOf(again) === hoursOf(time);
  return clampTo(window, isRepeated && time < window.earliest ? again : time);
}
