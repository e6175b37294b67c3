/*
 * Picks the message for digits that don't form a number of the country. The possible lengths
 * aren't stored anywhere but worked out from the country's pattern, and they decide between a
 * message about length and one about the number itself.
 */
import type { Country } from '@/config/countries';
import { defineTexts } from '@/i18n/define-texts';
import { getTranslationString } from '@/i18n/translate';

const texts = defineTexts({
  EnterNumberOfDigits: 'Enter your {0}-digit mobile number',
  EnterNumberOfDigitRange: 'Enter a mobile number of {0} to {1} digits',
  NoMobileNumberOfCountry: 'That isn’t a mobile number with the code {0}',
});

/**
 * The lengths 4 to 15.
 */
const LENGTHS = Array.from({ length: 12 }, (_, index) => index + 4);
/**
 * The beginnings "10" to "99"; none with a leading 0 is tried.
 */
const BEGINNINGS = Array.from({ length: 90 }, (_, index) => String(index + 10));

/** How many digits a country's numbers have, found by trying its pattern. */
export function getCountryBasedDigitLengthWithRange({ regex }: Country) {
  const pattern = new RegExp(regex);
  // For length 10 and beginning "98" the sample is "9855555555"; one match among the 90 beginnings
  // is enough to accept the length.
  const lengths = LENGTHS.filter(length => BEGINNINGS.some(start => pattern.test(start.padEnd(length, '5'))));
  return { min: Math.min(...lengths), max: Math.max(...lengths) };
}

/** What is wrong with digits that are no number of the country. */
export function getCountryBasedMobileNumberError(country: Country, digits: string): string {
  const { min, max } = getCountryBasedDigitLengthWithRange(country);
  if (digits.length >= min && digits.length <= max)
    return getTranslationString(texts.NoMobileNumberOfCountry, [country.dialCode]);
  // With a single length the text has no place for {1}, so max goes unused.
  return getTranslationString(min === max ? texts.EnterNumberOfDigits : texts.EnterNumberOfDigitRange, [
    min,
    max,
  ]);
}
