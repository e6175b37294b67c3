import type { RestrictedHours } from '@/app/session/session-state';
import { isTimeBetweenUsingSecond, timeStringToSeconds } from '@/app/time/time-of-day';

const SECONDS_PER_DAY = 86_400;

/** Whether a means of transport runs now; unknown without both times. */
function runsNow(closed: { startTime?: string; endTime?: string } | undefined): boolean | undefined {
  const start = timeStringToSeconds(closed?.startTime ?? '');
  const end = timeStringToSeconds(closed?.endTime ?? '');
  if (start === undefined || end === undefined) return undefined;
  return !isTimeBetweenUsingSecond(start, end === 0 ? SECONDS_PER_DAY : end);
}

/** What the closing hours of metro and suburban rail mean right now. */
export const checkPtServiceable = (hours?: RestrictedHours) =>
  hours && { isMetroServiceable: runsNow(hours.metro), isSubwayServiceable: runsNow(hours.subway) };
