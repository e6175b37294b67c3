import { serverNow } from '@/app/time/each-second';
import {
  formatISTDate,
  formatISTDayAndMonth,
  formatISTTime,
  IST_OFFSET_MS,
  isTodayInIST,
  MONTH_LABELS,
  twelveHourText,
} from '@/app/time/india-time';
import type { TextKey } from '@/i18n/english';
import { formatDateTime } from '@/i18n/formats/dates';
import { isInEnglish } from '@/i18n/formats/numbers';
import { getTranslationString as t } from '@/i18n/translate';
import { midnightOf, minuteOfDay } from '../../network/departure-times';
import { premiumTexts as texts } from './premium-texts';

const DAY_MS = 86_400_000;
const FIVE_MINUTES = 300;

/** "09:05 AM", for riders to read. */
export const istTimeOf = (unixSeconds: number) =>
  formatDateTime(unixSeconds * 1000, 'hh:mm A', IST_OFFSET_MS);

/** Writes a trip's time in the rider's language. Trips hold it in English, as "09:05" and "AM". */
export function shownClock(clock = '', meridiem = '', pattern = 'hh:mm A') {
  const [hours = Number.NaN, minutes = Number.NaN] = clock.split(':').map(Number);
  return formatDateTime(
    ((hours % 12) + (meridiem === 'PM' ? 12 : 0)) * 3_600_000 + minutes * 60_000,
    pattern,
    0,
  );
}

export function localTimeOf(unixSeconds: number) {
  const minute = minuteOfDay(unixSeconds * 1000);
  return twelveHourText(Math.floor(minute / 60), minute % 60);
}

/** "few mins", "2 mins", "1 hr 1 min" */
export function durationText(seconds: number) {
  const total = Math.max(0, Math.round(seconds / 60));
  const [hours, minutes] = [Math.floor(total / 60), total % 60];
  const parts = [
    hours && t(hours === 1 ? texts.DurationHour : texts.DurationHours, [hours]),
    minutes && t(minutes === 1 ? texts.DurationMin : texts.DurationMins, [minutes]),
  ];
  return parts.filter(Boolean).join(' ') || t(texts.FewMins);
}

/** A trip's day in English: "Today", "Tomorrow" or "05 June". `dayText` translates it for riders. */
export function dateLabelOf(unixSeconds: number) {
  const time = unixSeconds * 1000;
  // Rounded, since a day on which the clocks change is an hour off.
  const days = Math.round((midnightOf(time) - midnightOf(serverNow())) / DAY_MS);
  return ['Today', 'Tomorrow'][days] ?? formatISTDayAndMonth(time);
}

const dayTexts: Record<string, TextKey> = { Today: texts.Today, Tomorrow: texts.Tomorrow };

export function dayText(dateLabel: string) {
  if (dayTexts[dateLabel]) return t(dayTexts[dateLabel]);
  const [day, monthLabel = ''] = dateLabel.split(' ');
  const month = MONTH_LABELS.indexOf(monthLabel);
  return month < 0 || isInEnglish()
    ? dateLabel
    : formatDateTime(Date.UTC(2024, month, Number(day)), 'DD MMM', 0);
}

/** The ten minutes around an arrival: "09:05 AM - 09:15 AM". */
export function getExpectedArrivalRange(unixSeconds: number) {
  const start = Math.floor(unixSeconds / FIVE_MINUTES) * FIVE_MINUTES;
  return `${istTimeOf(start)} - ${istTimeOf(start + 2 * FIVE_MINUTES)}`;
}

export interface PremiumBusTimerContent {
  label: string;
  value: string;
}

export function getPremiumBusTimerContent(times?: readonly string[]): PremiumBusTimerContent {
  const time = times?.[0];
  if (time && isTodayInIST(time)) return { label: 'Estimated Time Of Arrival', value: formatISTTime(time) };
  return { label: 'Bus scheduled on', value: time ? `${formatISTDate(time)} ${formatISTTime(time)}` : '—' };
}
