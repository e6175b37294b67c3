/*
 * Checks what the two histories keep and what they drop. Sample legs go through the real recording
 * functions, and the stored lists are read back. Both tests count on starting with empty
 * histories.
 */
import { transitUi } from '@/config/editions/defaults/transit-ui';
import { legBy, line, stopNamed } from '@/devtools/journey-simulation/sample-legs';
import { freshApp } from '@/testing/fresh-app';
import { type DirectBooking, getDirectBookingFromLegs } from './direct-booking';
import { getQuickTripHistory, recordQuickTrip } from './quick-trips';
import { getCachedRecentBookings, recordRecentBooking } from './recent-bookings';

/**
 * Two lines that meet at a change still make one leg, and so a single ride.
 */
const metro = (to: string) =>
  legBy('Metro', 0, { routeInfo: [line(1, 'A', 'Change'), line(2, 'Change', to)] });
const bus = legBy('Bus', 1, { originStop: stopNamed('A'), destinationStop: stopNamed('B') });

beforeEach(freshApp);

test('only single rides by rail are remembered, the most frequent first', () => {
  // C is booked twice and overtakes B. The bus has no lines, and D comes with a second ride, so
  // neither leaves a trace.
  for (const legs of [[metro('B')], [metro('C')], [metro('C')], [bus], [metro('D'), bus]])
    recordRecentBooking(legs, () => 'Purple');
  expect(getCachedRecentBookings('METRO').map(({ toStopCode, frequency }) => toStopCode + frequency)).toEqual(
    ['C2', 'B1'],
  );
  expect(getCachedRecentBookings('BUS')).toEqual([]);
});

test('a full window drops its least used quick trip, and none of the other window', () => {
  const place = { lat: 12.9, lng: 77.6 } as never;
  // `hour` is local time at UTC+5:30: 8 becomes 02:30 UTC, which is 08:00 there.
  const book = (to: string, hour: number) =>
    recordQuickTrip(
      place,
      null,
      place,
      new Date(Date.UTC(2026, 5, 5, hour - 5, -30)).toISOString(),
      getDirectBookingFromLegs([metro(to)]) as DirectBooking,
      { ...transitUi.quickTripConfig, maxEntriesPerVariant: 2 },
    );
  book('Evening', 18);
  // 3 o'clock lies in neither window, so Night is missing from the result.
  book('Night', 3);
  // Often and Once fill the morning. New then displaces Once, which was booked less, while Evening
  // stays.
  for (const to of ['Often', 'Often', 'Once', 'New']) book(to, 8);
  expect(getQuickTripHistory().map(({ destKey, freq }) => destKey + freq)).toEqual([
    'New1',
    'Often2',
    'Evening1',
  ]);
});
