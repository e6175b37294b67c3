import { timeInCity, timeOfDayInCity } from '@/app/time/city-clock';
import { callOf, known, type Route, type RouteCall } from '../network/network';

/** What is out of the ordinary today. */
export interface Conditions {
  /** No train sets out between these times. */
  railClosure?: { from: number; to: number };
  /** No bus reports its position. */
  isLiveDataMissing?: boolean;
  /** How many seconds all buses are late, beyond the delay of each. Below 0 they are early. */
  busDelay?: number;
  /** The number of a bus that has stopped reporting. */
  silentBus?: string;
  /** The bus that has taken over another one's trip. */
  busInstead?: { tripId: string; number: string };
  /** The short name of a line that doesn't run. */
  withdrawnLine?: string;
  /** The short name of a line whose buses follow each other closely all day. */
  crowdedLine?: string;
  /** Around this time shuttles run whatever the hour. */
  shuttlesAround?: number;
}

/** One run of a vehicle from the first stop of its route to the last. */
export interface Trip {
  route: Route;
  /** Counts the route's trips on from day to day. */
  number: number;
  /** Milliseconds since the epoch, as all times here. */
  startsAt: number;
}

export const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
const MINUTES_PER_DAY = 1440;
const LONGEST_HEADWAY_MINUTES = 60;

/**
 * For each hour of the day, how much longer the headways are than in the rush
 * hours. Something runs all night.
 */
const HEADWAY_FACTORS = [
  3, 3, 3, 3, 3, 2, 1.5, 1.5, 1, 1, 1, 1.5, 1.5, 1.5, 1.5, 1.5, 1.5, 1, 1, 1, 1.5, 2, 2, 2,
];

/** Shuttles keep their headway, but run only at these hours. */
const SHUTTLE_HOURS = [7, 8, 9, 17, 18, 19];
const SHUTTLES_AROUND_MS = 2 * HOUR_MS;

export const headwayAt = ({ headway, tier }: Route, hour: number) =>
  tier === 'SHUTTLE'
    ? headway
    : Math.min(Math.round(headway * (HEADWAY_FACTORS[hour] ?? 1)), LONGEST_HEADWAY_MINUTES);

const startMinutes = new WeakMap<Route, number[]>();

/** The minutes of each day at which a route's trips set out. */
export function dailyStarts(route: Route): number[] {
  let minutes = startMinutes.get(route);
  if (!minutes) {
    minutes = [];
    for (
      let at = (route.index * 7) % route.headway;
      at < MINUTES_PER_DAY;
      at += headwayAt(route, Math.floor(at / 60))
    ) {
      minutes.push(at);
    }
    startMinutes.set(route, minutes);
  }
  return minutes;
}

const CROWDED_HEADWAY_MINUTES = 2;
const CROWDED_STARTS = Array.from(
  { length: MINUTES_PER_DAY / CROWDED_HEADWAY_MINUTES },
  (_, trip) => trip * CROWDED_HEADWAY_MINUTES,
);

export const midnightBefore = (time: number) => timeInCity(time);
export const hourOf = (time: number) => Math.floor(timeOfDayInCity(time) / HOUR_MS);

const isShuttleBreak = (startsAt: number, around: number) =>
  Math.abs(startsAt - around) > SHUTTLES_AROUND_MS && !SHUTTLE_HOURS.includes(hourOf(startsAt));

const isCancelled = (
  route: Route,
  startsAt: number,
  { railClosure, withdrawnLine, shuttlesAround }: Conditions,
) =>
  route.shortName === withdrawnLine ||
  (route.tier === 'SHUTTLE' && !!shuttlesAround && isShuttleBreak(startsAt, shuttlesAround)) ||
  (route.vehicleType !== 'BUS' && !!railClosure && startsAt >= railClosure.from && startsAt < railClosure.to);

/** The trips that set out from `from` to `to`, in their order. */
export function tripsBetween(route: Route, from: number, to: number, conditions: Conditions): Trip[] {
  const minutes = route.shortName === conditions.crowdedLine ? CROWDED_STARTS : dailyStarts(route);
  const trips: Trip[] = [];
  // A day and a half on is the next day, also when clocks change.
  for (let day = midnightBefore(from); day <= to; day = midnightBefore(day + 1.5 * DAY_MS)) {
    const firstNumber = Math.round(day / DAY_MS) * minutes.length;
    const first = minutes.findIndex(minute => day + minute * 60_000 >= from);
    for (let i = first; i >= 0 && i < minutes.length; i++) {
      const startsAt = day + known(minutes[i]) * 60_000;
      if (startsAt > to) break;
      if (!isCancelled(route, startsAt, conditions)) trips.push({ route, number: firstNumber + i, startsAt });
    }
  }
  return trips;
}

/** When the timetable has a trip at the call in place `at`. */
export const scheduledAt = ({ route, startsAt }: Trip, at: number) =>
  startsAt + callOf(route, at).seconds * 1000;

/** The trips that the timetable has at a stop from `from` to `to`. */
export function tripsCalling(
  { route, at }: RouteCall,
  from: number,
  to: number,
  conditions: Conditions,
): Trip[] {
  const underWay = callOf(route, at).seconds * 1000;
  return tripsBetween(route, from - underWay, to - underWay, conditions);
}

/** The first trip that a rider who is at the stop at `time` can take; none when the wait is over an hour. */
export const nextTrip = (call: RouteCall, time: number, conditions: Conditions): Trip | undefined =>
  tripsCalling(call, time, time + LONGEST_HEADWAY_MINUTES * 60_000, conditions)[0];
