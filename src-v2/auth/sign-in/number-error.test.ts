/*
 * Checks the messages for unusable digits and the reading of numbers written in several ways, both
 * against the real country list. The cases therefore depend on the patterns in that list as well
 * as on the code.
 */
import { COUNTRIES, type Country } from '@/config/countries';
import { getCountryBasedDigitLengthWithRange, getCountryBasedMobileNumberError } from './number-error';
import { wholeNumberIn } from './phone-number';

test.each([
  ['IN', '98450', 'Enter your 10-digit mobile number'],
  ['IN', '1234567890', 'That isn’t a mobile number with the code +91'],
  ['DE', '151', 'Enter a mobile number of 7 to 13 digits'],
])('in %s, %s is answered with the country’s own message', (code, digits, message) => {
  const country = COUNTRIES.find(other => other.code === code) as Country;
  expect(getCountryBasedMobileNumberError(country, digits)).toBe(message);
});

// Math.min of an empty list is Infinity, so a country for which no length was found would show up
// here.
test('the length is found for every country', () => {
  expect(COUNTRIES.filter(country => getCountryBasedDigitLengthWithRange(country).min > 15)).toEqual([]);
});

// "+31 (0)6 12345678" becomes 310612345678, and taking off 31 with the 0 after it leaves
// 612345678.
test.each([
  ['NL', '0612345678', '612345678'],
  ['NL', '+31 (0)6 12345678', '612345678'],
  ['NL', '0031612345678', '612345678'],
  ['IN', '098450 12345', '9845012345'],
  ['IN', '9845012345', '9845012345'],
  ['IN', '९८४५०१२३४५', '9845012345'],
  // In Italy the first 0 is part of the number.
  ['IT', '0612345678', '0612345678'],
  ['NL', '06123', undefined],
])('in %s, %s is the number %s', (code, written, number) => {
  const country = COUNTRIES.find(other => other.code === code) as Country;
  expect(wholeNumberIn(written, country)).toBe(number);
});
