import type { Country } from '@/config/countries';
import { validateInput } from '@/config/validate-input';

export const digitsOf = (text: string) => text.replace(/\D/g, '');

export const isWholeNumber = (digits: string, { code }: Country) =>
  validateInput('phoneNumber', digits, code);

/** Whether no further digit can follow in that country. */
export const isLongestNumber = (digits: string, country: Country) =>
  isWholeNumber(digits, country) && !isWholeNumber(`${digits}0`, country);

/** The national digits of a number that may come with its dialling code. */
export function nationalDigits(phoneNumber: string, country: Country): string {
  const digits = digitsOf(phoneNumber);
  const dialed = digitsOf(country.dialCode);
  return !isWholeNumber(digits, country) && digits.startsWith(dialed) ? digits.slice(dialed.length) : digits;
}

/** "98450 12345": in groups that are easy to compare with what one has in mind. */
export function groupDigits(digits: string): string {
  const half = Math.ceil(digits.length / 2);
  return digits.length > 5 ? `${digits.slice(0, half)} ${digits.slice(half)}` : digits;
}
