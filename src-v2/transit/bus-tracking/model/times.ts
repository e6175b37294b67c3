import type { BusStopETA } from '@/api/entities/transit/route-serviceability';
import { formatClock, formatDay } from '@/i18n/formats/dates';
import { getTranslationString as t } from '@/i18n/translate';
import { trackingTexts } from '../../buses/tracking-texts';
import { midnightOf, minutesOf } from '../../network/departure-times';
import { timetableTexts } from '../../timetable/timetable-texts';
import { indexOfNextStop } from './rider-stops';

const DAY_MS = 86_400_000;

/** By the city's clocks, which are India's except in Europe. The empty text for what is no time. */
export const formatToIstTime = (time: string | number) => formatClock(time);

/** Seconds until a bus reaches a stop. Nothing when the entry doesn't tell. */
export function secondsUntil(eta: BusStopETA | undefined, now: number) {
  if (eta?.eta_seconds) return eta.eta_seconds;
  return eta?.arrival_time_unix ? Math.max(0, eta.arrival_time_unix - Math.floor(now / 1000)) : undefined;
}

/** "Now", "5 min" or "1h 5m" */
export function formatEta(minutes: number) {
  if (minutes < 1) return t(timetableTexts.Now);
  if (minutes < 60) return t(timetableTexts.MinutesLeftLabel, [minutes]);
  return t(trackingTexts.EtaHoursMinutes, [Math.floor(minutes / 60), minutes % 60]);
}

export const getEtaStringFromSeconds = (seconds: number) => formatEta(minutesOf(seconds));

/**
 * When a bus reaches each stop of its route, by the stop's index. Stops that it
 * names out of order are skipped.
 */
export function buildStopEtaByIndex(
  stopCodes: readonly string[],
  etas: readonly BusStopETA[] | undefined,
  now: number,
) {
  const times: Record<number, string> = {};
  let cursor = Math.max(indexOfNextStop(stopCodes, etas), 0) - 1;
  for (const { stop_id, eta_seconds, arrival_time_unix } of etas ?? []) {
    const index = stopCodes.indexOf(stop_id, cursor + 1);
    if (index < 0) continue;
    cursor = index;
    const time = eta_seconds === undefined ? arrival_time_unix * 1000 : now + eta_seconds * 1000;
    if (eta_seconds !== undefined || time >= now) times[index] = formatToIstTime(time);
  }
  return times;
}

export function getBookedTripStartInfo(start: string | number | undefined, now: number) {
  const time = start === undefined ? '' : formatToIstTime(start);
  if (start === undefined || !time) return undefined;
  const at = new Date(start).getTime();
  return {
    daysAhead: Math.round((midnightOf(at) - midnightOf(now)) / DAY_MS),
    time,
    dateLabel: formatDay(at),
  };
}

/** What is left of the delay after which a trip ends by itself. */
export const getAutoEndTripRemainingMs = (passedAt: number | undefined, now: number, delayMs: number) =>
  passedAt === undefined ? undefined : passedAt + delayMs - now;
