/*
 * Checks that a ride whose deposit was paid around the closing of the app is neither lost nor
 * booked twice. A test walks to the payment in one run of the app, ends that run, changes what the
 * mock backend holds, and opens the app again in the next run. The switches for network and
 * deposit decide what the reopened app can find out. The outcome shows in the screen the rider
 * lands on and in how often the booking call was made.
 */
import { type AppName, builtEdition } from '@/app/session/app-names';
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { depositWay } from '@/testing/ways/deposit-way';
import { type Step, take } from '@/testing/ways/way';

jest.setTimeout(240_000);

/**
 * The run that is open at the moment. Each start puts a new one here, so helpers and the cleanup
 * work on the latest.
 */
let run: AppRun;
afterEach(() => endRun(run));

async function walk(steps: readonly Step[], edition: AppName = builtEdition) {
  run = await freshRun();
  run.freshApp();
  await run.settled(Promise.resolve(run.turn('openStory', depositWay.story, edition)));
  await run.renderApp();
  for (const step of steps) await take(step, run.rider);
}

async function payFor(button: string, edition?: AppName) {
  // The last step is left out because the test presses a button of its own there. The line turns
  // slow only after the walk, so that just the payment is drawn out.
  await walk(depositWay.steps.slice(0, -1), edition);
  // Each answer takes four seconds.
  run.turn('setSwitch', 'network', 'slow');
  await run.rider.press(button);
}

async function expectTicket() {
  run = await nextRun(run);
  run.turn('setSwitch', 'network', 'okay');
  expect(await run.rider.sees('schedule_summary_cancel_booking', 20_000)).toBe(true);
  // The ticket has to stay: a late move back to the choice of the ride would show by now.
  await run.pass(5000);
  expect(run.navigationRef.getCurrentRoute()?.name).toBe('scheduleRideSummary');
}

/** The transit edition chooses its rides on screens over the tabs. */
test.each([builtEdition, 'ulvo'] as const)(
  '%s: who paid a deposit while the app was closed is led to the ticket, not back to the choice of that ride',
  async edition => {
    await payFor('stand-in-pending', edition);
    await endRun(run);
    // Settled only after the app has closed, so that it can't hear of the payment before its next
    // start.
    run.turn('settlePendingOrders', 'paid');
    await expectTicket();
  },
);

const BOOK = 'POST /rideSearch/quotes/:quoteId/confirm';

/** Their rider slides as soon as the app is open again. */
test.each([
  ['corvane', 'okay', 'at the bank'],
  ['corvane', 'broken', 'at the bank'],
  ['ulvo', 'broken', 'at the bank'],
  [builtEdition, 'broken', 'by the balance'],
] as const)(
  '%s, line "%s": a ride whose deposit was paid %s while the app was closed isn’t booked once more by "Book", and its ticket comes from there, too',
  async (edition, line, how) => {
    if (how === 'at the bank') await payFor('stand-in-pending', edition);
    else {
      await walk(depositWay.steps.slice(0, 5), edition);
      run.turn('setSwitch', 'deposit', 'byBalance');
      run.turn('setSwitch', 'network', 'slow');
      await run.rider.press('pay-deposit');
      // With four seconds for each answer, the first one is in after 5.5 seconds, and one asked
      // for after it is still on its way when the app closes.
      await run.pass(5500);
    }
    await endRun(run);
    run.turn('settlePendingOrders', 'paid');
    run.turn('setSwitch', 'network', line);
    run = await nextRun(run);
    await run.doWithoutFinger('slide-to-confirm');
    // On a broken line the app can't know whether the ride is booked, so "Book" has to say so
    // instead of booking. Once the line is back, the ticket comes without another press.
    if (line === 'broken') {
      await run.rider.press('book-summary');
      expect(await run.rider.sees(/^Your ride may be booked/, 10_000)).toBe(true);
      run.turn('setSwitch', 'network', 'okay');
    }
    expect(await run.rider.sees('schedule_summary_cancel_booking', 20_000)).toBe(true);
    await run.rider.press('header-back');
    await run.pass(10_000);
    expect(run.navigationRef.getCurrentRoute()?.name).toBe('homeTab_homeScreen');
    // The count covers this run only; the call that led to the payment was made in the one that
    // has ended.
    expect(run.turn('timesCalled', BOOK)).toBe(0);
  },
);

test('so is whoever has paid, and whose app is closed before it could show the ticket', async () => {
  await payFor('stand-in-paid');
  // The backend has said that the deposit is paid, and the booking is still on its way.
  await run.pass(6000);
  await expectTicket();
});

test('whose ride was over before the next start isn’t led to it as to a new booking', async () => {
  await payFor('stand-in-pending');
  await endRun(run);
  run.turn('settlePendingOrders', 'paid');
  const { mockBookings } = await import('@/devtools/mock-backend/ride/mock-bookings');
  const { store } = await import('@/app/store/store');
  const { selectDepositsAtBank } = await import('@/ride/lifecycle/deposit/fetch-deposit-status');
  // The deposit still noted in the closed app's store gives the id of the booking, which is
  // completed before the app opens again.
  mockBookings.setPhase(selectDepositsAtBank(store.getState()).at(-1) ?? '', 'RIDE_COMPLETED');
  run = await nextRun(run);
  run.turn('setSwitch', 'network', 'okay');
  // As long as the other tests give the ticket to appear, so its absence means something.
  await run.pass(20_000);
  expect(run.navigationRef.getCurrentRoute()?.name).not.toBe('scheduleRideSummary');
});

test('while the bank has the deposit, "Book" for the same trip leads back to it', async () => {
  await payFor('stand-in-pending');
  run.turn('setSwitch', 'network', 'okay');
  expect(await run.rider.sees('deposit-processing', 10_000)).toBe(true);
  const { navigate } = await import('@/app/routes/navigate');
  navigate('homeTab_homeScreen');
  await run.doWithoutFinger('slide-to-confirm');
  expect(await run.rider.sees('deposit-processing')).toBe(false);
  await run.rider.press('book-summary');
  expect(await run.rider.sees('deposit-processing', 10_000)).toBe(true);
  // The app was not closed here, so the one call is the first booking; the second "Book" added
  // none.
  expect(run.turn('timesCalled', BOOK)).toBe(1);
});

/** Opens the app again, at a backend that fails with these calls for good. */
async function openWithout(calls: readonly string[]) {
  // The line is down while the app starts, so none of its first calls gets a real answer before
  // the refusals are in place.
  run.turn('setSwitch', 'network', 'broken');
  run = await nextRun(run);
  const { backend, connectBackend, refusal } = await import('@/testing/backend');
  connectBackend();
  for (const call of calls) backend.answer(call, () => refusal(500));
  run.turn('setSwitch', 'network', 'okay');
}
const DEPOSIT = 'GET /bookingDeposit/:id/status';

test.each(['paid', 'none'])(
  'where the backend tells nothing of deposits, the booking itself does ("%s"), and its ticket comes',
  async deposit => {
    await payFor('stand-in-pending');
    await endRun(run);
    run.turn('settlePendingOrders', 'paid');
    const { mockBookings } = await import('@/devtools/mock-backend/ride/mock-bookings');
    const [booked] = mockBookings.others();
    // Without a settlement the booking says nothing of a deposit either, and its mere existence
    // has to do.
    if (deposit === 'none') mockBookings.changeTrip(booked?.state.bookingId, { settlement: undefined });
    await openWithout([DEPOSIT]);
    expect(await run.rider.sees('schedule_summary_cancel_booking', 20_000)).toBe(true);
  },
);

test('a cab from the queue, which has no summary, isn’t booked once more either while nobody can tell', async () => {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'airport')));
  run.turn('setSwitch', 'deposit', 'toPay');
  await run.renderApp();
  for (const id of ['home_where_are_you_going', 'saved-place-Work', 'confirm-pickup', 'fare_sedan'])
    await run.rider.press(id);
  await run.pass(1000);
  await run.doWithoutFinger('slide-to-confirm');
  const book = ['choose_trip_mode_option_RideOtp', 'confirm_trip_mode'];
  for (const id of [...book, 'pay-deposit', 'payment_page_pay', 'stand-in-pending'])
    await run.rider.press(id);
  await endRun(run);
  run.turn('settlePendingOrders', 'paid');
  // The status of the deposit, the booking and the rider's flow all fail, which leaves the app no
  // source to learn from.
  await openWithout([DEPOSIT, 'POST /rideBooking/:id', 'GET /frontend/flowStatus']);
  for (const id of book) await run.rider.press(id);
  expect(await run.rider.sees(/^Your ride may be booked/, 10_000)).toBe(true);
  expect(run.turn('timesCalled', BOOK)).toBe(0);
});
