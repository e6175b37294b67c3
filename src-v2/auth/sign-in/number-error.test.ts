import { COUNTRIES, type Country } from '@/config/countries';
import { getCountryBasedDigitLengthWithRange, getCountryBasedMobileNumberError } from './number-error';

test.each([
  ['IN', '98450', 'Enter your 10-digit mobile number'],
  ['IN', '1234567890', 'That isn’t a mobile number with the code +91'],
  ['DE', '151', 'Enter a mobile number of 7 to 13 digits'],
])('in %s, %s is answered with the country’s own message', (code, digits, message) => {
  const country = COUNTRIES.find(other => other.code === code) as Country;
  expect(getCountryBasedMobileNumberError(country, digits)).toBe(message);
});

test('the length is found for every country', () => {
  expect(COUNTRIES.filter(country => getCountryBasedDigitLengthWithRange(country).min > 15)).toEqual([]);
});
