import { timeInCity, timeOfDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { byTime, DAY_BEGINS_AT_MS, DAY_MS, formatTime, type TimetableTime } from '../network/departure-times';
import { modeArg, textArg, timetableTexts } from './timetable-texts';

/** A coming departure as its card shows it. */
export interface TimeTableInfo {
  infoTextKey: AnyTextKey;
  infoArgs: TranslationArg[];
  mode: string;
  time: number;
  formattedTime: string;
}

/** How long a departure that may be late stays the next one. */
export const stayMsOf = (mode: string) => (mode === 'Subway' ? 45_000 : 120_000);

const secondOfDay = (time: number) => Math.floor(timeOfDayInCity(time) / 1000);

/** When a departure's time of day next comes round. */
export function nextOccurrence(time: number, after: number): number {
  const ofDay = secondOfDay(time) * 1000;
  const today = timeInCity(after, ofDay);
  return today > after ? today : timeInCity(after, ofDay + DAY_MS);
}

/**
 * The next three departures by their time of day, the night's included; after the day's
 * last, the first three of tomorrow.
 */
export function getNext3TimesFromTime(
  times: readonly TimetableTime[],
  reference: number,
  mode: string,
): TimeTableInfo[] {
  const coming = times.map(({ id, time }) => ({ id, time: nextOccurrence(time, reference) })).sort(byTime);
  const dayEnds = timeInCity(reference - DAY_BEGINS_AT_MS, DAY_MS + DAY_BEGINS_AT_MS);
  const later = coming.filter(({ time }) => time < dayEnds);
  return (later.length > 0 ? later : coming).slice(0, 3).map(({ time }, place) => ({
    infoTextKey: place === 0 ? timetableTexts.ModeArrivesAt : timetableTexts.InCaseYouMissPreviousMode,
    infoArgs:
      place === 0
        ? [modeArg(mode), textArg(timetableTexts.ArrivesAt)]
        : [textArg(timetableTexts.InCaseYouMissPrevious), modeArg(mode)],
    mode,
    time,
    formattedTime: formatTime(time),
  }));
}

/** @public No screen needs it: the cards also show later departures. */
export const getNext3TimesFromNow = (times: readonly TimetableTime[], mode: string) =>
  getNext3TimesFromTime(times, serverNow(), mode);
