/*
 * Runs the cache on Jest's fake clock, so that expiry and sweeps happen at exact milliseconds.
 */
import { InMemoryCache } from './in-memory-cache';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an entry lives through its last millisecond, and the sweep takes it out', () => {
  const cache = new InMemoryCache({ defaultTTL: 1000, cleanupInterval: 5000 });
  cache.mset([
    ['read', 1],
    ['unread', 2],
  ]);
  // Null overrides the default of 1000 ms, so no sweep takes this entry.
  cache.set('lasting', 3, null);
  jest.advanceTimersByTime(1000);
  expect(cache.mget(['read', 'missing'])).toEqual([1, undefined]);
  jest.advanceTimersByTime(1);
  expect(cache.has('read')).toBe(false);
  // Reading "read" has deleted it, while "unread" has expired too but stays listed until the sweep
  // at 5000 ms.
  expect(cache.keys()).toEqual(['unread', 'lasting']);
  jest.advanceTimersByTime(4000);
  expect(cache.keys()).toEqual(['lasting']);
});

test('lifetimes can be read and renewed', () => {
  const cache = new InMemoryCache({ defaultTTL: 0, cleanupInterval: 0 });
  cache.set('lasting', 1);
  cache.set('short', 2, 100);
  jest.advanceTimersByTime(120_000);
  // Nothing sweeps here, so "short" is still stored long after its 100 ms and can be revived.
  expect([cache.expire('short', 50), cache.expire('missing', 50)]).toEqual([true, false]);
  expect(['short', 'lasting', 'missing'].map(key => cache.ttl(key))).toEqual([50, -1, -2]);
  jest.advanceTimersByTime(50);
  expect(cache.ttl('short')).toBe(-2);
  expect(cache.size()).toBe(1);
});
