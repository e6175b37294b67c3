import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { depositWay } from '@/testing/ways/deposit-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(240_000);

let run: AppRun;
afterEach(() => endRun(run));

test('who paid a deposit while the app was closed is led to the ticket, not back to the choice of that ride', async () => {
  run = await freshRun();
  await run.startStory(depositWay.story);
  await run.renderApp();
  for (const step of depositWay.steps.slice(0, -1)) await take(step, run.rider);
  await run.rider.press('stand-in-pending');
  await endRun(run);
  run.turn('settlePendingOrders', 'paid');
  run = await nextRun(run);
  expect(await run.rider.sees('schedule_summary_cancel_booking', 20_000)).toBe(true);
  await run.pass(5000);
  expect(run.navigationRef.getCurrentRoute()?.name).toBe('scheduleRideSummary');
});
