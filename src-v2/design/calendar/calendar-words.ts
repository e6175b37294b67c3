import dayjs from 'dayjs';
import { formatDateTime } from '@/i18n/formats/dates';
import { isInEnglish } from '@/i18n/formats/numbers';

/** The first of September 2024 was a Sunday. */
const dayOfWeek = (day: number) => Date.UTC(2024, 8, 1 + day);
const middleOfMonth = (month: number) => Date.UTC(2024, month, 15);

const namesOf = (count: number, dateOf: (index: number) => number, pattern: string) =>
  Array.from({ length: count }, (_, index) => formatDateTime(dateOf(index), pattern, 0));

/** Names the words in which the calendar writes its months and weekdays: those of the rider's language. */
export function calendarWords(language: string): string {
  if (isInEnglish()) return 'en';
  const shortWeekdays = namesOf(7, dayOfWeek, 'ddd');
  const isNarrow = shortWeekdays.every(name => name.length <= 3);
  const words = {
    // dayjs looks its locales up by names in small letters.
    name: `rider_${language.toLowerCase()}`,
    months: namesOf(12, middleOfMonth, 'MMMM'),
    monthsShort: namesOf(12, middleOfMonth, 'MMM'),
    weekdays: namesOf(7, dayOfWeek, 'dddd'),
    weekdaysShort: shortWeekdays,
    // All seven weekdays have to fit into one row on a small phone.
    weekdaysMin: isNarrow ? shortWeekdays : namesOf(7, dayOfWeek, 'dd'),
  };
  return dayjs.locale(words as unknown as ILocale, undefined, true);
}
