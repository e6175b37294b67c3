/*
 * Checks when a repeated call gets back the request id of an earlier one without an answer: after
 * a restart, after a clock correction, with two waiting at once, and after a purge. Each `load()`
 * evaluates the slice and its store anew over one and the same key-value store, which stands for a
 * restart. Two tests write the saved state by hand before loading.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';

const SAVED = 'saved_state_openCalls';
/**
 * The part from "?" on is cut from the key but stays in the compared content, so the hand-written
 * state below has it in one and not in the other.
 */
const address = '/rideBooking/b-1/editLocation?';
const request = (street: string) => ({ url: address, method: 'POST', body: { street } });
const load = () => {
  jest.resetModules();
  // `doMock` isn't hoisted, so the factory can hand the outer store instance to the fresh modules.
  jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
  return require('./open-calls-slice') as typeof import('./open-calls-slice');
};
const idOf = (slice: ReturnType<typeof load>, street: string) =>
  slice.requestIdFor('rideBookingRideBookingIdEditLocationPost', request(street));

test('a call without an answer is known again after a restart, and what it says isn’t written down', () => {
  const first = idOf(load(), 'Church Street');
  expect(keyValueStore.getString(SAVED)).toContain(first);
  expect(keyValueStore.getString(SAVED)).not.toContain('Church');
  expect(idOf(load(), 'Church Street')).toBe(first);
  // Same endpoint and address, so the same key, but other content: no repeat.
  expect(idOf(load(), 'Brigade Road')).not.toBe(first);
});

test('so is one that an earlier release has written down whole', () => {
  const content = `${address} ${JSON.stringify(request('Church Street').body)}`;
  const state = {
    'rideBookingRideBookingIdEditLocationPost /rideBooking/b-1/editLocation': {
      requestId: 'r-1',
      content,
      madeAt: Date.now(),
    },
  };
  keyValueStore.set(SAVED, JSON.stringify({ version: 1, state }));
  expect(idOf(load(), 'Church Street')).toBe('r-1');
});

test('a call is known again when the phone’s date, a day behind, has been put right', () => {
  const [day, realNow] = [24 * 60 * 60_000, Date.now()];
  const slice = load();
  // Required after `load()`, which resets the registry; otherwise this would be another instance
  // than the slice reads.
  const { recordServerClock }: typeof import('../../time/server-clock') = require('../../time/server-clock');
  jest.useFakeTimers({ now: realNow - day });
  recordServerClock(new Date(realNow).toUTCString());
  const first = idOf(slice, 'Church Street');
  // The phone's clock jumps by a day and a minute, far over the ten-minute limit, while the
  // server's time moves on by one minute.
  jest.setSystemTime(realNow + 60_000);
  recordServerClock(new Date(realNow + 60_000).toUTCString());
  const again = idOf(slice, 'Church Street');
  jest.useRealTimers();
  expect(again).toBe(first);
});

test('a pass that was shown on two buses without an answer is known again on each', () => {
  const slice = load();
  const showOn = (vehicleNumber: string) =>
    slice.requestIdFor('multimodalPassPurchasedPassIdVerifyPost', {
      url: '/multimodal/pass/p-1/verify?',
      method: 'POST',
      body: { vehicleNumber },
    });
  const ids = ['L1413', 'L1725'].map(showOn);
  expect(ids[0]).not.toBe(ids[1]);
  // Both are still open, because the content is part of the key here and the second didn't replace
  // the first.
  expect(['L1413', 'L1725'].map(showOn)).toEqual(ids);
});

test('a log-out leaves only calls that may still be made again', () => {
  const call = (requestId: string, minutesAgo: number) => ({
    requestId,
    riderId: 'asha',
    content: '',
    madeAt: Date.now() - minutesAgo * 60_000,
  });
  const endpoint = 'rideBookingRideBookingIdEditLocationPost';
  // The limit is ten minutes, so eleven is too old and two is still open. Both have a rider, since
  // a purge drops calls without one.
  const state = { [`${endpoint} /a`]: call('old', 11), [`${endpoint} /b`]: call('open', 2) };
  keyValueStore.set(SAVED, JSON.stringify({ version: 1, state }));
  load();
  const { persistor }: typeof import('../../store/store') = require('../../store/store');
  persistor.purge();
  persistor.flush();
  expect(keyValueStore.getString(SAVED)).toContain('"open"');
  expect(keyValueStore.getString(SAVED)).not.toContain('"old"');
});
