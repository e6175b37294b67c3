/*
 * Checks the export range and the custom date check of ride-filter against a fixed clock.
 */
import { calculateExportDateRange, type RideFilterState, validateCustomDateFilter } from './ride-filter';

/**
 * Months count from 0, so this is noon on 10 January 2026, local time.
 */
const now = new Date(2026, 0, 10, 12).getTime();
const NOW = new Date(now).toISOString();
const custom = (start?: number, end?: number): RideFilterState => ({
  dateFilter: 'custom',
  customStartDate: start ? new Date(2025, 9, start) : undefined,
  customEndDate: end ? new Date(2025, 9, end) : undefined,
});

// Seven days before 10 January is the 3rd. The last two rows give the same range because swapped
// ends are sorted.
test.each<[RideFilterState, string, string]>([
  [{ dateFilter: 'default' }, '2026-01-03', NOW],
  [{ dateFilter: 'last30days' }, '2025-12-11', NOW],
  [{ dateFilter: 'currentMonth' }, '2026-01-01', NOW],
  [{ dateFilter: 'lastMonth' }, '2025-12-01', '2025-12-31T23:59:59.999Z'],
  [custom(5, 9), '2025-10-05', '2025-10-09T23:59:59.999Z'],
  [custom(9, 5), '2025-10-05', '2025-10-09T23:59:59.999Z'],
])('the days of %j', (filter, firstDay, endDate) => {
  expect(calculateExportDateRange(filter, now)).toEqual({ startDate: `${firstDay}T00:00:00.000Z`, endDate });
});

// 1 to 31 October is 30 days apart and passes. Day 32 rolls over to 1 November, 31 days from the
// 1st, and fails.
test.each([
  [custom(1, 31), undefined],
  [custom(32, 1), 'Choose 30 days at most'],
  [custom(undefined, 3), 'Start date is missing'],
  [custom(3), 'End date is missing'],
])('the check of %j', (filter, errorMessage) => {
  expect(validateCustomDateFilter(filter)).toEqual({ isValid: !errorMessage, errorMessage });
});
