/*
 * Checks the formatters for times, durations, distances, numbers and money, along with the words
 * for genders, language codes and greetings. Most of them write in the language that `holdTexts`
 * has set, so a test that switches to Dutch goes back to English before it ends. The language code
 * for suggestions comes from storage instead.
 */
import { setStringItem } from '@/app/storage/storage';
import { holdTexts } from '../held-texts';
import { convertLanguageToFCMSuggestionType, languageToCode, transformLanguage } from '../languages';
import { getWelcomeText } from '../spare/welcome-text';
import { convertDistance, formatDistance, formatDistanceWithUnit } from './distance';
import { translateGender } from './gender';
import { amountText, formatCurrencyWithSymbol, formatInOwnCurrency, offerAmountText } from './money';
import { formatNumber } from './numbers';
import {
  formateTimeString,
  formatLiveLocationDuration,
  formatTimeFromSeconds,
  secondsToHours,
} from './times';

// Missing minutes count as zero, so "7:" is seven o'clock, while a text that is no time comes back
// unchanged.
test.each([
  ['13:05:00', '1:05 PM', '13:05'],
  ['12:00', '12:00 PM', '12:00'],
  ['0:15', '12:15 AM', '00:15'],
  ['7:', '7:00 AM', '07:00'],
  ['ab:30', 'ab:30', 'ab:30'],
  ['noon', 'noon', 'noon'],
  ['', '', ''],
])('the time of day "%s" reads %s, or %s on a 24-hour clock', (clock, twelve, twentyFour) => {
  expect(formateTimeString(clock, '12h')).toBe(twelve);
  expect(formateTimeString(clock, '24h')).toBe(twentyFour);
});

// Rounding carries into the hours: 3599 seconds become 60 minutes and so "1 hr". The short form
// drops the seconds instead, which leaves 59 minutes, and nothing at all below one minute.
test.each([
  [59, '0 min 59 sec', '1 min', ''],
  [3599, '59 min 59 sec', '1 hr', '59 min'],
  [7200, '2 hr', '2 hr', '2 hr'],
  [7260, '2 hr 1 min', '2 hr 1 min', '2 hr 1 min'],
  [0, '0 min', '0 min', ''],
])('%s seconds', (seconds, exact, rounded, short) => {
  expect(formatTimeFromSeconds(seconds)).toBe(exact);
  expect(formatTimeFromSeconds(seconds, true)).toBe(rounded);
  expect(secondsToHours(seconds)).toBe(short);
});

// A share tied to the ride ignores the minutes. From 60 minutes on the wording changes, and hours
// are not turned into days: 1505 minutes are 25 hours and 5 minutes.
test('a share of the live position says how long it lasts', () => {
  expect(formatLiveLocationDuration(5, true)).toBe('Sharing this ride');
  expect(formatLiveLocationDuration(undefined, false)).toBe('Sharing');
  expect(formatLiveLocationDuration(59, false)).toBe('Sharing (ends in 59 min)');
  expect(formatLiveLocationDuration(60, false)).toBe('Sharing for 1 hr more');
  expect(formatLiveLocationDuration(1505, false)).toBe('Sharing for 25 hr 5 min more');
});

test('distances are converted between all units and written the rider’s way', () => {
  expect(convertDistance(1760, 'Yard', 'Mile')).toBeCloseTo(1, 4);
  expect(convertDistance(2000, 'Yard', 'Kilometer')).toBeCloseTo(1.83, 2);
  expect(formatDistance(850.4)).toBe('850 m');
  expect(formatDistance(2.96, 'Kilometer')).toBe('3 km');
  expect(formatDistance(0.35, 'Kilometer')).toBe('0.4 km');
  expect(formatDistance(1.5, 'Mile')).toBe('1.5 mi');
  // The switch to kilometres looks at the value before rounding, so 999.6 stays in metres and then
  // rounds to 1,000.
  expect(formatDistanceWithUnit(999.6, 'Meter')).toBe('1,000 m');
  // 1.25 lies halfway between two decimals, and either neighbour is accepted.
  expect(formatDistanceWithUnit(1250, 'Meter')).toMatch(/^1\.[23] km$/);

  holdTexts('DUTCH', {});
  expect([formatDistance(2440), formatDistance(2000)]).toEqual(['2,4 km', '2 km']);
  holdTexts('ENGLISH', {});
});

// The expected text comes from `toLocaleString` itself. Values such as 1.005 and 1.25 lie on or
// next to a half, where ways of rounding easily differ.
test('small numbers in English are written as the language’s formatter would', () => {
  for (const value of [0, 0.5, 1.005, 1.25, 2.5, -3.75, 12, 99.95, 998.999]) {
    for (const decimals of [0, 1, 2]) {
      const format = { minimumFractionDigits: decimals, maximumFractionDigits: decimals };
      expect(formatNumber(value, decimals, 'en-IN')).toBe(value.toLocaleString('en-IN', format));
    }
  }
});

test('amounts carry their sign, and rupees are whole', () => {
  expect(formatCurrencyWithSymbol(99.5, '₹')).toBe('₹100');
  expect(formatCurrencyWithSymbol(3.5, 'EUR')).toBe('€3.50');
  expect(formatCurrencyWithSymbol(123_456, 'GBP')).toBe('₹1,23,456');
});

// A fare is rounded to whole rupees, a paid amount shows two decimals unless it is whole, and an
// offer drops a closing zero: 12.5 gives 13, 12.50 and 12.5.
test.each([
  [12, '₹12', '₹12', '₹12'],
  [12.5, '₹13', '₹12.50', '₹12.5'],
  [33.333, '₹33', '₹33.33', '₹33.33'],
])('%s rupees as a fare, when paid, and in an offer', (amount, fare, paid, offer) => {
  expect([formatInOwnCurrency(amount), amountText(amount), offerAmountText(amount)]).toEqual([
    fare,
    paid,
    offer,
  ]);
});

test('an offer has the decimal sign of the rider’s language', () => {
  holdTexts('DUTCH', {});
  expect([12, 12.5, 33.333].map(offerAmountText)).toEqual(['₹12', '₹12,5', '₹33,33']);
  holdTexts('ENGLISH', {});
  // Offers do not part the thousands.
  expect(offerAmountText(1250.5)).toBe('₹1250.5');
});

// A gender without a text of its own is made readable from its code, and a missing one gives an
// empty text.
test.each([
  ['NON_BINARY', 'Non-binary'],
  ['UNKNOWN', 'Prefer not to say'],
  ['TWO_SPIRIT', 'Two Spirit'],
  [undefined, ''],
])('the gender %s reads "%s"', (gender, word) => {
  expect(translateGender(gender)).toBe(word);
});

test('each backend service gets the language code that it knows', () => {
  expect([languageToCode('ODIA'), transformLanguage('ODIA'), transformLanguage('KLINGON')]).toEqual([
    'or',
    'od',
    'en',
  ]);
  for (const [language, locale] of [
    ['ODIA', 'od_in'],
    ['SWEDISH', 'sv_se'],
    ['ENGLISH', 'en_us'],
    ['GUJARATI', 'en_us'],
    ['', 'en_us'],
  ] as const) {
    // The function takes no argument and reads the stored language, so this has to come first.
    setStringItem('USER_LANGUAGE', language);
    expect(convertLanguageToFCMSuggestionType()).toBe(locale);
  }
});

// An edition's name may come with a space or in camel case and has to give the same greeting. The
// first word alone does not decide: a longer name that starts alike is greeted differently.
test.each([
  ['bangalore', 'Teravin', 'Namaskara'],
  ['nowhere', 'Rombu Duzar', 'Nomoskar'],
  ['nowhere', 'Rombu', 'Namaskaram'],
  ['nowhere', 'Vazave Tindel', 'Namaskaram'],
  ['nowhere', 'vazaveTindel', 'Namaskaram'],
  ['nowhere', 'Corvane', 'Hi there'],
])('riders in %s with %s are greeted "%s"', (city, edition, greeting) => {
  expect(getWelcomeText(city, edition)).toBe(greeting);
});
