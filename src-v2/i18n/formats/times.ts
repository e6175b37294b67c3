/*
 * Turns clock strings, second counts and remaining minutes into text for the screen. The functions
 * share no state and split their input into hours and smaller units themselves, but they differ in
 * how they treat rounding, zero and missing input. A clock string that can't be split is returned
 * as it came.
 */
import { twoDigits } from '@/app/time/date-texts';
import type { TextKey } from '../english';
import { getTranslationString } from '../translate';
import { formatClock } from './dates';

const text = (key: TextKey) => getTranslationString(key);

/** "13:05:00" as "13:05" where clocks have 24 hours, else as "1:05 PM". */
export function formateTimeString(clock: string, timeFormat?: string): string {
  const [hourText = '', minutes] = clock.split(':');
  if (minutes === undefined) return clock;
  const hour = hourText === '' ? 0 : Number.parseInt(hourText, 10);
  if (Number.isNaN(hour)) return clock;
  const minuteText = minutes || '00';
  if (timeFormat === '24h') return `${twoDigits(hour)}:${minuteText}`;
  // `formatClock` gets the time as milliseconds since midnight: "13:05:00" is (13 * 60 + 5) *
  // 60,000 = 47,100,000. When it yields an empty text, the clock is shown as it came.
  return formatClock((hour * 60 + Number.parseInt(minuteText, 10)) * 60_000, 0) || clock;
}

const counted = (count: number, one: TextKey, many: TextKey) => `${count} ${text(count > 1 ? many : one)}`;

/** "1 hr 5 min". Seconds count only below an hour, and not when minutes are rounded. */
export function formatTimeFromSeconds(seconds?: number | null, roundMinutes = false): string {
  // Rounding comes before the split so that it can carry into the hours: 3,590 seconds become
  // 3,600 and give one hour, not 60 minutes. A missing value counts as zero.
  const total = roundMinutes ? Math.round((seconds ?? 0) / 60) * 60 : (seconds ?? 0);
  if (total < 0) return text('InvalidTime');
  const hours = Math.floor(total / 3600);
  const minutes = Math.floor((total % 3600) / 60);
  const restInSeconds = Math.floor(total % 60);

  const parts: string[] = [];
  if (hours > 0) parts.push(counted(hours, 'Hour', 'Hours'));
  // Without hours the minutes stand even at zero, so 45 seconds read as 0 minutes and 45 seconds.
  if (minutes > 0 || hours === 0) parts.push(counted(minutes, 'Minute', 'Minutes'));
  if (!roundMinutes && hours === 0 && restInSeconds > 0) parts.push(counted(restInSeconds, 'Second', 'Secs'));
  return parts.join(' ');
}

/** "2 hr 5 min", or nothing for less than a minute. */
export function secondsToHours(seconds?: number | null): string {
  const minutes = Math.floor((seconds ?? 0) / 60);
  const hours = Math.floor(minutes / 60);
  const parts: string[] = [];
  if (hours > 0) parts.push(`${hours} ${text('Hour')}`);
  if (minutes % 60 > 0) parts.push(`${minutes % 60} ${text('Min')}`);
  return parts.join(' ');
}

/** Says that the live location is shared, and for how much longer. */
export function formatLiveLocationDuration(minutesLeft: number | null | undefined, isRideActive: boolean) {
  if (isRideActive) return text('rideshared');
  if (typeof minutesLeft !== 'number' || Number.isNaN(minutesLeft)) return text('shared');
  if (minutesLeft < 60) return `${text('shared')} (${getTranslationString('EndsInMin', [minutesLeft])})`;
  const hours = Math.floor(minutesLeft / 60);
  const minutes = minutesLeft % 60;
  return getTranslationString('SharedHoursMinutes', [
    hours,
    { type: 'TRANSLATION', key: hours > 1 ? 'Hours' : 'Hour' },
    minutes > 0 ? ` ${minutes} min` : '',
  ]);
}
