/*
 * Sorts the next arrival of a nearby bus into one of four states and words that state for screen
 * readers. etaOf makes the choice and etaLabelOf only reads its result.
 */
import { cityOffsetMs } from '@/app/time/city-clock';
import { formatDateTime } from '@/i18n/formats/dates';
import { getTranslationString as t } from '@/i18n/translate';
import type { NearbyBusArrival } from './arrivals';
import { nearbyBusesTexts as texts } from './nearby-buses-texts';

export type NearbyBusEta =
  | { kind: 'arriving' | 'none' }
  | { kind: 'live'; minutes: number }
  | { kind: 'scheduled'; clockTime: string };

/** "01:05 PM" */
function clockTimeOf(unixSeconds = Number.NaN) {
  // A missing time becomes NaN here; etaOf counts on the text for it being empty, which gives
  // 'none'.
  const time = unixSeconds * 1000;
  return formatDateTime(time, 'hh:mm A', cityOffsetMs(time));
}

export function etaOf({ isScheduled, etaMinutes, arrivalTimeUnix }: NearbyBusArrival): NearbyBusEta {
  // A scheduled bus skips the countdown even if its minutes are known: 5 minutes with a time of
  // 00:05 gives "12:05 AM". Zero or negative minutes count as arriving.
  if (!isScheduled && etaMinutes !== undefined)
    return etaMinutes <= 0 ? { kind: 'arriving' } : { kind: 'live', minutes: etaMinutes };
  const clockTime = clockTimeOf(arrivalTimeUnix);
  return clockTime ? { kind: 'scheduled', clockTime } : { kind: 'none' };
}

/** What screen readers say. */
export function etaLabelOf(eta: NearbyBusEta) {
  if (eta.kind === 'arriving') return t(texts.SpokenArrivesNow);
  if (eta.kind === 'live') return t(texts.SpokenArrivesIn, [eta.minutes]);
  return eta.kind === 'scheduled' ? t(texts.SpokenScheduledAt, [eta.clockTime]) : '';
}
