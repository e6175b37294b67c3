import dayjs from 'dayjs';
import { formatClock, formatDateTime } from '@/i18n/formats/dates';

export type TimeFormat = '12h' | '24h';

const formatted = (time: string | undefined, pattern: string) =>
  time && dayjs(time).isValid() ? dayjs(time).format(pattern) : undefined;

/** "3:05 PM, 7 Mar 2025" */
export const formatCompletedDate = (time?: string) =>
  time ? formatDateTime(time, 'h:mm A, D MMM YYYY') : '';

export function formatReceiptTimestamp(time: string | undefined, format: TimeFormat) {
  const date = formatted(time, 'DD.MM.YYYY');
  return date
    ? { date, time: format === '24h' ? dayjs(time).format('HH:mm') : formatClock(time ?? '') }
    : undefined;
}

/** "07.03.2025, 15:05" */
export function formatRefundTimestamp(time: string | undefined, format: TimeFormat) {
  const stamp = formatReceiptTimestamp(time, format);
  return stamp && `${stamp.date}, ${stamp.time}`;
}
