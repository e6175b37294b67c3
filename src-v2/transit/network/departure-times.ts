import { cityOffsetMs, timeInCity, timeOfDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { formatClock } from '@/i18n/formats/dates';

/** One departure. `time` is in milliseconds since the epoch; `id` is unique within its list. */
export interface TimetableTime {
  id: string;
  time: number;
}

export const MINUTE_MS = 60_000;

export const byTime = (a: TimetableTime, b: TimetableTime) => a.time - b.time;

export const DAY_MS = 86_400_000;
/** Vehicles of the night still belong to the day before. */
export const DAY_BEGINS_AT_MS = 4 * 3_600_000;

/**
 * Turns a time of day into a departure of the present day, which lasts until 4 am. "00:30" and "24:30" both
 * mean the coming night, and at ten past midnight both mean in twenty minutes.
 */
export function departureOf(timeOfDayMs: number, now = serverNow()) {
  const ofDay = timeOfDayMs % DAY_MS;
  const isOfNextNight = ofDay < DAY_BEGINS_AT_MS && timeOfDayInCity(now) >= DAY_BEGINS_AT_MS;
  return timeInCity(now, isOfNextNight ? ofDay + DAY_MS : ofDay);
}

/** A timetable's clock text as a departure. None for other texts. */
export function processTimetableEntry(clockText: string | undefined, index: number): TimetableTime[] {
  const [, hours, minutes, seconds = '0'] =
    /^(\d{1,2}):([0-5]\d)(?::([0-5]\d))?/.exec(clockText?.trim() ?? '') ?? [];
  if (hours === undefined) return [];
  const ofDay = (Number(hours) * 60 + Number(minutes)) * MINUTE_MS + Number(seconds) * 1000;
  const time = departureOf(ofDay);
  return [{ id: `${index}-${time}`, time }];
}

/** A timetable may hold the first hour of the night twice, as "00:30" and as "24:30". */
export const toTimetableTimes = (clockTexts: readonly (string | undefined)[]) =>
  clockTexts
    .flatMap(processTimetableEntry)
    .sort(byTime)
    .filter(({ time }, index, all) => time !== all[index - 1]?.time);

interface RouteOption {
  /** [arrival, departure] pairs. */
  nextAvailableTimings?: readonly (readonly string[])[];
  upcomingVehicles?: readonly { nextAvailableTimings: readonly string[] }[];
}

/**
 * The departures of a route option: its own timings, else those of its vehicles. @public No screen needs it.
 */
export function getTimeTableTimes({ nextAvailableTimings = [], upcomingVehicles = [] }: RouteOption) {
  const pairs =
    nextAvailableTimings.length > 0
      ? nextAvailableTimings
      : upcomingVehicles.map(vehicle => vehicle.nextAvailableTimings);
  return toTimetableTimes(pairs.map(([arrival]) => arrival));
}

/**
 * The wait for a vehicle in minutes, as every screen counts them: to the nearest one, and 0 reads as "Now".
 */
export const minutesOf = (seconds: number) => Math.max(0, Math.round(seconds / 60));

/**
 * Whether a trip known by the timetable only has left the stop. A tracked bus that is
 * due arrives just now, or late.
 */
export const hasLeft = (seconds: number) => seconds <= 0;

export const minutesUntil = (time: number, now = serverNow()) => minutesOf((time - now) / 1000);

/** The minutes until the next two departures. */
export const getNextTwoTimes = (times: readonly TimetableTime[], now = serverNow()): number[] =>
  times
    .filter(({ time }) => !hasLeft((time - now) / 1000))
    .sort(byTime)
    .slice(0, 2)
    .map(({ time }) => minutesUntil(time, now));

/** "9:05 AM", by the city's clock. */
export const formatTime = (time: number) => formatClock(time, cityOffsetMs(time));

export const minuteOfDay = (time: number) => Math.floor(timeOfDayInCity(time) / MINUTE_MS);

export const midnightOf = (time: number) => timeInCity(time);
