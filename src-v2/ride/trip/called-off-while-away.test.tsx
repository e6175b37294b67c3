/*
 * Plays whole runs of the app in which the driver cancels, and checks what the rider finds
 * afterwards. Each test first brings a run to the pickup, then either cancels while the app is
 * open or ends the run, cancels, moves the clock and starts the next run. The current run is kept
 * in one shared variable, which has to be replaced on every restart so that the cleanup ends the
 * right one.
 */
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';

// Starting and restarting a whole app takes far longer than Jest's default limit of five seconds.
jest.setTimeout(240_000);

let run: AppRun;
afterEach(() => endRun(run));

/**
 * Leaves `run` with the app on screen and the driver at the pickup, and fails here if the ride
 * screen doesn't appear.
 */
async function waitAtPickup() {
  run = await freshRun();
  await run.settled(Promise.resolve(run.turn('openStory', 'driver-arrived')));
  await run.renderApp();
  run.turn('setDriving', false);
  expect(await run.rider.sees('ride_confirmed_safety', 30_000)).toBe(true);
}

test('a rider whose driver cancels after a restart is offered another ride, and their ticket is in reach there', async () => {
  await waitAtPickup();
  run = await nextRun(run);
  const { booked, legBy, sampleJourney } = await import('@/devtools/journey-simulation/sample-legs');
  const { addJourneyToMMKV } = await import('@/transit/tickets/offline-tickets');
  const leg = legBy('Metro', 0, { tickets: ['code'] }, { bookingStatus: booked('FRFSTicket ACTIVE') });
  const createdAt = new Date().toISOString();
  addJourneyToMMKV({ ...sampleJourney, createdAt, journeyStatus: 'CONFIRMED', legs: [leg] });
  expect(await run.rider.sees('ride_confirmed_safety', 30_000)).toBe(true);

  await run.rider.turn('setPhase', 'DRIVER_CANCELLED');
  await run.pass(10_000);
  expect(await run.rider.sees('search-again', 10_000)).toBe(true);
  expect(await run.rider.sees('at-hand-ticket', 10_000)).toBe(true);
});

test('an SOS doesn’t name the ride that was called off two days ago, while the app was closed', async () => {
  await waitAtPickup();
  // Ended before the cancellation, so that no running app hears of it; the clock then moves on by
  // 48 hours.
  await endRun(run);
  run.turn('setPhase', 'DRIVER_CANCELLED');
  run.turn('advanceClock', 2 * 86_400_000);
  run = await nextRun(run);
  await run.pass(20_000);
  const { store } = await import('@/app/store/store');
  const { activateSos } = await import('@/safety/sos/countdown');
  const { sosRideOf } = await import('@/safety/sos/sos-ride');
  const { selectSos } = await import('@/safety/sos/sos-slice');
  await run.act(async () => activateSos('test', sosRideOf(store.getState())));
  await run.pass(10_000);
  // Shows that an SOS did start. Without this, the missing `rideId` below would also pass if
  // nothing had happened.
  expect(selectSos(store.getState()).sosId).toBeTruthy();
  expect(selectSos(store.getState()).rideId).toBeUndefined();
});

test('a rider for whom the driver has waited in vain reads that there is a fee', async () => {
  await waitAtPickup();
  const { mockTrip } = await import('@/devtools/mock-backend/ride/mock-trip');
  // The fee is set before the cancellation, so that it is already there when the app learns of the
  // end.
  mockTrip.update({ settlement: { cancellationFee: 30 } });
  await run.rider.turn('setPhase', 'DRIVER_CANCELLED');
  expect(await run.rider.sees(/^A cancellation fee applies/, 20_000)).toBe(true);
});

test('a rider who opens the app hours after their driver cancelled is home, and reads it there', async () => {
  await waitAtPickup();
  await endRun(run);
  run.turn('setPhase', 'DRIVER_CANCELLED');
  run.turn('advanceClock', 10 * 3_600_000);
  run = await nextRun(run);
  // Either wording will do, the one that names the driver or the one that names the ride.
  expect(await run.rider.sees(/^The driver cancelled \w|^Your ride on .* was cancelled$/, 30_000)).toBe(true);
  expect([await run.rider.sees('home_services'), await run.rider.sees('search-again')]).toEqual([
    true,
    false,
  ]);
});
