import { serverNow } from '@/app/time/each-second';
import { inIndia, MONTH_LABELS } from '@/app/time/india-time';
import { isInEnglish } from '@/i18n/formats/numbers';
import { formatTimeFromSeconds } from '@/i18n/formats/times';

const MINUTES_PER_DAY = 1440;

/** "07:30" and "PM" as minutes after midnight. */
export function clockToMinutes(clock: string | undefined, meridiem?: string): number | undefined {
  const [hours, minutes] = (clock ?? '').split(':').map(part => Number.parseInt(part, 10));
  if (hours === undefined || minutes === undefined || Number.isNaN(hours + minutes)) return undefined;
  return ((hours % 12) + (meridiem?.toUpperCase() === 'PM' ? 12 : 0)) * 60 + minutes;
}

/** The first time within a text such as "07:30PM". */
function combinedClockToMinutes(text: string): number | undefined {
  const [, clock, meridiem] = /(\d{1,2}:\d{2})\s*([AP]M)/i.exec(text) ?? [];
  return clockToMinutes(clock, meridiem);
}

/** "45 min", "1hr", "2hr 15min"; other languages have words of their own. */
export function formatDuration(minutes: number) {
  if (!isInEnglish()) return formatTimeFromSeconds(minutes * 60, true);
  const [hours, rest] = [Math.floor(minutes / 60), minutes % 60];
  if (hours <= 0) return `${rest} min`;
  return rest > 0 ? `${hours}hr ${rest}min` : `${hours}hr`;
}

/** From one clock text to the next; a trip may run past midnight. */
export function tripDurationLabel(pickup: string, drop: string): string | undefined {
  const [from, to] = [combinedClockToMinutes(pickup), combinedClockToMinutes(drop)];
  if (from === undefined || to === undefined) return undefined;
  return formatDuration((to - from + MINUTES_PER_DAY) % MINUTES_PER_DAY);
}

const midnightOf = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());

const daysAfter = (date: Date, days: number) => {
  const later = new Date(date);
  later.setDate(later.getDate() + days);
  return later;
};

/** Today's date in India. Like all days here, it is given as midnight in the device's time zone. */
export function dateInIndia() {
  const { year, month, day } = inIndia(serverNow());
  return new Date(year, month, day);
}

/** The day that "Today", "Tomorrow" or "05 June" stands for. A date before today is one of next year. */
export function dateForGroupLabel(label: string, now = dateInIndia()): Date | undefined {
  if (label === 'Today') return now;
  if (label === 'Tomorrow') return daysAfter(now, 1);
  const [dayText = '', monthLabel = ''] = label.split(' ');
  const [day, month] = [Number.parseInt(dayText, 10), MONTH_LABELS.indexOf(monthLabel)];
  if (Number.isNaN(day) || month < 0) return undefined;
  const date = new Date(now.getFullYear(), month, day);
  return date < midnightOf(now) ? new Date(now.getFullYear() + 1, month, day) : date;
}

/** Whether the date is at most `days` days after `base`. */
export const isWithinDays = (date: Date, days: number, base: Date) =>
  midnightOf(date) <= daysAfter(midnightOf(base), days);
