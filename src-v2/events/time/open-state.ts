/*
 * Works out one state for a place from the server's clock, its dates and its UTC hours, compared
 * in whole minutes. It first looks for a day whose opening window holds the present minute; if
 * there is none, the dates tell whether the place opens later or is closed.
 */
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { serverNow } from '@/app/time/each-second';
import {
  addDays,
  closingTimeOf,
  convertUTCTimeToISTTimeinHHMMSS,
  dayOf,
  instantInIndia,
  todayInIndia,
} from './visit-time';

export type OpenState = 'OpenNow' | 'ClosingSoon' | 'ComingSoon' | 'ComingSoonAt' | 'Closed';

const CLOSING_SOON_MINUTES = 60;

const minuteOf = (ms: number) => Math.round(ms / 60_000);

/** Whether the place is open now; nothing when its dates or hours aren't known. */
export function openStateOf(place: TicketPlace, operationalDate: string | undefined): OpenState | undefined {
  const { startDate, endDate, openTimings, closeTimings, isRecurring } = place;
  if (!startDate || !endDate || !openTimings || !closeTimings) return undefined;
  const [today, now] = [todayInIndia(), minuteOf(serverNow())];
  const opensOn = (day: string) =>
    minuteOf(instantInIndia(day, convertUTCTimeToISTTimeinHHMMSS(openTimings)));
  const closesOn = (day: string) => minuteOf(instantInIndia(day, closingTimeOf(openTimings, closeTimings)));
  const referenceDate = isRecurring ? operationalDate : dayOf(startDate);
  const runs = (day: string, from?: string) => !!from && from <= day && day <= dayOf(endDate);

  // Yesterday's evening may last past midnight.
  const yesterday = addDays(today, -1);
  // At 00:15 a park open from 11:00 to 00:30 is found through yesterday: that window closes at
  // 24:30, 15 minutes on, which gives ClosingSoon.
  const openDay = [runs(today, referenceDate) && today, runs(yesterday, dayOf(startDate)) && yesterday].find(
    day => day && opensOn(day) <= now && now <= closesOn(day),
  );
  if (openDay) {
    const minutesLeft = closesOn(openDay) - now;
    return minutesLeft > 0 && minutesLeft <= CLOSING_SOON_MINUTES ? 'ClosingSoon' : 'OpenNow';
  }
  const opensLaterToday = today === referenceDate && now < opensOn(today);
  // A recurring place gets ComingSoonAt only on its operational day; before that day it is Closed.
  if (isRecurring) return opensLaterToday ? 'ComingSoonAt' : 'Closed';
  return opensLaterToday || today < dayOf(startDate) ? 'ComingSoon' : 'Closed';
}
