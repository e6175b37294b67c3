import type { OperationalDate } from '@/api/entities/transit/ticket-services';
import { serverNow } from '@/app/time/each-second';
import {
  addHoursToTime,
  closingTimeOf,
  convertUTCTimeToISTTimeinHHMMSS,
  dayOf,
  getMaxTime,
  instantInIndia,
  todayInIndia,
  weekdayOf,
} from './visit-time';

export interface Slot {
  bhourId: string;
  slot: string;
}

/** A business hour stays listed this long after its slot began. */
const SLOT_HOURS = 3;

/** The slots that can still be chosen: today only those that lie ahead. */
export function getFilteredSlots(slots: readonly Slot[], date: string) {
  if (dayOf(date) !== todayInIndia()) return slots;
  return slots.filter(
    ({ slot }) => instantInIndia(date, convertUTCTimeToISTTimeinHHMMSS(slot)) > serverNow(),
  );
}

/** Whether a business hour is offered on a day. `startTime` tells whether its end lies after midnight. */
export function getFilteredSlotsV2(
  slot: string | undefined,
  endTime: string | undefined,
  range: OperationalDate | undefined,
  weekdays: readonly string[],
  date: string,
  startTime = slot,
) {
  const day = dayOf(date);
  if (!weekdays.includes(weekdayOf(day))) return false;
  if (day !== todayInIndia()) {
    return !range || !!slot?.trim() || (dayOf(range.startDate) <= day && day <= dayOf(range.eneDate));
  }
  const start = convertUTCTimeToISTTimeinHHMMSS(slot);
  const lastTime = getMaxTime(start && addHoursToTime(start, SLOT_HOURS), closingTimeOf(startTime, endTime));
  return !!lastTime && serverNow() <= instantInIndia(day, lastTime);
}
