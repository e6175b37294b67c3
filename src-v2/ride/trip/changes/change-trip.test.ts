/*
 * Checks that of two pickups chosen in turn only the later one reaches the backend when the first
 * got no answer. The connection is simulated by a flag, and both promises must end as done.
 */
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { changeTrip } from './change-trip';

test('a pickup that got no answer isn’t sent again once the rider has chosen another one', async () => {
  freshApp();
  jest.spyOn(console, 'error').mockImplementation();
  backend.answer('*', {});
  const made: string[] = [];
  let isOnline = false;
  const unwrap = async (place: string) => {
    if (!isOnline) throw { status: 'FETCH_ERROR' };
    made.push(place);
  };
  const moveTo = (place: string) =>
    changeTrip({
      bookingId: 'ride',
      what: 'pickup',
      send: () => ({ unwrap: () => unwrap(place), abort() {} }),
      // The booking never shows the change, so a lost answer can't pass for a success.
      isMade: () => false,
    });

  const first = moveTo('corner');
  await pass(18_000);
  isOnline = true;
  expect(await settled(moveTo('gate'))).toEqual({ isDone: true });
  expect(await settled(first)).toEqual({ isDone: true });
  expect(made).toEqual(['gate']);
});
