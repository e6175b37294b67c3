import type { Country } from '@/config/countries';
import { validateInput } from '@/config/validate-input';
import { digitsOf } from '@/i18n/formats/digits';

const isWholeNumber = (digits: string, { code }: Country) => validateInput('phoneNumber', digits, code);

/** Whether no further digit can follow in that country. */
export const isLongestNumber = (digits: string, country: Country) =>
  isWholeNumber(digits, country) && !isWholeNumber(`${digits}0`, country);

/**
 * A whole number of that country, also from one that begins with a 0 or the dialling
 * code, as riders write it at home.
 */
export function wholeNumberIn(text: string, country: Country): string | undefined {
  const digits = digitsOf(text);
  const dialled = new RegExp(`^(00)?${digitsOf(country.dialCode)}0?`);
  return [digits, digits.replace(/^0/, ''), digits.replace(dialled, '')].find(number =>
    isWholeNumber(number, country),
  );
}

/** The national digits of a number that may come with its dialling code. */
export function nationalDigits(phoneNumber: string, country: Country): string {
  const digits = digitsOf(phoneNumber);
  const dialled = digitsOf(country.dialCode);
  const rest = digits.startsWith(dialled) ? digits.slice(dialled.length) : digits;
  return wholeNumberIn(digits, country) ?? rest;
}

/** "98450 12345": in groups that are easy to compare with what one has in mind. */
export function groupDigits(digits: string): string {
  const half = Math.ceil(digits.length / 2);
  return digits.length > 5 ? `${digits.slice(0, half)} ${digits.slice(half)}` : digits;
}
