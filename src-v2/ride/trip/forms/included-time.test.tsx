/*
 * Moves the clock a day on while the screen stays mounted, and expects the same line to gain a
 * date before its time of day.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

afterEach(cleanupAsync);

const HOUR_MS = 3_600_000;

test('a rental that nobody has ended names the day until which it was paid for, on the screen that stayed open', async () => {
  await startStory('ride-rental');
  turn('setDriving', false);
  await renderApp();
  expect(await rider.sees(/^Included until \d+:\d\d [AP]M, then/, 20_000)).toBe(true);
  // The test renders nothing anew here, so the text has to change by itself.
  await rider.turn('advanceClock', 24 * HOUR_MS);
  expect(await rider.sees(/^Included until \d+ \w+, \d+:\d\d [AP]M, then/, 20_000)).toBe(true);
});
