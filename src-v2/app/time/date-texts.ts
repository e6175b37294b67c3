const shortWeekdays = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'] as const;
const longMonths = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
] as const;
export const shortMonths = longMonths.map(month => month.slice(0, 3));

type DateValue = string | number | Date;

export const twoDigits = (value: number) => String(value).padStart(2, '0');
const count = (amount: number, unit: string) => `${amount} ${unit}${amount === 1 ? '' : 's'} ago`;
const hourOnClock = (hours: number) => hours % 12 || 12;

/** How long ago a time was, or its date when that was a day ago or more. */
export function formatTimeOrRelative(value: DateValue): string {
  const date = new Date(value);
  const seconds = Math.floor((Date.now() - date.getTime()) / 1000);
  if (Number.isNaN(seconds)) return '';
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);

  if (hours >= 24)
    return `${twoDigits(date.getDate())}/${twoDigits(date.getMonth() + 1)}/${date.getFullYear()}`;
  if (seconds < 60) return 'just now';
  return minutes < 60 ? count(minutes, 'minute') : count(hours, 'hour');
}

/** Now, as "2026-03-05T08:07:06+00:00". */
export const getUtcTimestamp = () => `${new Date().toISOString().slice(0, 19)}+00:00`;

/** "13:05" as "01:05 PM"; nothing for a text that is no time. */
export function get12HourFormatText(clock: string): string | undefined {
  const [hours, minutes] = clock.split(':').map(part => (part.trim() ? Number(part) : Number.NaN));
  if (hours === undefined || minutes === undefined || Number.isNaN(hours) || Number.isNaN(minutes))
    return undefined;
  return `${twoDigits(hourOnClock(hours))}:${twoDigits(minutes)} ${hours >= 12 ? 'PM' : 'AM'}`;
}

function dateParts(value: DateValue | null | undefined, dateText: (date: Date) => string) {
  if (value === null || value === undefined || value === '') return undefined;
  const date = new Date(value);
  const hours = date.getHours();
  if (Number.isNaN(hours)) return undefined;
  const time = `${hourOnClock(hours)}:${twoDigits(date.getMinutes())}${hours >= 12 ? 'pm' : 'am'}`;
  return { date: dateText(date), time };
}

/** {date: "Thu, 5 Mar", time: "8:07am"} */
export const getShortDateParts = (value: DateValue | null | undefined) =>
  dateParts(
    value,
    date => `${shortWeekdays[date.getDay()]}, ${date.getDate()} ${shortMonths[date.getMonth()]}`,
  );

/** {date: "March 5, 2026", time: "8:07am"} */
export const getLongDateParts = (value: DateValue | null | undefined) =>
  dateParts(value, date => `${longMonths[date.getMonth()]} ${date.getDate()}, ${date.getFullYear()}`);

/**
 * "1 hrs 2 mins 5 secs ago"; nothing for the first two minutes, in which news still counts as fresh.
 * @public No screen shows such an age yet.
 */
export function formatTimestampToHMS(timeMs: number): string | undefined {
  const seconds = Math.floor((Date.now() - timeMs) / 1000);
  if (seconds < 120) return undefined;
  const parts = { hrs: Math.floor(seconds / 3600), mins: Math.floor(seconds / 60) % 60, secs: seconds % 60 };
  const told = Object.entries(parts).flatMap(([unit, count]) => (count ? `${count} ${unit}` : []));
  return `${told.join(' ')} ago`;
}
