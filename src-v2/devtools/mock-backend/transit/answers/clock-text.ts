import { cityOffsetMs } from '@/app/time/city-clock';
import { DWELL_SECONDS } from '../network/network';
import { midnightBefore } from '../service/trips';

const onCityClock = (time: number) => time + cityOffsetMs(time);

/** By the city's clock, also on the two days a year on which it is changed. */
export const secondsSinceMidnight = (time: number, now: number) =>
  Math.floor((onCityClock(time) - onCityClock(midnightBefore(now))) / 1000);

/** A time as timetables write it. Tomorrow's count on from 24 o'clock. */
export function clockText(time: number, now: number): string {
  const seconds = secondsSinceMidnight(time, now);
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
    .map(part => String(Math.floor(part)).padStart(2, '0'))
    .join(':');
}

export const arrivalAndDeparture = (arrivesAt: number, now: number): [string, string] => [
  clockText(arrivesAt, now),
  clockText(arrivesAt + DWELL_SECONDS * 1000, now),
];

export const secondsUntil = (time: number, now: number) => Math.round((time - now) / 1000);
