/*
 * Checks that dayjs finds the words by the name `calendarWords` returns, using a Sunday, 27
 * December 2026, in three languages.
 */
import dayjs from 'dayjs';
import { holdTexts } from '@/i18n/held-texts';
import { calendarWords } from './calendar-words';

afterEach(() => holdTexts('ENGLISH', {}));

test.each([
  ['ENGLISH', 'Sunday 27 December'],
  ['DUTCH', 'zondag 27 december'],
  ['HINDI', 'रविवार 27 दिसंबर'],
])('in %s the calendar finds its words by their name', (language, day) => {
  holdTexts(language, {});
  expect(dayjs('2026-12-27').locale(calendarWords(language)).format('dddd D MMMM')).toBe(day);
});
