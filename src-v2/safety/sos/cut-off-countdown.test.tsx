/*
 * Checks what becomes of an SOS countdown that is interrupted, either because the app is cut off
 * and starts again or because a browser's page sleeps. Each test begins two seconds after a press
 * on SOS during a ride. `startAgain` moves the date and replaces `app` with a new run on the same
 * device storage, while `sleep` moves the date within the same run. `raised` then lets time pass
 * and tells how many alarms and calls there have been, which shows whether the countdown went on
 * or the rider was asked first.
 */
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';

// Here the whole app starts anew each time.

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  useVideoPlayer: () => ({ play() {}, pause() {}, addListener: () => ({ remove() {} }) }),
}));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
const SAVED = 'saved_state_sos';

let app: AppRun;
beforeEach(async () => {
  app = await freshRun();
  await app.settled(Promise.resolve(app.turn('openStory', 'safety-ride')));
  await app.renderApp();
  await app.rider.press('ride_confirmed_safety');
  await app.rider.press('safety_sos_button');
  await app.pass(2000);
});
afterEach(() => endRun(app));

/**
 * Imported at the time of the call, so that after a restart it reads the store of the new run.
 */
const sos = async () => (await import('@/app/store/store')).store.getState().sos;

/** How many SOS the backend has by then, and how often somebody was dialled. */
async function raised() {
  // Each call moves the clock on by 30 seconds, enough for a resumed countdown to run out even if
  // it first waits 15 seconds for its screen. The counts are totals since the test began.
  await app.pass(30_000);
  return ['alarms', 'dialled'].map(list => (app.turn(list) as unknown[]).length);
}

/** The app is cut off in the countdown, without a moment to do anything, and starts again later. */
async function startAgain(laterMs: number, saved: object = {}, meanwhile = () => {}) {
  expect(await sos()).toMatchObject({ sosStage: 'Activating', rideId: expect.any(String) });
  const { keyValueStore: device } = app;
  const copy = JSON.parse(device.getString(SAVED) ?? '');
  // `JSON.stringify` drops undefined values, so passing `countdownBeganAt: undefined` removes the
  // field from the saved state.
  device.set(SAVED, JSON.stringify({ ...copy, state: { ...copy.state, ...saved } }));
  // Moves just the date: no timer fires for the time skipped, unlike with `pass`.
  jest.setSystemTime(Date.now() + laterMs);
  meanwhile();
  // Both functions are emptied, so calling them can't give the old run a chance to act before the
  // new one starts.
  app = await nextRun({ ...app, putAway() {}, cleanupAsync: async () => {} });
  await app.pass(2000);
}

// One minute is below the limit of five. A start time that lies in the future or is missing is
// taken as now, so the countdown's age is 0 in the other two cases.
test.each([
  ['a minute later', MINUTE, {}],
  ['after the phone’s clock was put back', -60 * MINUTE, {}],
  [
    'days later, if an earlier release has saved it without its time',
    2 * DAY,
    { countdownBeganAt: undefined },
  ],
])('a countdown that was cut off goes on in a start %s', async (_, laterMs, saved) => {
  await startAgain(laterMs, saved);
  expect(await raised()).toEqual([1, 1]);
});

const asks = { sosStage: 'Activated', isCallDue: true, unsent: { isInDoubt: true } };

test('days later the rider is asked whether they still need help, and can raise a new SOS', async () => {
  await startAgain(2 * DAY);
  expect(await raised()).toEqual([0, 0]);
  expect(await sos()).toMatchObject(asks);
  const { activateSos } = await import('./countdown');
  await app.act(async () => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  expect(await raised()).toEqual([1, 1]);
});

test('days later it would be an SOS on the ride that the rider has by then', async () => {
  const { startMockRide } = await import('@/devtools/mock-backend/ride/ride-stories');
  const { mockBookings } = await import('@/devtools/mock-backend/ride/mock-bookings');
  // Noted before the restart, because the SOS in the store may be on another ride afterwards.
  const { rideId, bookingId } = await sos();
  await startAgain(2 * DAY, {}, () => {
    startMockRide('RIDE_IN_PROGRESS');
    mockBookings.setPhase(bookingId, 'DONE');
  });
  await app.pass(20_000);
  await app.rider.press('sos-go-on');
  expect(await raised()).toEqual([1, 0]);
  expect(app.turn('alarms')).toMatchObject([{ rideId: expect.not.stringMatching(`${rideId}`) }]);
});

describe('a browser’s page that sleeps in the countdown', () => {
  // The timers of the countdown survive here, and its next tick compares the dates. Two days with
  // `outlivesApp` false count as sleep.
  const sleep = async (ms: number, outlivesApp = false) => {
    const { locationService } = await import('@/platform/location/location-service');
    jest.replaceProperty(locationService, 'outlivesApp', outlivesApp);
    jest.setSystemTime(Date.now() + ms);
  };
  afterEach(() => jest.restoreAllMocks());

  test('asks days later whether help is still needed, and sends it at one press', async () => {
    await sleep(2 * DAY);
    expect(await raised()).toEqual([0, 0]);
    expect(await sos()).toMatchObject(asks);
    await app.rider.press('sos-go-on');
    expect(await raised()).toEqual([1, 0]);
    await app.rider.press('sos-due-call');
    expect(await raised()).toEqual([1, 1]);
  });

  test('shows the question wherever the rider is, and stands in the way of no new SOS', async () => {
    const { navigate } = await import('@/app/routes/navigate');
    // Leaves the SOS screen first, so the question can show only if waking up opens that screen
    // again.
    await app.act(async () => navigate('profileTab_homeScreen'));
    await sleep(2 * DAY);
    expect(await raised()).toEqual([0, 0]);
    expect(await app.rider.sees('sos-go-on')).toBe(true);
    const { shakePhone } = await import('@/devtools/mock-backend/safety/mock-phone');
    await app.settled(shakePhone());
    expect(await raised()).toEqual([1, 1]);
  });

  test('tells the safety team of a call to the police that is placed before the question is answered', async () => {
    await sleep(2 * DAY);
    expect(await raised()).toEqual([0, 0]);
    await app.rider.press('sos-due-call');
    expect(await raised()).toEqual([1, 1]);
    await app.rider.press('sos-go-on');
    expect(await raised()).toEqual([2, 1]);
  });

  // Four minutes stay under the limit of five; in the second case `outlivesApp` is true, so even a
  // leap of two days isn't taken for sleep.
  test.each([
    ['for minutes', 4 * MINUTE, false],
    ['never, as on a phone whose date is put right', 2 * DAY, true],
  ])('counts on if it slept %s', async (_, ms, outlivesApp) => {
    await sleep(ms, outlivesApp);
    expect(await raised()).toEqual([1, 1]);
  });

  test('dials no police by itself, and says so', async () => {
    await app.rider.press('safety_cancel_sos');
    await app.rider.press('safety-tool-CallPolice');
    await sleep(2 * DAY);
    expect(await raised()).toEqual([0, 0]);
    await app.rider.press(/^Call police$/);
    expect(await raised()).toEqual([1, 1]);
  });
});

// Three minutes twice make six, past the limit of five, though neither stop alone is. A restart
// keeps the saved time of the press.
test('it is as old as the rider’s press, however often it was cut off since', async () => {
  await startAgain(3 * MINUTE);
  await startAgain(3 * MINUTE);
  expect(await raised()).toEqual([0, 0]);
});

// The second press sets the time anew, so the last start finds a countdown about one minute old
// instead of five and a half.
test('who presses SOS again while it goes on means it still', async () => {
  await startAgain(4.5 * MINUTE);
  const { activateSos } = await import('./countdown');
  await app.act(async () => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  await startAgain(MINUTE);
  expect(await raised()).toEqual([1, 1]);
});

test('when it is over, the SOS that another tab of the browser has left unsent still waits for the rider’s word', async () => {
  // `Date.now()` is evaluated before the date moves, so the other tab's attempt is two days old by
  // the new start.
  await startAgain(2 * DAY, { unsent: { triggerApiList: ['KAPTURE'], triedAt: Date.now() } });
  expect(await raised()).toEqual([0, 0]);
  expect(await sos()).toMatchObject({ sosStage: 'Activated', unsent: { isInDoubt: true } });
});
