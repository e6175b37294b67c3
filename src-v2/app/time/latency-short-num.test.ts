/*
 * Holds short duration texts to the letter, trailing space included.
 */
import { latencyShortNum } from './latency-short-num';

const DAY = 86_400;

// 400 days leave 35 after the year, so "1M 5D". Hours show only when no days remain.
test.each([
  [0, false, '0ms'],
  [45, false, '45S '],
  [45, true, '45.000S '],
  [45.25, true, '45.250S '],
  [61.5, true, '1M 1S '],
  [3700, false, '1H 1M 40S '],
  [DAY + 3661, false, '1D '],
  [40 * DAY + 3600, false, '1M 10D '],
  [30 * DAY + 3600, false, '1M 1H '],
  [365 * DAY + 5 * 3600, false, '1Y 5H '],
  [400 * DAY, false, '1Y 1M 5D '],
])('%d seconds, with milliseconds %p: %p', (seconds, hasMilliseconds, text) => {
  expect(latencyShortNum(seconds, hasMilliseconds)).toBe(text);
});
