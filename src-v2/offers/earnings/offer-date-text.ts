import { shortMonths, twoDigits } from '@/app/time/date-texts';

/** "05 Mar 2025" where the device is; the empty text for what is no date. */
export function offerDateText(time: string): string {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return '';
  return `${twoDigits(date.getDate())} ${shortMonths[date.getMonth()]} ${date.getFullYear()}`;
}
