/*
 * Turns times into texts and countdowns. A date text becomes epoch milliseconds in `toEpochMs`,
 * `minutesUntilEpoch` sets those against a clock reading, and `formatEtaParts` splits the minutes
 * into a value and the key of its unit. An unknown time passes along as undefined and ends as an
 * empty text.
 */
import { twoDigits } from '@/app/time/date-texts';
import { serverNow } from '@/app/time/each-second';
import { formatDateTime, formatDay } from '@/i18n/formats/dates';
import { minutesUntil } from '../../network/departure-times';

type Moment = string | number | undefined;

/** "9:05AM"; empty for what is no time. */
export const formatClockTime = (time: Moment) => (time ? formatDateTime(time, 'h:mmA') : '');

/** "7 Mar"; empty for what is no time. */
export const formatDayMonth = (time: Moment) => (time ? formatDay(time) : '');

export function toEpochMs(time: string | undefined): number | undefined {
  // NaN becomes undefined, so that callers can fall back with `??`, which would let NaN through.
  const epochMs = Date.parse(time ?? '');
  return Number.isNaN(epochMs) ? undefined : epochMs;
}

export const minutesUntilEpoch = (epochMs: number | undefined, now = serverNow()) =>
  epochMs === undefined ? undefined : minutesUntil(epochMs, now);

export type EtaUnit = 'Min' | 'Mins' | 'Hour' | 'Hours' | 'Day' | 'Days';

/** 119 minutes as "1:59" hours, 1500 as "1:01" days. */
export function formatEtaParts(minutes: number | undefined): { value: string; unitKey: EtaUnit } {
  if (minutes === undefined) return { value: '', unitKey: 'Mins' };
  if (minutes < 60) return { value: String(minutes), unitKey: minutes === 1 ? 'Min' : 'Mins' };
  const hours = Math.floor(minutes / 60);
  // The whole hours choose the unit, so 1:59 still goes with 'Hour'.
  if (hours < 24)
    return { value: `${hours}:${twoDigits(minutes % 60)}`, unitKey: hours === 1 ? 'Hour' : 'Hours' };
  const days = Math.floor(hours / 24);
  // Minutes are dropped from here on: 1500 gives 25 hours, shown as 1 day and 1 hour.
  return { value: `${days}:${twoDigits(hours % 24)}`, unitKey: days === 1 ? 'Day' : 'Days' };
}
