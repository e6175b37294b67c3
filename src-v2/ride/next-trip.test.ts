/*
 * Takes a rider through the app to the fares of another trip, has the mock backend start a ride
 * meanwhile, and checks what then stands in front. One test ends the run and starts the next from
 * it, the other puts the app away and takes it up again. Both share the variable that holds the
 * run, which is ended after each test.
 */
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { rentalWay } from '@/testing/ways/deposit-way';
import { take } from '@/testing/ways/way';

jest.setTimeout(240_000);

let run: AppRun;
afterEach(() => endRun(run));

const front = () => run.navigationRef.getCurrentRoute()?.name;

/** Up to the fares, which the transit edition shows on a screen over its home. */
async function lookUpNextTrip() {
  run = await freshRun();
  run.freshApp();
  await run.settled(Promise.resolve(run.turn('openStory', rentalWay.story, 'ulvo')));
  await run.renderApp();
  // The way's last step is left out, so the look-up stops before it.
  for (const step of rentalWay.steps.slice(0, -1)) await take(step, run.rider);
  expect(front()).toBe('homeScreen');
}

async function setOut(phase: string) {
  const { startMockRide } = await import('@/devtools/mock-backend/ride/ride-stories');
  startMockRide(phase as never);
  run.turn('setDriving', false);
}

test('whose driver waits for them finds that ride in front, though the app was closed over the next trip', async () => {
  await lookUpNextTrip();
  await endRun(run);
  await setOut('DRIVER_ARRIVED');
  run = await nextRun(run);
  expect(await run.rider.sees('start-code', 20_000)).toBe(true);
});

test('a ride that ends while the next trip is looked up asks for its fare and stars', async () => {
  await lookUpNextTrip();
  await setOut('RIDE_IN_PROGRESS');
  run.putAway();
  // The app is away for twenty seconds, and the ride completes only once it is back.
  await run.pass(20_000);
  run.takeUp();
  await run.pass(5000);
  await run.rider.turn('setPhase', 'RIDE_COMPLETED');
  await run.eventually(() => expect(front()).toBe('reviewAndFeedback'), 30_000);
});
