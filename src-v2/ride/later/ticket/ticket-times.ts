import { isSameDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { formatDateTime } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';
import { timeTexts } from '../../search/time/time-texts';

/** "Today, Jan 5" or "Mon, Jan 5" */
export const dateLine = (time: string, now = serverNow()) =>
  isSameDayInCity(Date.parse(time), now)
    ? `${getTranslationString(timeTexts.Today)}, ${formatDateTime(time, 'MMM D')}`
    : formatDateTime(time, 'ddd, MMM D');

/** "09:30 AM" */
export const clockTime = (time: string) => formatDateTime(time, 'hh:mm A');

/** "5 Jan, 09:30 AM" */
export const dayAndClockTime = (time: string) => formatDateTime(time, 'D MMM, hh:mm A');
