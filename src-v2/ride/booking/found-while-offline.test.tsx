import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';

jest.setTimeout(120_000);

let run: AppRun;
afterEach(() => endRun(run));

async function loseConnectionWhileLooking() {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'looking-for-driver')));
  await run.renderApp();
  run.turn('setDriving', false);
  expect(await run.rider.sees(/^Asking drivers close by/, 10_000)).toBe(true);
  run.turn('setSwitch', 'losesRidePushes', true);
  run.turn('setNetwork', 'broken');
  await run.pass(30_000);
}

async function waitInVain() {
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  run.turn('setPhase', 'DRIVER_ASSIGNED');
  mockTrip.update({ settlement: { cancellationFee: 30 } });
  run.turn('setPhase', 'DRIVER_CANCELLED');
}

const comeBack = {
  async 'after a restart'() {
    await endRun(run);
    run.turn('setNetwork', 'okay');
    run = await nextRun(run);
  },
  async 'without one'() {
    run.putAway();
    run.turn('setNetwork', 'okay');
    run.takeUp();
  },
};

describe.each(Object.entries(comeBack))('who is back on the line %s', (_, goOn) => {
  test('sees the driver who was found meanwhile', async () => {
    await loseConnectionWhileLooking();
    run.turn('setPhase', 'DRIVER_ASSIGNED');
    await goOn();
    expect(await run.rider.sees('ride_confirmed_safety', 20_000)).toBe(true);
  });

  test.each([
    ['can look for another driver', 0, true],
    ['is home, if that was hours ago', 10, false],
  ])('reads that the driver waited in vain, at a fee, and %s', async (_, hours, isOffered) => {
    await loseConnectionWhileLooking();
    await waitInVain();
    run.turn('advanceClock', hours * 3_600_000);
    await goOn();
    expect(await run.rider.sees(/A cancellation fee applies/, 20_000)).toBe(true);
    expect(await run.rider.sees('search-again')).toBe(isOffered);
    expect(await run.rider.sees('home_services')).toBe(!isOffered);
  });
});
