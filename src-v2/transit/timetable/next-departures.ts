import { serverNow } from '@/app/time/each-second';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { byTime, formatTime, minuteOfDay, type TimetableTime } from './departure-times';
import { modeArg, textArg, timetableTexts } from './timetable-texts';

/** A coming departure as its card shows it. */
export interface TimeTableInfo {
  infoTextKey: AnyTextKey;
  infoArgs: TranslationArg[];
  mode: string;
  time: number;
  formattedTime: string;
}

const secondOfDay = (time: number) => minuteOfDay(time) * 60 + new Date(time).getSeconds();

/** When a departure's time of day next comes round. */
function nextOccurrence(time: number, after: number): number {
  const date = new Date(after);
  date.setHours(0, 0, secondOfDay(time), 0);
  return date.getTime() > after ? date.getTime() : date.setDate(date.getDate() + 1);
}

/** The next three departures by their time of day; after the day's last, the first three of tomorrow. */
export function getNext3TimesFromTime(
  times: readonly TimetableTime[],
  reference: number,
  mode: string,
): TimeTableInfo[] {
  const sorted = [...times].sort(byTime);
  const later = sorted.filter(({ time }) => secondOfDay(time) > secondOfDay(reference));
  return (later.length > 0 ? later : sorted).slice(0, 3).map(({ time }, place) => ({
    infoTextKey: place === 0 ? timetableTexts.ModeArrivesAt : timetableTexts.InCaseYouMissPreviousMode,
    infoArgs:
      place === 0
        ? [modeArg(mode), textArg(timetableTexts.ArrivesAt)]
        : [textArg(timetableTexts.InCaseYouMissPrevious), modeArg(mode)],
    mode,
    time: nextOccurrence(time, reference),
    formattedTime: formatTime(time),
  }));
}

export const getNext3TimesFromNow = (times: readonly TimetableTime[], mode: string) =>
  getNext3TimesFromTime(times, serverNow(), mode);
