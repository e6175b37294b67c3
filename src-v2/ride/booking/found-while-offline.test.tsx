/*
 * Plays a rider who loses the connection, closes the app or gives up around a booking, and checks
 * what the screen says then and once the line is back. `run` holds the app that is open now: the
 * helpers start it, drive its mock backend through `turn`, let time go by with `pass`, and look
 * through `rider`. Every restart stores the next run in the same variable, because later steps and
 * `afterEach` work on whatever it holds. The order of steps matters: a failure is set up before
 * the press it should hit, and the network breaks before news that the rider is meant to miss.
 */
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';

jest.setTimeout(120_000);

let run: AppRun;
afterEach(() => endRun(run));

/**
 * Ends with a search on screen that is waiting for a driver. Waiting for the text matters, as
 * callers break the network right afterwards and need the search to be showing by then.
 */
async function lookForDriver() {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'looking-for-driver')));
  await run.renderApp();
  run.turn('setDriving', false);
  expect(await run.rider.sees(/^Asking drivers close by/, 10_000)).toBe(true);
}

/**
 * The half minute without a line passes before a test changes the phase, so whatever the test sets
 * next happens while the app is already cut off.
 */
async function loseConnectionWhileLooking() {
  await lookForDriver();
  run.turn('setSwitch', 'losesRidePushes', true);
  run.turn('setNetwork', 'broken');
  await run.pass(30_000);
}

/**
 * Assigns a driver first and cancels last, so the fee of 30 is already in the trip when the
 * cancelled phase is set. The mock is imported inside the function, and so is loaded once a run
 * exists rather than with the test file.
 */
async function waitInVain() {
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  run.turn('setPhase', 'DRIVER_ASSIGNED');
  mockTrip.update({ settlement: { cancellationFee: 30 } });
  run.turn('setPhase', 'DRIVER_CANCELLED');
}

/**
 * Each entry becomes a round of the `describe.each` below, its key ending the title. Both turn the
 * network on before the app is back in use, so the app finds a working line at once.
 */
const comeBack = {
  async 'after a restart'() {
    await endRun(run);
    run.turn('setNetwork', 'okay');
    // Replaces the ended run, or `afterEach` would end the old one again and leave the new one
    // open.
    run = await nextRun(run);
  },
  async 'without one'() {
    run.putAway();
    run.turn('setNetwork', 'okay');
    run.takeUp();
  },
};

// Two ways back times three cases make six tests.
describe.each(Object.entries(comeBack))('who is back on the line %s', (_, goOn) => {
  test('sees the driver who was found meanwhile', async () => {
    await loseConnectionWhileLooking();
    run.turn('setPhase', 'DRIVER_ASSIGNED');
    await goOn();
    expect(await run.rider.sees('ride_confirmed_safety', 20_000)).toBe(true);
  });

  // The hours decide which screen follows the news. With 0 the clock stays put and `search-again`
  // shows without the home services; with 10 it moves on by 36,000,000 ms and the two swap. The
  // fee is told in both cases.
  test.each([
    ['can look for another driver', 0, true],
    ['is home, if that was hours ago', 10, false],
  ])('reads that the driver waited in vain, at a fee, and %s', async (_, hours, isOffered) => {
    await loseConnectionWhileLooking();
    await waitInVain();
    run.turn('advanceClock', hours * 3_600_000);
    await goOn();
    expect(await run.rider.sees(/A cancellation fee applies/, 20_000)).toBe(true);
    // These two looks have no waiting time of their own. They rely on the line before, which waits
    // until the news is there.
    expect(await run.rider.sees('search-again')).toBe(isOffered);
    expect(await run.rider.sees('home_services')).toBe(!isOffered);
  });
});

test('while the backend is silent, nobody reads that all drivers are busy; the one who accepted comes with the line', async () => {
  await loseConnectionWhileLooking();
  run.turn('setPhase', 'DRIVER_ASSIGNED');
  // Looks twice, as the silence must read the same early and late: with the 30 seconds from the
  // helper, 1.5 and then 15.5 minutes after the break.
  for (const minutes of [1, 14]) {
    await run.pass(minutes * 60_000);
    expect(await run.rider.sees(/^No connection\. A driver may have accepted/)).toBe(true);
    const shown = await Promise.all(
      ['cancel-search', 'open-boost', 'search-end'].map(id => run.rider.sees(id)),
    );
    // Same order as the ids above: the rider can still cancel, but is offered no boost and isn't
    // told that the search ended.
    expect(shown).toEqual([true, false, false]);
  }
  run.turn('setNetwork', 'okay');
  expect(await run.rider.sees('ride_confirmed_safety', 20_000)).toBe(true);
});

test('who gives the search up as the line drops has no search in front once the line is back', async () => {
  await lookForDriver();
  // Set before the press, since it applies to the next request to this route. The cancel button
  // then stays on screen with a text that leaves the outcome open, until the line returns and home
  // opens.
  run.turn('failNext', 'POST /estimate/:estimateId/cancel', 'answerLost');
  await run.rider.press('cancel-search');
  run.turn('setNetwork', 'broken');
  await run.pass(60_000);
  expect(await run.rider.sees('cancel-search')).toBe(true);
  expect(await run.rider.sees(/^We can’t tell yet whether it went through/)).toBe(true);
  run.turn('setNetwork', 'okay');
  expect(await run.rider.sees('home_services', 20_000)).toBe(true);
});

test('whose wish to give the search up was refused reads of its driver once the line drops', async () => {
  await lookForDriver();
  // Unlike the lost answer above, this failure is told as a refusal, so the search goes on and the
  // dropped line brings the usual text about drivers.
  run.turn('failNext', 'POST /estimate/:estimateId/cancel', 'expired');
  await run.rider.press('cancel-search');
  expect(await run.rider.sees(/^That didn’t work/, 2000)).toBe(true);
  run.turn('setNetwork', 'broken');
  await run.pass(60_000);
  expect(await run.rider.sees(/^No connection\. A driver may have accepted/)).toBe(true);
});

async function findNobody() {
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  mockTrip.update({ cancellationReason: { source: 'ByApplication', reasonStage: 'OnSearch' } });
  run.turn('setPhase', 'RIDER_CANCELLED');
}

// Each row brings its own event, run while the line is broken, and the news it must lead to. The
// restart comes before the network is back, so home has to open with the outcome still unknown.
test.each([
  ['nobody accepted', findNobody, /^No driver accepted your last ride/],
  ['a driver waited in vain', waitInVain, /A cancellation fee applies/],
])(
  'the morning after, still without a line, home opens; that %s is told with the line',
  async (_, happen, news) => {
    await loseConnectionWhileLooking();
    await happen();
    run.turn('advanceClock', 10 * 3_600_000);
    run = await nextRun(run);
    expect(await run.rider.sees(/^We don’t know yet what became of your ride/, 20_000)).toBe(true);
    expect(await run.rider.sees('home_services')).toBe(true);
    run.turn('setNetwork', 'okay');
    expect(await run.rider.sees(news, 40_000)).toBe(true);
  },
);

test.each([
  ['has arrived', 'after'],
  ['got lost', 'before'],
])('whose app is closed before the answer to a request that %s waits for a driver', async (_, hangs) => {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'home')));
  await run.renderApp();
  run.turn('setNobodyAnswers', true);
  run.turn('setCalm', true);
  for (const id of ['home_where_are_you_going', 'saved-place-Work', 'confirm-pickup'])
    await run.rider.press(id);
  expect(await run.rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  // Has to be on before the slide, which sends the request. The second that passes afterwards lets
  // it set off before the restart cuts it short.
  run.turn('setSwitch', 'selectionHangs', hangs);
  await run.rider.slide('slide-to-confirm');
  await run.pass(1000);
  run = await nextRun(run);
  expect(await run.rider.sees(/^Asking drivers close by/, 30_000)).toBe(true);
  // A restarted app must be asking again, with no requests that overlap.
  expect(run.turn('askedFor')).toMatchObject({ isAsking: true, overlapping: 0 });
});

test('whoever takes a cab from the airport’s queue as the line drops waits for its code, not for a driver', async () => {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'airport')));
  await run.renderApp();
  for (const id of ['home_where_are_you_going', 'saved-place-Work', 'confirm-pickup', 'fare_sedan'])
    await run.rider.press(id);
  await run.pass(1000);
  await run.doWithoutFinger('slide-to-confirm');
  await run.rider.press('choose_trip_mode_option_RideOtp');
  run.turn('failNext', 'POST /rideBooking/:rideBookingId', 'lineDrops');
  await run.rider.press('confirm_trip_mode');
  expect(await run.rider.sees(/^Your cab is booked\. Your code appears/, 10_000)).toBe(true);
  run.turn('setNetwork', 'broken');
  // The network is still broken here, so the second run can't fetch the booking and must show the
  // same text from what the first one kept.
  run = await nextRun(run);
  expect(await run.rider.sees(/^Your cab is booked\. Your code appears/, 10_000)).toBe(true);
  await run.rider.press('tab-HomeTab');
  expect(await run.rider.sees('active-ride-pill', 5000)).toBe(true);
  expect(await run.rider.sees(/^Driver assigned/)).toBe(false);
});

test('a cab by the hour is still looked for, wherever its rider has moved the pickup, and a restart leads there', async () => {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'rentals')));
  await run.renderApp();
  run.turn('setNobodyAnswers', true);
  for (const id of ['rentals-continue', 'confirm-pickup']) await run.rider.press(id);
  expect(await run.rider.sees(/^Slide to book \w/, 20_000)).toBe(true);
  await run.pass(1000);
  const { dispatch } = await import('@/app/store/store');
  const { sessionActions } = await import('@/app/session/session-slice');
  const moved = { id: 'moved', sourceGeohash: 'tdr1', sourceLat: 12.97, sourceLon: 77.59, rideCount: 0 };
  const times = { createdAt: '', updatedAt: '' };
  // Moves the pickup by 0.01 degrees each way, over a kilometre, after the fares were shown and
  // before the booking. The search must survive that, and the restart too.
  dispatch(sessionActions.setConfirmedPickup({ ...moved, ...times, pickupLat: 12.98, pickupLon: 77.6 }));
  await run.doWithoutFinger('slide-to-confirm');
  await run.rider.press('book-summary');
  expect(await run.rider.sees('cancel-search', 10_000)).toBe(true);
  run = await nextRun(run);
  expect(await run.rider.sees('cancel-search', 10_000)).toBe(true);
});
