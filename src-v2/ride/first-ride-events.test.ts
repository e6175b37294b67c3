/*
 * Checks through the app's log which events the first rides cause, and that the stored flag
 * follows the number of completed rides.
 */
import { appMonitor } from '@/app/log/app-monitor';
import '@/app/session/session-slice';
import { getBoolItem } from '@/app/storage/storage';
import { firstRideCompletedEvent, updateCTEventData } from './first-ride-events';

const logged: string[] = [];
appMonitor.subscribe(({ text }) => logged.push(text));
beforeEach(() => {
  // Emptied in place, because the one subscription above keeps pushing into this same array.
  logged.length = 0;
});

// Two rides set the flag but log nothing, since events belong to a list of exactly one.
test.each([
  [0, false, 0],
  [2, true, 0],
  [1, true, 3],
])('with %i completed rides', (count, isDone, events) => {
  firstRideCompletedEvent({ list: Array(count).fill({}) });
  expect(getBoolItem('FIRST_RIDE_COMPLETE')).toBe(isDone);
  expect(logged).toHaveLength(events);
});

test('the first ride of each kind is told once, when it has been taken', () => {
  const none = { hasTakenValidCabRide: false, hasTakenValidAutoRide: false, hasTakenValidBikeRide: false };
  updateCTEventData(none);
  updateCTEventData({ ...none, hasTakenValidAutoRide: true });
  // The same ride again adds no event, as its kind is already marked for this edition.
  updateCTEventData({ ...none, hasTakenValidAutoRide: true });
  updateCTEventData({ ...none, hasTakenValidAutoRide: true, hasTakenValidCabRide: true });
  expect(logged).toEqual([expect.stringMatching(/AUTO/), expect.stringMatching(/CAB/)]);
});
