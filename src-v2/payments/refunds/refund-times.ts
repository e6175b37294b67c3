import dayjs from 'dayjs';

export type TimeFormat = '12h' | '24h';

const formatted = (time: string | undefined, pattern: string) =>
  time && dayjs(time).isValid() ? dayjs(time).format(pattern) : undefined;

/** "3:05 PM, 7 Mar 2025" */
export const formatCompletedDate = (time?: string) => formatted(time, 'h:mm A, D MMM YYYY') ?? '';

export function formatReceiptTimestamp(time: string | undefined, format: TimeFormat) {
  const date = formatted(time, 'DD.MM.YYYY');
  return date ? { date, time: dayjs(time).format(format === '24h' ? 'HH:mm' : 'h:mm A') } : undefined;
}

/** "07.03.2025, 15:05" */
export function formatRefundTimestamp(time: string | undefined, format: TimeFormat) {
  const stamp = formatReceiptTimestamp(time, format);
  return stamp && `${stamp.date}, ${stamp.time}`;
}
