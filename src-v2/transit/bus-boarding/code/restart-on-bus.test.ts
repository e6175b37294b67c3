/*
 * Plays a purchase across two runs of the app: the first buys a ticket and looks up the bus, the
 * second continues from it and must still offer to activate on L1413.
 */
import { endRun, freshRun, nextRun } from '@/testing/evenings/app-run';

// Far above Jest's usual five seconds, as two of the waits below may take 20 seconds each.
jest.setTimeout(240_000);

test('a ticket bought by the code of the bus is activated without typing it again, though the phone ended the app meanwhile', async () => {
  const paying = await freshRun();
  await paying.renderApp();
  await paying.settled(Promise.resolve(paying.turn('openStory', 'bus-ticket')));
  const { lookUpBus } = await import('./look-up-bus');
  await paying.settled(lookUpBus('L1413'));

  const run = await nextRun(paying);
  await run.rider.press('tab-TicketsTab');
  expect(await run.rider.sees(/^Are you on L1413\?$/, 20_000)).toBe(true);
  await run.rider.press('activate-on-bus');
  expect(await run.rider.sees('activated-ticket', 20_000)).toBe(true);
  await endRun(run);
});
