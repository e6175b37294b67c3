/*
 * Ends the app in the middle of something, starts it again, and checks what the next start makes
 * of what was left behind. `app` holds the current run: `nextRun` gives a new one, which has to be
 * assigned at once, since the helpers read `app` whenever they are called. Modules of the app are
 * imported inside the tests, after their run has begun.
 */
import { type AppRun, endRun, freshRun, nextRun } from '@/testing/evenings/app-run';
import { depositWay } from '@/testing/ways/deposit-way';
import { take } from '@/testing/ways/way';

// The system ends the app in the background whenever the phone needs the memory. Here the
// whole app starts anew each time.

jest.mock('expo-file-system', () => require('@/testing/fake-files').expoFiles);
jest.mock('expo-video', () => ({
  VideoView: 'VideoView',
  // `addListener` has to return something with `remove`, or the cleanup of a listener would throw.
  useVideoPlayer: () => ({ play() {}, pause() {}, addListener: () => ({ remove() {} }) }),
}));
jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));

let app: AppRun;
beforeEach(async () => {
  app = await freshRun();
});
// Reads `app` only when the test is over, so it ends the latest run and not the one that
// `beforeEach` made.
afterEach(() => endRun(app));

/**
 * Throws with the words on the screen, since a bare `false` wouldn't tell where the app got stuck.
 */
const sees = async (sign: string | RegExp, withinMs = 20_000) => {
  if (!(await app.rider.sees(sign, withinMs))) throw new Error(`No ${sign} in: ${app.wordsOnScreen()}`);
};
/**
 * The same button leads on from each of the three slides.
 */
const passCarousel = async () => {
  for (let slide = 0; slide < 3; slide++) await app.rider.press('onboarding_get_started_transit');
};
const askForCode = async () => {
  await passCarousel();
  await app.rider.type('mobile-number', '9845012345');
  await app.rider.press('send-code');
  await sees('otp-input');
};
const openStory = (id: string) => app.settled(Promise.resolve(app.turn('openStory', id)));
const routeName = () => app.navigationRef.getCurrentRoute()?.name;

test('who reads the code’s message while the app is closed enters the code in the next start', async () => {
  await app.renderApp();
  await askForCode();
  app = await nextRun(app);
  await sees(/\+91 98450 12345/);
  await app.rider.type('otp-input', '1234');
  await sees('full-name');
});

test('once the code is too old, its number is forgotten: somebody else may have the phone', async () => {
  await app.renderApp();
  await askForCode();
  app.putAway();
  // The restart in the test above comes at once and finds the number kept; after eleven minutes it
  // has to be gone.
  await app.pass(11 * 60_000);
  app = await nextRun(app);
  await passCarousel();
  // Pressed with the field untouched: a number that was still filled in would lead to the code.
  await app.rider.press('send-code');
  expect(await app.rider.sees('otp-input', 5000)).toBe(false);
  // Differs from the first number in its last digit, so the text below can't come from the old
  // one.
  await app.rider.type('mobile-number', '9845012346');
  await app.rider.press('send-code');
  await sees(/\+91 98450 12346/);
});

test('a deposit that is paid while the app is closed leads to its ticket, also when the next start has no connection', async () => {
  await openStory(depositWay.story);
  await app.renderApp();
  // All steps but the last, since this payment is left pending instead.
  for (const step of depositWay.steps.slice(0, -1)) await take(step, app.rider);
  await app.rider.press('stand-in-pending');
  await sees('deposit-processing');
  const { settleMockOrder } = await import('@/devtools/mock-backend/payments/mock-orders');
  settleMockOrder('ORD-48201', 'paid');
  // Broken before the restart, so the new start can't learn of the payment until the line is back.
  app.turn('setSwitch', 'network', 'broken');
  app = await nextRun(app);
  await app.pass(6000);
  await app.act(async () => void app.turn('setSwitch', 'network', 'okay'));
  await app.eventually(() => expect(routeName()).toBe('scheduleRideSummary'));
});

test('a rider whose ride left its route while the app was closed is asked whether they feel safe, until they answer', async () => {
  await openStory('riding');
  // The phone runs the app's code for the message, and shows nothing.
  await import('@/shell/start/App');
  const { phonePushes } = await import('@/testing/fake-notifications');
  phonePushes.receive({ notification_type: 'SAFETY_ALERT_DEVIATION' });
  // Two starts, since a question that was shown but not answered has to come back.
  for (const start of ['first', 'second']) {
    app = await nextRun(app);
    if (!(await app.rider.sees('safety-alert', 20_000))) throw new Error(`Not asked in the ${start} start`);
  }
  await app.rider.press('safety_modal_primary_action');
  app = await nextRun(app);
  await app.pass(10_000);
  expect(await app.rider.sees('safety-alert')).toBe(false);
});

test('a round trip that is being put together is still one in the next start, with its way back', async () => {
  await openStory('home');
  await app.renderApp();
  await app.pass(3000);
  await app.rider.press('home_where_are_you_going');
  await app.rider.type('stop-input-0', 'Mysore Pal');
  await app.rider.press(/^Mysore Palace$/);
  await app.rider.press('search_intercity_round_trip');
  await app.rider.press('intercity-view-fares');
  await app.rider.press('search_intercity_date_picker_done');
  app.putAway();
  await app.pass(2 * 60_000);
  app = await nextRun(app);
  // Neither the stops nor the dates are entered again, so both have to come from the last start.
  await app.rider.press('intercity-view-fares');
  await sees(/^Round trip, back by /);
});

test.each([
  ['during an SOS', true],
  ['without one', false],
])(
  'an app that crashes in the countdown to the police, %s, dials nobody in its next start, but offers that call',
  async (_, isInSos) => {
    await openStory('safety');
    await app.renderApp();
    if (isInSos) {
      await app.rider.press('safety_sos_button');
      await sees('sos-active');
    }
    await app.rider.press('safety-tool-CallPolice');
    await sees('dialling-police');
    // Compared at the end, so that only calls dialled after the crash make the test fail.
    const dialled = app.turn('dialled');
    // On a slow phone, the safety tools are there before what listens for an SOS.
    jest.doMock('@/ride/safety/SafetyListener', () => ({ SafetyListener: () => null }));
    // A crash neither puts the app away nor unmounts it, so both steps are replaced by ones that
    // do nothing. What the app would save only on its way out is therefore not saved.
    app = await nextRun({ ...app, putAway() {}, cleanupAsync: async () => {} });
    await app.rider.press('tab-SafetyTab');
    await app.pass(7000);
    // The listener is mocked away in this start, so the test resumes the SOS itself, after the
    // safety tools are on screen.
    const { resumeSos } = await import('@/safety/sos/countdown');
    await app.act(async () => resumeSos());
    await app.pass(7000);
    await sees(isInSos ? 'sos-due-call' : /^The police haven’t been called/);
    expect(app.turn('dialled')).toEqual(dialled);
    // Otherwise the next row would start without the listener from the beginning.
    jest.dontMock('@/ride/safety/SafetyListener');
  },
);
