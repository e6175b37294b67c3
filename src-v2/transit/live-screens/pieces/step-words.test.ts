/*
 * Pins two choices of wording in step-words: a long wait is told as a time of day, and a metro
 * line without a name falls back to the word for its mode.
 */
import { freshApp } from '@/testing/fresh-app';
import type { OverviewUITransitType } from '../../live/engine/props/overview-props';
import { getTransitDesc, getTransitHeading } from './step-words';

test('who has missed the last metro reads when the first one leaves, not a count of minutes', () => {
  freshApp();
  jest.setSystemTime(new Date('2026-12-30T01:04+05:30'));
  const step = { type: 'WAITING', state: 'NOLIVEDATA', timeKind: 'ETA', transitMode: 'METRO' };
  const lineAfter = (time: number) => getTransitDesc({ ...step, time } as OverviewUITransitType)[0];
  // 204 minutes after 1:04 is 4:28. The wait of 12 minutes stays a count, and reads as scheduled
  // because the state is NOLIVEDATA.
  expect([12, 204].map(lineAfter)).toEqual(['Scheduled in 12 min', 'The next one leaves at 4:28 AM']);
});

test('a metro whose line has no name is called a metro', () => {
  // Compares the arguments rather than the finished sentence, as the heading is returned
  // untranslated.
  const headingOf = (vehicleDetail?: string) =>
    getTransitHeading({ type: 'METRO', place: 'Majestic', vehicleDetail } as OverviewUITransitType).args;
  expect([headingOf('Purple Line'), headingOf()]).toEqual([
    ['Purple Line', 'Majestic'],
    ['Metro', 'Majestic'],
  ]);
});
