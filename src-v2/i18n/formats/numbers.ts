import { getHeldLanguage } from '../held-texts';
import { localeOf } from '../languages';

const formatters = new Map<string, Intl.NumberFormat>();

/** The locale in which numbers and dates are written. */
export const getLocale = () => localeOf(getHeldLanguage());

/** English texts follow the patterns of the design, others their language's own way. */
export const isInEnglish = () => getLocale().startsWith('en');

/** In English, a number without thousands and with nothing to round is written as it stands. */
function plainEnglish(value: number, decimals: number, locale: string) {
  const plain = value.toFixed(decimals);
  return locale.startsWith('en') && Math.abs(value) < 1000 && Number(plain) === value ? plain : undefined;
}

/** A number in the rider's way of writing it, with exactly that many decimals. */
export function formatNumber(value: number, decimals = 0, locale = getLocale()): string {
  // Does without a formatter where it can: making a language's first one can take longer than drawing a
  // screen.
  const plain = plainEnglish(value, decimals, locale);
  if (plain) return plain;
  const key = `${locale}|${decimals}`;
  let formatter = formatters.get(key);
  if (!formatter) {
    formatter = new Intl.NumberFormat(locale, {
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
    formatters.set(key, formatter);
  }
  return formatter.format(value);
}

/**
 * A number with all of its decimals and no others. English writes it as it stands,
 * "1250.5", others their own way.
 */
export function formatExactly(value: number): string {
  const text = String(value);
  return isInEnglish() ? text : formatNumber(value, text.split('.')[1]?.length);
}
