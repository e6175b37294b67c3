/*
 * Plays journeys across two runs of the app and checks where the second one starts. A test brings
 * the first run to some point of a metro journey, may end it and move the clock, and hands it to
 * `nextRun`, which gives the app that is then looked at. A journey that is over has to leave the
 * rider at home, and one under way has to be found again.
 */
import { endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { travelUntil } from '@/testing/ways/live-journey-way';

jest.setTimeout(240_000);

/**
 * The text goes into the test's title, and the flag into `nextRun`.
 */
const PHONES = [
  ['the same phone', false],
  ['a new phone', true],
] as const;

async function onMetro() {
  const run = await freshRun();
  await run.renderApp();
  await run.settled(Promise.resolve(run.turn('openStory', 'live-metro', 'velkaRombu')));
  await run.rider.press('start-journey-button');
  // Stops while the rider is still aboard, as the tests need a ride that has begun but hasn't been
  // completed.
  await travelUntil(/^Get off at Majestic in/)(run.rider);
  return run;
}

test.each(PHONES)('a journey of two days ago is over when the app starts on %s', async (_, isNewPhone) => {
  const before = await onMetro();
  await endRun(before);
  // The clock moves after the first run has ended and before the next begins, so that no running
  // app sees the two days pass.
  before.turn('advanceClock', 2 * 86_400_000);
  const app = await nextRun(before, { isNewPhone });
  const statusAtBackend = () =>
    (app.turn('boughtJourneys') as { status: string }[]).map(({ status }) => status);
  // The list comes from the backend, so this proves that the journey was closed there too and not
  // just hidden on the phone.
  await app.eventually(() => expect(statusAtBackend()).toEqual(['COMPLETED']));
  await app.pass(5000);
  expect(app.navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
  expect(await app.missedUnderWay({ ...app.rider, openTab: tab => app.rider.press(`tab-${tab}`) })).toEqual(
    [],
  );
});

test('a new phone doesn’t thank for the journey whose ticket ran out unused', async () => {
  const before = await freshRun();
  await before.renderApp();
  await before.settled(Promise.resolve(before.turn('openStory', 'live-metro', 'velkaRombu')));
  await endRun(before);
  // Nobody has pressed the start button in this story, so twenty hours later there is a ticket but
  // no ride to give thanks for.
  before.turn('advanceClock', 20 * 3_600_000);
  const app = await nextRun(before, { isNewPhone: true });
  expect(await app.rider.sees(/^Journey complete/, 5000)).toBe(false);
  expect(app.navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
});

test('who has arrived and put the phone away starts at home the next morning', async () => {
  const before = await onMetro();
  await travelUntil('complete-journey')(before.rider);
  await endRun(before);
  before.turn('advanceClock', 10 * 3_600_000);
  const app = await nextRun(before);
  const statuses = () => (app.turn('boughtJourneys') as { status: string }[]).map(({ status }) => status);
  await app.eventually(() => expect(statuses()).toEqual(['COMPLETED']));
  await app.pass(5000);
  expect(app.navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
  expect(await app.rider.sees(/How was your|Journey complete/)).toBe(false);
});

test('without a line, the trips tab doesn’t try to load the journey of last night', async () => {
  const before = await onMetro();
  await travelUntil('complete-journey')(before.rider);
  await endRun(before);
  before.turn('advanceClock', 10 * 3_600_000);
  // The network breaks before the second run starts, so that the app can't fetch the journey even
  // once.
  before.turn('setNetwork', 'broken');
  const { rider } = await nextRun(before);
  await rider.press('tab-LiveTab');
  expect(await rider.sees('book-a-ride', 10_000)).toBe(true);
});

test.each(PHONES)(
  'when the app starts on %s, it leads to the journey that the rider is in the middle of',
  async (_, isNewPhone) => {
    // Unlike in the tests above, the clock stands still and the journey isn't completed, so the
    // ride is still going on when the second run starts.
    const { rider, ...app } = await nextRun(await onMetro(), { isNewPhone });
    const openTab = (tab: string) => rider.press(`tab-${tab}`);
    expect(await app.missedUnderWay({ ...rider, openTab })).toEqual([]);
    await app.eventually(() => expect(app.turn('unbalanced')).toEqual([]));
  },
);
