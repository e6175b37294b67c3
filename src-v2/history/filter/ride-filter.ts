import type { ApiEnum } from '@/api/enums/api-enums';
import { serverNow } from '@/app/time/each-second';
import { getTranslationString } from '@/i18n/translate';
import { filterTexts } from './filter-texts';

const DAY_MS = 86_400_000;
const LONGEST_RANGE_DAYS = 30;

export type RideDateFilter = 'default' | 'last7days' | 'last30days' | 'currentMonth' | 'lastMonth' | 'custom';

export interface RideFilterState {
  dateFilter: RideDateFilter;
  customStartDate?: Date;
  customEndDate?: Date;
  category?: ApiEnum<'BillingCategory'>;
  rideType?: ApiEnum<'RideBookingListV2RideType'>;
}

export const NO_FILTER: RideFilterState = { dateFilter: 'default' };

export const countFilters = ({ dateFilter, category, rideType }: RideFilterState) =>
  [dateFilter !== 'default', category, rideType].filter(Boolean).length;

/**
 * The backend counts in UTC days: the day that the rider's calendar shows
 * stands for the UTC day of that date.
 */
export const startOfDay = (date: Date, daysLater = 0) =>
  Date.UTC(date.getFullYear(), date.getMonth(), date.getDate() + daysLater);

/** In epoch milliseconds; without bounds where the filter sets none. */
export function getDateRangeFromFilter(
  { dateFilter, customStartDate, customEndDate }: RideFilterState,
  now = serverNow(),
): { fromDate?: number; toDate?: number } {
  const today = new Date(now);
  const firstOfMonth = (monthsLater: number) => Date.UTC(today.getFullYear(), today.getMonth() + monthsLater);
  if (dateFilter === 'last7days') return { fromDate: startOfDay(today, -7), toDate: now };
  if (dateFilter === 'last30days') return { fromDate: startOfDay(today, -30), toDate: now };
  if (dateFilter === 'currentMonth') return { fromDate: firstOfMonth(0), toDate: now };
  if (dateFilter === 'lastMonth') return { fromDate: firstOfMonth(-1), toDate: firstOfMonth(0) - 1 };
  if (dateFilter !== 'custom' || !customStartDate || !customEndDate) return {};
  const days = [startOfDay(customStartDate), startOfDay(customEndDate)];
  return { fromDate: Math.min(...days), toDate: Math.max(...days) + DAY_MS - 1 };
}

/** The whole UTC days around two instants, as invoices are asked for. It never ends in the future. */
export function wholeDaysRange(from: number, to: number, now = serverNow()) {
  const midnight = (time: number) => time - (time % DAY_MS);
  return {
    startDate: new Date(midnight(from)).toISOString(),
    endDate: new Date(Math.min(now, midnight(to) + DAY_MS - 1)).toISOString(),
  };
}

/** Without dates in the filter, the last seven days are exported. */
export function calculateExportDateRange(filter: RideFilterState, now = serverNow()) {
  const { fromDate = startOfDay(new Date(now), -7), toDate = now } = getDateRangeFromFilter(filter, now);
  return wholeDaysRange(fromDate, toDate, now);
}

function problemOf({ dateFilter, customStartDate: start, customEndDate: end }: RideFilterState) {
  if (dateFilter !== 'custom') return undefined;
  if (!start) return end ? filterTexts.StartDateIsMissing : filterTexts.StartEndDateIsMissing;
  if (!end) return filterTexts.EndDateIsMissing;
  const days = Math.abs(startOfDay(end) - startOfDay(start)) / DAY_MS;
  return days > LONGEST_RANGE_DAYS ? filterTexts.DurationCanBeMaxUpto30days : undefined;
}

export function validateCustomDateFilter(filter: RideFilterState) {
  const problem = problemOf(filter);
  return { isValid: !problem, errorMessage: problem && getTranslationString(problem) };
}

/** Dates that a form doesn't offer by name show there as a custom range. */
export function normalizeFilterStateForOptions(
  filter: RideFilterState,
  offered: readonly RideDateFilter[],
): RideFilterState {
  if (filter.dateFilter === 'default' || offered.includes(filter.dateFilter)) return filter;
  const { fromDate, toDate } = getDateRangeFromFilter(filter);
  if (fromDate === undefined || toDate === undefined) return filter;
  return {
    ...filter,
    dateFilter: 'custom',
    customStartDate: new Date(fromDate),
    customEndDate: new Date(toDate),
  };
}
