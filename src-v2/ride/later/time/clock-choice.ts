import dayjs from 'dayjs';
import { clampTo, type TimeWindow } from './pickup-window';

type AmPm = 'AM' | 'PM';

/** A time as riders put it together: each part is chosen by itself. */
export interface ClockChoice {
  /** The instant at which the day begins. */
  day: Date;
  /** 1 to 12 */
  hour: number;
  amPm: AmPm;
  minute: number;
}

const MINUTE_STEP = 5;
const HOUR_MS = 3_600_000;

export const twelveHours = [12, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11] as const;
const everyHour = Array.from({ length: 24 }, (_, hour) => hour);

export const hourOfDay = ({ hour, amPm }: Pick<ClockChoice, 'hour' | 'amPm'>) =>
  (hour % 12) + (amPm === 'PM' ? 12 : 0);

const halfDayOf = (hour: number): Pick<ClockChoice, 'hour' | 'amPm'> => ({
  hour: hour % 12 || 12,
  amPm: hour < 12 ? 'AM' : 'PM',
});

export function choiceOf(time: Date): ClockChoice {
  return {
    day: dayjs(time).startOf('day').toDate(),
    ...halfDayOf(time.getHours()),
    minute: time.getMinutes(),
  };
}

/** The beginning of each day on which a time can be chosen. */
export function daysIn({ earliest, latest }: TimeWindow): Date[] {
  const days: Date[] = [];
  for (let day = dayjs(earliest).startOf('day'); !day.isAfter(latest); day = day.add(1, 'day'))
    days.push(day.toDate());
  return days;
}

const isSameDay = (a: Date, b: Date) => dayjs(a).isSame(b, 'day');

/** The first and the last hour of the day. When clocks go forward, one between them doesn't exist. */
function hourBounds({ earliest, latest }: TimeWindow, day: Date) {
  return {
    first: isSameDay(earliest, day) ? earliest.getHours() : 0,
    last: isSameDay(latest, day) ? latest.getHours() : 23,
  };
}

const at = (day: Date, hour: number, minute = 0) => dayjs(day).hour(hour).minute(minute).toDate();

/** The hours of the day that can be chosen, from 0 to 23. */
export function hoursIn(window: TimeWindow, day: Date): number[] {
  const { first, last } = hourBounds(window, day);
  return everyHour.filter(hour => hour >= first && hour <= last && at(day, hour).getHours() === hour);
}

function minuteBounds({ earliest, latest }: TimeWindow, day: Date, hour: number) {
  return {
    first: isSameDay(earliest, day) && earliest.getHours() === hour ? earliest.getMinutes() : 0,
    last: isSameDay(latest, day) && latest.getHours() === hour ? latest.getMinutes() : 59,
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

/** The instant that was chosen. An hour that comes twice, when clocks go back, is the one within the window. */
export function instantOf(window: TimeWindow, choice: ClockChoice): Date {
  const time = at(choice.day, hourOfDay(choice), choice.minute);
  const again = new Date(time.getTime() + HOUR_MS);
  const isRepeated = again.getHours() === time.getHours();
  return clampTo(window, isRepeated && time < window.earliest ? again : time);
}
