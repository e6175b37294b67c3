/*
 * Ends the app while a confirm is unanswered and the network is broken, then starts it again. The
 * next run has to find the booking by itself, without treating it as a different ride that stands
 * in the way.
 */
import { builtEdition } from '@/app/session/app-names';
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { depositWay } from '@/testing/ways/deposit-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(240_000);

let run: AppRun;
afterEach(() => endRun(run));

const upToFares = depositWay.steps.slice(0, 3);

/** The transit edition chooses its rides on screens over the tabs. */
test.each([
  [builtEdition, 'none', 'schedule_summary_cancel_booking'],
  ['ulvo', 'none', 'schedule_summary_cancel_booking'],
  ['ulvo', 'toPay', 'pay-deposit'],
] as const)(
  '%s, deposit "%s": a ride that is booked while the phone closes the app opens with the next line, and is never called another one',
  async (edition, deposit, seen) => {
    run = await freshRun();
    run.freshApp();
    await run.settled(Promise.resolve(run.turn('openStory', depositWay.story, edition)));
    run.turn('setSwitch', 'deposit', deposit);
    await run.renderApp();
    for (const step of upToFares) await take(step, run.rider);
    await run.doWithoutFinger('slide-to-confirm');
    expect(await run.rider.sees('ride-check', 10_000)).toBe(true);
    // Set before the press, since it applies to the next confirm.
    run.turn('failNext', 'POST /rideSearch/quotes/:quoteId/confirm', 'answerLost');
    await run.rider.press('book-summary');
    run.turn('setSwitch', 'network', 'broken');
    run = await nextRun(run);
    expect(await run.rider.sees('when-free', 10_000)).toBe(false);
    run.turn('setSwitch', 'network', 'okay');
    // Looks for up to 30 rounds of a second. The notice is checked in every round, because one
    // that shows briefly would be missed at the end.
    for (let second = 0; second < 30 && !(await run.rider.sees(seen)); second++) {
      expect(await run.rider.sees('when-free')).toBe(false);
      await run.pass(1000);
    }
    expect(await run.rider.sees(seen)).toBe(true);
  },
);
