/*
 * Holds the clock at one moment and checks how times, dates and halves of the day are written in
 * several languages. The formatters read the language that `holdTexts` sets, which the tests
 * share, so English is put back after each one.
 */
import { holdTexts } from '../held-texts';
import { formatTimeOrRelative } from '../spare/time-ago';
import {
  formatDateTime,
  get12HourFormatText,
  getLongDateParts,
  getShortDateParts,
  halfOfDay,
  hasHalfDays,
} from './dates';
import { formateTimeString } from './times';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const now = Date.parse('2026-03-05T13:05:07+05:30');

beforeEach(() => jest.useFakeTimers({ now }));
afterEach(() => {
  jest.useRealTimers();
  holdTexts('ENGLISH', {});
});

// A time still to come counts as "just now". Started minutes are dropped, so 59 minutes and 59
// seconds give 59, and from 24 hours on the date takes over.
test.each([
  [now + MINUTE, 'just now'],
  [now - 59_000, 'just now'],
  [now - MINUTE, '1 minute ago'],
  [now - (HOUR - 1000), '59 minutes ago'],
  [now - 23 * HOUR, '23 hours ago'],
  [now - 24 * HOUR, '04/03/2026'],
  ['not a date', ''],
])('a time is told by how long ago it was: %s as "%s"', (time, text) => {
  expect(formatTimeOrRelative(time)).toBe(text);
});

test('clock times and dates in words', () => {
  // Seconds are left out. Without a colon there are no minutes, so "1305" gives undefined.
  for (const [clock, text] of [
    ['00:15', '12:15 AM'],
    ['12:00', '12:00 PM'],
    ['13:05:30', '01:05 PM'],
    ['1305', undefined],
    ['ab:30', undefined],
  ] as const) {
    expect(get12HourFormatText(clock)).toBe(text);
  }
  expect(getShortDateParts(now)).toEqual({ date: 'Thu, 5 Mar', time: '1:05pm' });
  // Thirteen hours earlier it is 00:05 on the same day, and hour 0 reads as 12.
  expect(getLongDateParts(now - 13 * HOUR)).toEqual({ date: 'March 5, 2026', time: '12:05am' });
  expect(getShortDateParts('')).toBeUndefined();
  expect(getLongDateParts('soon')).toBeUndefined();
});

test.each([
  ['ENGLISH', 'Thu, 05 Mar', '1:05 PM', '12:15 AM'],
  ['KHASI', 'Thu, 05 Mar', '1:05 PM', '12:15 AM'],
  ['HINDI', 'गुरु, 05 मार्च', '1:05 pm', '12:15 am'],
  ['DUTCH', 'do 05 mrt', '13:05', '0:15'],
])('%s writes dates and times its own way', (language, day, time, afterMidnight) => {
  holdTexts(language, {});
  expect(formatDateTime(now, 'ddd, DD MMM')).toBe(day);
  expect(formatDateTime(now, 'h:mm A')).toBe(time);
  expect(formateTimeString('0:15')).toBe(afterMidnight);
  expect(hasHalfDays()).toBe(language !== 'DUTCH');
});

test('the halves of the day are chosen in the rider’s words', () => {
  expect([halfOfDay('AM'), halfOfDay('PM')]).toEqual(['AM', 'PM']);
  holdTexts('ARABIC', {});
  expect([halfOfDay('AM'), halfOfDay('PM')]).toEqual(['ص', 'م']);
});

// 20:00 UTC plus 5.5 hours is 01:30 on the next day, so the date has to move along.
test('a place’s own clock counts where its offset is given', () => {
  expect(formatDateTime('2026-03-05T20:00:00Z', 'D MMM, hh:mm A', 5.5 * HOUR)).toBe('6 Mar, 01:30 AM');
});
