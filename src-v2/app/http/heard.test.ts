/*
 * Checks how long something heard of the backend counts as news, how a screen follows that, and
 * what a restart keeps. Time is moved by hand, so ages are exact: news holds for 30 seconds unless
 * the caller names another span.
 */
import { act } from '@testing-library/react-native/pure';
import { persistor } from '@/app/store/store';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { hear, heardAt, isNews, useIsNews } from './heard';

beforeEach(freshApp);

test('what was heard is news until it is too old, and its time stays', () => {
  expect([isNews('booking 17'), heardAt('booking 17')]).toEqual([false, undefined]);
  hear('booking 17');
  const at = Date.now();
  jest.advanceTimersByTime(29_000);
  expect([isNews('booking 17'), isNews('booking 17', 20_000), isNews('booking 18')]).toEqual([
    true,
    false,
    false,
  ]);
  // Now 31 seconds old: past the usual 30, but within the 60 asked for.
  jest.advanceTimersByTime(2000);
  expect([isNews('booking 17'), isNews('booking 17', 60_000), heardAt('booking 17')]).toEqual([
    false,
    true,
    at,
  ]);
  // The note now lies an hour ahead. Its distance counts in either direction, so it is no news,
  // and `hear` may replace it.
  jest.setSystemTime(at - 3_600_000);
  expect(isNews('booking 17')).toBe(false);
  hear('booking 17');
  expect(isNews('booking 17')).toBe(true);
});

test('a screen follows it, and isn’t drawn anew by each answer', async () => {
  let renders = 0;
  const { result } = renderHookInApp(() => {
    renders++;
    return useIsNews('booking 17');
  });
  expect(result.current).toBe(false);
  act(() => hear('booking 17'));
  expect(result.current).toBe(true);
  const drawn = renders;
  for (let answers = 0; answers < 30; answers++) {
    await pass(2000);
    act(() => hear('booking 17'));
  }
  expect([result.current, renders]).toEqual([true, drawn]);
  // Notes are at least four seconds apart, so every second answer was noted, the last one
  // included. 31 seconds later it is too old, which costs one render.
  await pass(31_000);
  expect([result.current, renders]).toEqual([false, drawn + 1]);
});

test('a restart keeps the latest, also of many', () => {
  for (let id = 1; id <= 60; id++) hear(`booking ${id}`);
  // Heard again within four seconds, 21 isn't noted anew and keeps its place as the oldest of the
  // 40 kept, 21 to 60.
  hear('booking 21');
  persistor.flush();
  jest.isolateModules(() => {
    jest.doMock('@/platform/storage/key-value-store', () => ({ keyValueStore }));
    const restarted = require('./heard') as typeof import('./heard');
    expect([1, 20, 21, 60].map(id => restarted.isNews(`booking ${id}`))).toEqual([false, false, true, true]);
  });
});
