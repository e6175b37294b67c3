/*
 * Turns arrivals and their day groups into an ordered list of trips, tabs for the days, and the
 * sizes and offsets of the cards. The steps build on one another: crossed trips are filtered out,
 * the days that still have trips give the labels, and the ordered trips are then cut down to one
 * day. A group's label is the key that joins these steps, so it is passed on unchanged and only
 * the tabs turn it into words.
 */
import { twoDigits } from '@/app/time/date-texts';
import { formatDateTime } from '@/i18n/formats/dates';
import type { PremiumBusArrival, PremiumBusData } from '../../buses/premium/premium-slots';
import { dayText } from '../../buses/premium/premium-times';
import { SHUTTLE_TRIP_CARD_HEIGHT } from './card/trip-card-layout';
import { clockToMinutes, dateForGroupLabel, dateInIndia, isWithinDays } from './trip-times';

export type DateGroup = PremiumBusData['dateGroups'][number];
export type TripPeriod = 'morning' | 'evening';

export interface OrderedTrip {
  arrival: PremiumBusArrival;
  /**
   * Absent when the trips were built without day groups.
   */
  dateLabel?: string;
  period: TripPeriod;
}

export interface DateTab {
  /** The group's label. */
  value: string;
  month: string;
  day: string;
  weekday: string;
}

/**
 * Part of each card's offset and of the list's snap interval, so the gap that is drawn has to
 * match it.
 */
export const CARD_GAP = 16;

/** A full trip stays: it says so on its card. */
export const buildBookableArrivals = (arrivals: readonly PremiumBusArrival[]) =>
  arrivals.filter(({ status }) => status !== 'busCrossed');

export function buildBookableDayLabels(
  groups: readonly DateGroup[] | undefined,
  bookable: readonly PremiumBusArrival[],
) {
  // One bookable slot is enough to keep a day; a day whose slots are all gone loses its label.
  const ids = new Set(bookable.map(({ id }) => id));
  return (groups ?? []).filter(group => group.slotIds.some(id => ids.has(id))).map(({ label }) => label);
}

/**
 * A label that is no longer offered gives way to the first day. Without labels the result is
 * undefined.
 */
export const resolveSelectedDate = (selected: string | undefined, labels: readonly string[]) =>
  selected !== undefined && labels.includes(selected) ? selected : labels[0];

export function filterDateGroupsWithinDays(
  groups: readonly DateGroup[],
  days: number,
  now = dateInIndia(),
  base = now,
) {
  // `now` gives a label its date, `base` is where the days are counted from. A label that can't be
  // read drops its group. With 7 days from 01 June, 08 June stays and 09 June goes.
  return groups.filter(({ label }) => {
    const date = dateForGroupLabel(label, now);
    return !!date && isWithinDays(date, days, base);
  });
}

const periodOf = ({ startMeridiem }: PremiumBusArrival): TripPeriod =>
  startMeridiem?.toUpperCase() === 'AM' ? 'morning' : 'evening';

/**
 * A time that can't be read counts as 0 and so sorts to the start of the day, like 12:00 AM.
 */
const startOf = ({ startTime, startMeridiem }: PremiumBusArrival) =>
  clockToMinutes(startTime, startMeridiem) ?? 0;

/** The trips day by day, each day's by its time. */
export function buildOrderedTrips(
  arrivals: readonly PremiumBusArrival[],
  groups?: readonly DateGroup[],
): OrderedTrip[] {
  if (!groups) return arrivals.map(arrival => ({ arrival, period: periodOf(arrival) }));
  const byId = new Map(arrivals.map(arrival => [arrival.id, arrival]));
  // Ids without an arrival, such as those filtered out before, vanish here. The sort works on the
  // new array from `flatMap`, so the group's own `slotIds` keep their order. 07:30 PM becomes 1170
  // and comes after 11:00 AM, which is 660.
  return groups.flatMap(({ label, slotIds }) =>
    slotIds
      .flatMap(id => byId.get(id) ?? [])
      .sort((a, b) => startOf(a) - startOf(b))
      .map(arrival => ({ arrival, dateLabel: label, period: periodOf(arrival) })),
  );
}

export const buildDayTrips = (trips: readonly OrderedTrip[], dateLabel: string | undefined) =>
  trips.filter(trip => trip.dateLabel === dateLabel);

export function buildDateTabs(
  groups: readonly DateGroup[] | undefined,
  labels: readonly string[],
  now = dateInIndia(),
): DateTab[] {
  return (groups ?? [])
    .filter(({ label }) => labels.includes(label))
    .map(({ label }) => {
      const date = dateForGroupLabel(label, now);
      // A label that isn't a date still gets its tab, with the label itself in the weekday's
      // place.
      if (!date) return { value: label, month: '', day: '', weekday: label };
      // The date is midnight in the device's time zone. Its year, month and day are restated as a
      // UTC time, so that zone has no part in the number that is formatted.
      const inWords = (pattern: string) =>
        formatDateTime(
          Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()),
          pattern,
          0,
        ).toUpperCase();
      const weekday = label === 'Today' ? dayText(label) : inWords('ddd');
      return {
        value: label,
        day: twoDigits(date.getDate()),
        weekday,
        month: inWords('MMM'),
      };
    });
}

export type AvailablePeriods = Record<TripPeriod, boolean>;

/** Which halves of the day have trips. */
export const buildAvailablePeriods = (trips: readonly OrderedTrip[]): AvailablePeriods => ({
  morning: trips.some(({ period }) => period === 'morning'),
  evening: trips.some(({ period }) => period === 'evening'),
});

export interface RowLayout {
  length: number;
  /**
   * From the top of the first card, without the list's padding. With a length of 100, the third
   * card begins at 2 * (100 + 16) = 232.
   */
  offset: number;
}

/** How long each card of a list is and where it begins. */
export const buildRowLayouts = (count: number, length = SHUTTLE_TRIP_CARD_HEIGHT): RowLayout[] =>
  Array.from({ length: count }, (_, index) => ({ length, offset: index * (length + CARD_GAP) }));
