import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import type { TicketPlaceAvailability } from '@/api/entities/transit/ticket-services';
import { serverNow } from '@/app/time/each-second';
import { useOverTime } from '@/app/time/use-over-time';
import { useTicketPlacePlaceIdAvailabilityGetQuery } from '../events-endpoints';
import { addDays, closingTimeOf, dayOf, instantInIndia, todayInIndia } from './visit-time';

/** The closed days name their month but not their year, so the calendar stops short of a year. */
const DAYS_AHEAD = 330;

export interface OpenDays {
  today: string;
  /** The first day on which the place can be visited; none when it never opens again. */
  operationalDate?: string;
  endDate: string;
  markedDates: Record<string, { disabled: true }>;
}

export function openDaysOf(
  place: TicketPlace,
  availability: readonly TicketPlaceAvailability[],
  today = todayInIndia(),
): OpenDays {
  const horizon = addDays(today, DAYS_AHEAD);
  const lastDay = dayOf(
    place.endDate ?? (place.isRecurring === false ? place.startDate : undefined) ?? horizon,
  );
  const days: OpenDays = { today, endDate: [lastDay, horizon].sort()[0] ?? horizon, markedDates: {} };
  for (let day = today; day <= days.endDate; day = addDays(day, 1)) {
    const [, month, date = 0] = day.split('-').map(Number);
    const isClosed = availability.some(entry => entry.month === month && entry.closedDays.includes(date));
    if (isClosed) days.markedDates[day] = { disabled: true };
    else if (day >= dayOf(place.startDate ?? '')) days.operationalDate ??= day;
  }
  return days;
}

/** The day that a booking starts on: the first open one, or the next when the place has closed for today. */
export function firstDayToBook(
  place: TicketPlace,
  { today, operationalDate = today, endDate, markedDates }: OpenDays,
) {
  const first = operationalDate;
  const closingTime = closingTimeOf(place.openTimings, place.closeTimings);
  if (!closingTime || serverNow() <= instantInIndia(first, closingTime)) return first;
  let next = addDays(first, 1);
  while (next in markedDates) next = addDays(next, 1);
  return next <= endDate ? next : first;
}

/**
 * Undefined while the closed days load. If they can't be loaded, every day can be chosen, and the services on
 * offer show whether the place is open.
 */
export function useOpenDays(place: TicketPlace): OpenDays | undefined {
  const { currentData, isError } = useTicketPlacePlaceIdAvailabilityGetQuery({ placeId: place.id });
  const today = useOverTime(todayInIndia);
  return currentData || isError ? openDaysOf(place, currentData ?? [], today) : undefined;
}
