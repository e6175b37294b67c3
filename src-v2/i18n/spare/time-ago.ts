import { defineTexts } from '../define-texts';
import { formatDateTime } from '../formats/dates';
import { getTranslationString } from '../translate';

const agoTexts = defineTexts({
  JustNow: 'just now',
  MinuteAgo: '{0} minute ago',
  MinutesAgo: '{0} minutes ago',
  HourAgo: '{0} hour ago',
  HoursAgo: '{0} hours ago',
});

const counted = (count: number, one: 'MinuteAgo' | 'HourAgo', many: 'MinutesAgo' | 'HoursAgo') =>
  getTranslationString(agoTexts[count === 1 ? one : many], [count]);

/** How long ago a time was, or its date when that was a day ago or more. */
export function formatTimeOrRelative(time: Date | number | string): string {
  const seconds = Math.floor((Date.now() - new Date(time).getTime()) / 1000);
  if (Number.isNaN(seconds)) return '';
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  if (hours >= 24) return formatDateTime(time, 'DD/MM/YYYY');
  if (seconds < 60) return getTranslationString(agoTexts.JustNow);
  return minutes < 60 ? counted(minutes, 'MinuteAgo', 'MinutesAgo') : counted(hours, 'HourAgo', 'HoursAgo');
}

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
