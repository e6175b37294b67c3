import { serverNow } from '@/app/time/each-second';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import {
  byTime,
  formatTime,
  MINUTE_MS,
  midnightOf,
  minuteOfDay,
  type TimetableTime,
} from '../network/departure-times';
import { modeArg, timetableTexts } from './timetable-texts';

/** A part of the day in which vehicles come at about the same interval, in minutes. */
export interface TimeSegment {
  startTime: string;
  endTime: string;
  interval: number;
  descriptionTextKey: AnyTextKey;
  descriptionArgs: TranslationArg[];
  startTimeTimestamp: number;
  endTimeTimestamp: number;
}

interface Stretch {
  start: number;
  end: number;
  interval: number;
  gaps: number;
}

const SERVICE_BREAK_MINUTES = 90;
const JUST_ENDED_MS = 5 * MINUTE_MS;

const minuteOf = ({ time }: TimetableTime) => Math.floor(time / MINUTE_MS);

const removeMinuteDuplicates = (times: readonly TimetableTime[]) =>
  [...times].sort(byTime).filter((departure, i, sorted) => {
    const before = sorted[i - 1];
    return !before || minuteOf(before) !== minuteOf(departure);
  });

/** The first day's departures in stretches of similar gaps: within `tolerance` minutes of the first gap. */
function stretchesOf(times: readonly TimetableTime[], tolerance: number): Stretch[] {
  const [first, ...others] = removeMinuteDuplicates(times).map(({ time }) => time);
  if (first === undefined) return [];
  const stretches: Stretch[] = [];
  let start = first;
  for (const end of others.filter(time => midnightOf(time) === midnightOf(first))) {
    const interval = Math.round((end - start) / MINUTE_MS);
    const last = stretches.at(-1);
    if (interval < SERVICE_BREAK_MINUTES) {
      if (last?.end === start && Math.abs(interval - last.interval) <= tolerance)
        Object.assign(last, { end, gaps: last.gaps + 1 });
      else stretches.push({ start, end, interval, gaps: 1 });
    }
    start = end;
  }
  return stretches.filter(({ gaps }) => gaps > 1);
}

/** With `fromNow`, of the segments that are over only the last one stays. */
export function groupTimesByInterval(
  times: readonly TimetableTime[],
  fromNow: boolean,
  mode: string | undefined,
  tolerance: number,
): TimeSegment[] {
  const stretches = stretchesOf(times, tolerance);
  const running = fromNow ? stretches.findIndex(({ end }) => end >= serverNow() - JUST_ENDED_MS) : 0;
  return stretches.slice(Math.max(running - 1, 0)).map(({ start, end, interval }) => ({
    startTime: formatTime(start),
    endTime: formatTime(end),
    interval,
    descriptionTextKey: mode ? timetableTexts.ModeArriveEveryMinutes : timetableTexts.ModeArrivesEveryMinutes,
    descriptionArgs: [modeArg(mode), interval],
    startTimeTimestamp: start,
    endTimeTimestamp: end,
  }));
}

/** Whether the time of day lies in a segment that is widened by `buffer` minutes at both ends. */
export function checkIfCurrentTimeInSegment(
  start: number,
  end: number,
  buffer: number,
  now = serverNow(),
): boolean {
  const [from, to, minute] = [minuteOfDay(start), minuteOfDay(end), minuteOfDay(now)];
  const [hasBegun, isNotOver] = [minute >= from - buffer, minute <= to + buffer];
  return from > to ? hasBegun || isNotOver : hasBegun && isNotOver;
}
