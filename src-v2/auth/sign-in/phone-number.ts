import type { Country } from '@/config/countries';

export const digitsOf = (text: string) => text.replace(/\D/g, '');

/** Whether the digits are a whole national number of that country. */
export const validatePhoneNumberLengthByCountry = (digits: string, { regex }: Country) =>
  new RegExp(`^(?:${regex.replace(/^\^|\$$/g, '')})$`).test(digits);

/** "98450 12345": in groups that are easy to compare with what one has in mind. */
export function groupDigits(digits: string): string {
  const half = Math.ceil(digits.length / 2);
  return digits.length > 5 ? `${digits.slice(0, half)} ${digits.slice(half)}` : digits;
}
