/*
 * Renders the hook once and feeds it new counts, so that the stop it remembers carries over from
 * one call of `after` to the next.
 */
import { renderHook } from '@testing-library/react-native';
import { useAdaptivePolling } from './use-adaptive-polling';

test('polls keep to their windows, then slow down, and begin anew after a stop', () => {
  const configs = [{ count: 3, interval: 1000 }, undefined, { count: 2, interval: 3000 }];
  const { result, rerender } = renderHook(useAdaptivePolling, {
    initialProps: { configs, pollingCounter: 0 },
  });
  const after = (pollingCounter: number, stop = false) => {
    rerender({ configs, pollingCounter, stop });
    return result.current;
  };
  expect([0, 2, 3, 4, 5, 6].map(count => after(count))).toEqual([1000, 1000, 3000, 3000, 15_000, 75_000]);
  // The stop at 7 becomes the new base: 3000 × 5 at count 7, then 3000 × 25 at count 8.
  expect([after(7, true), after(7), after(8)]).toEqual([0, 15_000, 75_000]);
});
