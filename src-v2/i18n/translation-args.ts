/*
 * Turns one argument of a text into the string that takes its placeholder's place.
 * getTranslationString calls renderArg for each placeholder that has an argument; plain values
 * become strings directly, while objects are sorted by their type and mostly go to a formatter. A
 * missing value gets a fixed text that depends on the type, such as '--:--' for a time.
 */
import { cityOffsetMs } from '@/app/time/city-clock';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { type DistanceUnit, formatDistance } from './formats/distance';
import { formatCurrencyWithSymbol, getCurrency } from './formats/money';
import { formatNumber } from './formats/numbers';
import { NO_TRANSLATION, textOf } from './held-texts';

type Maybe<T> = T | null | undefined;
type Time = Date | number | string;

/**
 * What fills a placeholder of a text: a plain value, or one that is written the rider's way. Dates and times
 * go by the device's settings, also where the app speaks another language.
 */
export type TranslationArg =
  | Maybe<string | number | boolean>
  | { type: 'CURRENCY'; value?: Maybe<number>; currencyCode?: Maybe<string> }
  | { type: 'CURRENCY_SYMBOL'; currencyCode?: Maybe<string> }
  | { type: 'DISTANCE'; value?: Maybe<number>; distanceUnit?: DistanceUnit }
  | { type: 'DATE'; value?: Maybe<Time>; format?: Intl.DateTimeFormatOptions }
  | { type: 'TIME'; value?: Maybe<Time>; format?: Intl.DateTimeFormatOptions }
  | { type: 'NUMBER'; value?: Maybe<number>; decimals?: number }
  | { type: 'TRANSLATION'; key?: Maybe<string> };

const dateFormat: Intl.DateTimeFormatOptions = { day: 'numeric', month: 'short', year: 'numeric' };
const timeFormat: Intl.DateTimeFormatOptions = { hour: 'numeric', minute: '2-digit' };
/**
 * Zero is a value, so a fare of 0 is written as an amount and not left out.
 */
const isNone = (value: unknown) => value === undefined || value === null;

/** A time that reads, in UTC, like the clocks of the rider's city. */
function inCity(value: Time) {
  // For 07:35 UTC in a city at +05:30 the result reads 13:05 in UTC. It is fit only for writing
  // out, since it no longer marks the true moment.
  const time = new Date(value).getTime();
  return new Date(time + cityOffsetMs(time));
}

export function renderArg(arg: TranslationArg): string {
  // Null has the type 'object' too, so it must be out of the way before the next check.
  if (arg === undefined || arg === null) return '';
  if (typeof arg !== 'object') return String(arg);
  switch (arg.type) {
    case 'CURRENCY':
      return isNone(arg.value)
        ? ''
        : formatCurrencyWithSymbol(Number(arg.value), arg.currencyCode ?? CURRENCY_SYMBOL.value);
    case 'CURRENCY_SYMBOL':
      return getCurrency(arg.currencyCode ?? CURRENCY_SYMBOL.value);
    case 'DISTANCE':
      return isNone(arg.value) ? '' : formatDistance(Number(arg.value), arg.distanceUnit);
    case 'DATE':
      if (isNone(arg.value)) return '--/--/----';
      // The time is already shifted, so it has to be written in UTC; a format with a timeZone of
      // its own would override that.
      return inCity(arg.value as Time).toLocaleDateString(undefined, {
        timeZone: 'UTC',
        ...(arg.format ?? dateFormat),
      });
    case 'TIME':
      if (isNone(arg.value)) return '--:--';
      return inCity(arg.value as Time).toLocaleTimeString(undefined, {
        timeZone: 'UTC',
        ...(arg.format ?? timeFormat),
      });
    case 'NUMBER':
      return isNone(arg.value) ? '0' : formatNumber(Number(arg.value), arg.decimals);
    case 'TRANSLATION':
      // Placeholders inside this text stay unfilled, as getTranslationString goes over a text only
      // once.
      return arg.key && arg.key !== NO_TRANSLATION ? textOf(arg.key) : '';
  }
}
