/*
 * Checks the interval for each count of polls: the undefined window is passed over, and after 3 +
 * 2 polls the last 3000 grows fivefold each time.
 */
import { adaptivePollingInterval } from './adaptive-polling';

test('polls keep to their windows, then slow down, until they are stopped', () => {
  const configs = [{ count: 3, interval: 1000 }, undefined, { count: 2, interval: 3000 }];
  const intervals = [0, 2, 3, 4, 5, 6].map(pollingCounter =>
    adaptivePollingInterval({ configs, pollingCounter }),
  );
  expect(intervals).toEqual([1000, 1000, 3000, 3000, 15_000, 75_000]);
  expect(adaptivePollingInterval({ configs, pollingCounter: 6, stop: true })).toBe(0);
});
