/*
 * Formats the times of refunds. A missing time gives an empty string from `formatCompletedDate`
 * but `undefined` from the two timestamp functions, so a caller can leave the line out.
 */
import { cityOffsetMs } from '@/app/time/city-clock';
import { formatClock, formatDateTime } from '@/i18n/formats/dates';

export type TimeFormat = '12h' | '24h';

/** "2025-03-07" and "15:05", by the city's clock. */
function partsOf(text = '') {
  // `toISOString` prints UTC, so the city's offset is added first: 09:35Z with an offset of 5.5
  // hours becomes "15:05". A missing or unreadable text parses to NaN and gives no parts.
  const time = Date.parse(text);
  return Number.isNaN(time) ? [] : new Date(time + cityOffsetMs(time)).toISOString().slice(0, 16).split('T');
}

/** "3:05 PM, 7 Mar 2025" */
export const formatCompletedDate = (time?: string) =>
  time ? formatDateTime(time, 'h:mm A, D MMM YYYY') : '';

export function formatReceiptTimestamp(time: string | undefined, format: TimeFormat) {
  const [day, clock = ''] = partsOf(time);
  return day && time
    ? { date: day.split('-').reverse().join('.'), time: format === '24h' ? clock : formatClock(time) }
    : undefined;
}

/** "07.03.2025, 15:05" */
export function formatRefundTimestamp(time: string | undefined, format: TimeFormat) {
  const stamp = formatReceiptTimestamp(time, format);
  return stamp && `${stamp.date}, ${stamp.time}`;
}
