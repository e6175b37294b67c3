/*
 * Checks the rules behind the ride sheet without rendering it: where the sheet stops, what the
 * slide does on release, which estimates count as one option and when a ride is scheduled.
 */
import { holdTexts } from '@/i18n/held-texts';
import { isSameEstimate } from '../../search/cards/find-estimate';
import {
  getEstimatesSnapPoints,
  getRideHeaderBottom,
  visibleListHeight,
} from '../../search/map/estimates-sheet-stops';
import { scheduleFor } from '../../search/time/schedule-for';
import { slideEnd, slideLengths } from '../confirm/slide-travel';

test('the sheet stops below the header, and lower on small screens', () => {
  expect(getEstimatesSnapPoints(800, 24)).toEqual([365, '70%', 726]);
  expect(getEstimatesSnapPoints(560, 0)[0]).toBe(336);
  expect(getRideHeaderBottom(24)).toBe(66);
});

// With the sheet 200 points below its top stop, 300 of 500 are seen. The result stays between
// nothing and the full length.
test.each([
  [500, 300, 100, 300],
  [500, 80, 100, 500],
  [500, 700, 100, 0],
])('of %i points of contents, with the sheet at %i of %i, %i are on screen', (full, at, top, visible) => {
  expect(visibleListHeight(full, at, top)).toBe(visible);
});

// Exactly a third still springs back. Expired fares win over any distance.
test('the slide books when it is let go beyond a third of its track, unless the fares have expired', () => {
  const track = 380;
  expect(slideEnd(track / 3, track, true)).toBe('spring-back');
  expect(slideEnd(track / 3 + 1, track, true)).toBe('complete');
  expect(slideEnd(-50, track, true)).toBe('spring-back');
  expect(slideEnd(track, track, false)).toBe('expired');
  expect(slideLengths(track)).toMatchObject({ furthestDrag: 300, completedOffset: 302 });
});

// An equal id is enough, and so is an equal tier with the same agency. Two missing tiers don't
// count as equal.
test.each([
  [{ id: '1', serviceTierName: 'A' }, { id: '1', serviceTierName: 'B' }, true],
  [{ id: '1', serviceTierName: 'A' }, { id: '2', serviceTierName: 'A' }, true],
  [{ id: '1', serviceTierName: 'A' }, { id: '2', serviceTierName: 'A', agencyName: 'X' }, false],
  [{ id: '1' }, { id: '2' }, false],
  [undefined, { id: '2' }, false],
])('%j and %j are one option: %s', (a, b, isSame) => expect(isSameEstimate(a, b)).toBe(isSame));

// The present minute counts as now, as do past, missing and unreadable times.
test('a ride is scheduled only for a time to come', () => {
  const now = Date.parse('2026-01-05T12:05+05:30');
  const at = (minutes: number) => new Date(now + minutes * 60_000).toISOString();
  // 385 minutes after 12:05 is 18:30.
  expect(scheduleFor(at(385), now)).toEqual({ kind: 'at', label: '5 Jan, 6:30 PM' });
  holdTexts('DUTCH', {});
  expect(scheduleFor(at(385), now)).toEqual({ kind: 'at', label: '5 jan, 18:30' });
  // The held language outlasts a call, so English is set again.
  holdTexts('ENGLISH', {});
  for (const time of [undefined, at(0), at(-1), 'soon'])
    expect(scheduleFor(time, now)).toEqual({ kind: 'now' });
});
