/*
 * Checks when a start is reported and what the report says, then how flows are timed. The journey
 * tests use fake time and a mocked native module, feed notes to a fresh journey, and read the
 * `VR_APP_BOOT` payloads collected through the app monitor. They cover the normal report, the wait
 * for an open flow status check, the limit of eight seconds, and starts in the background. Times
 * are given as offsets from `onCreate`.
 */
import { nativeHost } from '@/platform/host/native-host';
import { markFirstContentFrame } from '../../../launch/first-frame';
import { jsEvalStartWallMs } from '../../../launch/script-start';
import { appMonitor } from '../../../log/app-monitor';
import '../../../session/session-slice';
import { events } from './boot-events';
import { createBootJourney } from './boot-journey';
import { BootOutcome } from './boot-marks';

const onCreate = 1_000_000;
/**
 * The fraction shows the rounding: 300.4 is expected as 300 in the reports.
 */
const timings = { startedInForeground: true, onCreateWallMs: onCreate, processStartToOnCreateMs: 300.4 };
const reports: Record<string, unknown>[] = [];
// Subscribed once for all tests, and other events are left out, so the journey tests can compare
// the whole list.
appMonitor.subscribe(({ text, payload }) => {
  if (text === 'VR_APP_BOOT') reports.push(payload);
});

beforeEach(() => {
  // Emptied in place, because the subscriber above keeps pushing to this same array.
  reports.length = 0;
  jest.useFakeTimers({ now: onCreate });
  nativeHost.MainAppUtils = {
    updateSharedPreferences() {},
    getBootTimings: async () => timings,
  };
  // Each test begins with the first content frame marked and the clock 2000 ms past `onCreate`.
  markFirstContentFrame();
  jest.advanceTimersByTime(2000);
});
afterEach(() => jest.useRealTimers());

const idle = { currentStatus: { status: 'IDLE' } } as const;

test('a start is reported once, when the splash has gone', async () => {
  const boot = createBootJourney();
  // The script starts at 400 and the first screen comes at 1000, which leaves 600 between them.
  // Adding the 300 from process start to `onCreate` gives 1300.
  boot.noteJsStart(onCreate + 400);
  await boot.trackPrefetch(Promise.resolve('{}'));
  boot.noteFlowStatusFromCache(idle);
  boot.noteFirstScreen('home', onCreate + 1000);
  boot.noteSplashHidden(onCreate + 3000);
  // A second hide must change nothing: the report keeps 3000 and there is still only one.
  boot.noteSplashHidden(onCreate + 9000);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(reports).toEqual([
    expect.objectContaining({
      landing_screen: 'home',
      process_to_first_screen_ms: 1300,
      on_create_to_js_ms: 400,
      js_to_first_screen_ms: 600,
      on_create_to_splash_hidden_ms: 3000,
      splash_hidden: true,
      flow_status_source: 'native_prefetch',
      flow_status_prefetch_result: 'hit',
      flow_status_calls: 1,
      flow_status_wait_ms: 0,
      flow_status_result: 'IDLE',
      boot_outcome: 'landed',
    }),
  ]);
});

test('a start waits for what the rider is in the middle of, though the splash has gone', async () => {
  const boot = createBootJourney();
  boot.noteFirstScreen('home', onCreate + 500);
  boot.noteSplashHidden(onCreate + 600);
  boot.noteFlowStatusCheck(false, onCreate + 700);
  // Five seconds stay below the limit of eight, so the open check alone is what holds the report
  // back.
  await jest.advanceTimersByTimeAsync(5000);
  expect(reports).toEqual([]);
  boot.noteBootFallback(BootOutcome.ErrorFallback);
  // Asked at 700 and answered at 5700, which makes the expected wait of 5000.
  boot.noteFlowStatusResolved('error', onCreate + 5700);
  await jest.advanceTimersByTimeAsync(0);
  expect(reports).toEqual([
    expect.objectContaining({
      on_create_to_splash_hidden_ms: 600,
      flow_status_result: 'error',
      flow_status_wait_ms: 5000,
      boot_outcome: 'error_fallback',
    }),
  ]);
});

test.each([
  [
    'the splash never goes',
    () => {},
    { splash_hidden: false, boot_outcome: 'splash_timeout', flow_status_calls: 0 },
  ],
  [
    'the network is gone',
    (boot: Boot) => boot.noteBootFallback(BootOutcome.OfflineFallback),
    { boot_outcome: 'offline_fallback', flow_status_source: 'offline_fallback' },
  ],
  [
    'the backend doesn’t answer',
    (boot: Boot) => {
      // The fetch counts as one call but gets no answer, so the start is expected to end as an
      // offline fallback although the splash has gone.
      boot.noteFallbackFetch();
      boot.noteSplashHidden(onCreate + 700_500);
    },
    { boot_outcome: 'offline_fallback', splash_hidden: true, flow_status_calls: 1 },
  ],
  [
    'the phone is slow, and nobody has used the answer yet',
    (boot: Boot) => {
      boot.noteFallbackFetch();
      // The answer has arrived but no check has taken it up. The start still counts as landed,
      // with the status read from that answer.
      boot.noteLaunchAnswer(idle);
      boot.noteSplashHidden(onCreate + 700_500);
    },
    { boot_outcome: 'landed', flow_status_source: 'js_fallback', flow_status_result: 'IDLE' },
  ],
  [
    'the backend refuses to tell the flow status',
    (boot: Boot) => {
      boot.noteFlowStatusCheck(false, onCreate + 10);
      boot.noteFlowStatusResolved('error', onCreate + 30);
      // Two fallbacks are noted and the first is expected to stay. The wait is 30 less 10, so 20.
      boot.noteBootFallback(BootOutcome.ErrorFallback);
      boot.noteBootFallback(BootOutcome.OfflineFallback);
    },
    { boot_outcome: 'error_fallback', flow_status_source: 'rtk', flow_status_wait_ms: 20 },
  ],
])('after eight seconds it is reported anyway: %s', async (_, happen, expected) => {
  const boot = createBootJourney();
  happen(boot);
  // A first screen 700 seconds after `onCreate` is expected to leave no
  // `on_create_to_first_screen_ms` in the report.
  boot.noteFirstScreen('home', onCreate + 700_000);
  // One millisecond short of the limit there must be no report; the next millisecond brings it.
  await jest.advanceTimersByTimeAsync(7999);
  expect(reports).toEqual([]);
  await jest.advanceTimersByTimeAsync(1);
  expect(reports).toEqual([expect.objectContaining({ ...expected, process_to_on_create_ms: 300 })]);
  expect(reports[0]).not.toHaveProperty('on_create_to_first_screen_ms');
});
type Boot = ReturnType<typeof createBootJourney>;

test('a start in the background is not reported, and a failed prefetch stays a failure', async () => {
  const boot = createBootJourney();
  // Tracking must hand the rejection on, so that whoever awaits the prefetch still sees it fail.
  await expect(boot.trackPrefetch(Promise.reject(new Error('gone')))).rejects.toThrow('gone');
  // The mock returns this same object, so the change is seen once the journey asks for the
  // timings.
  timings.startedInForeground = false;
  boot.noteFlowStatusFromCache(idle);
  boot.noteFirstScreen('home', onCreate);
  boot.noteSplashHidden(onCreate);
  // Moves no time, but lets pending promises settle, so a report that was on its way would have
  // shown up.
  await jest.advanceTimersByTimeAsync(0);
  expect(reports).toEqual([]);
});

test('a flow is timed from its own start; only the one that says so counts from the app’s', () => {
  const ended: [string, unknown][] = [];
  const stop = appMonitor.subscribe(({ text, payload }) => ended.push([text, payload.duration_ms]));
  const toTicket = 'VR_BUS_OTP_PAYMENT_MANAGEMENT_TO_TICKET_SCREEN_TIME';
  // This flow was never started, so ending it must log nothing.
  events.end('VR_BUS_OTP_SCREEN_TIME', onCreate);
  events.start(toTicket, 100);
  events.end(toTicket, 350);
  // The first `end` used up the start, so only 350 less 100 is logged.
  events.end(toTicket, 900);
  events.end('VR_BUS_OTP_FLOW_TIME_FROM_APP_START_TO_PAYMENT_SUCCESS', jsEvalStartWallMs + 60);
  stop();
  expect(ended).toEqual([
    [toTicket, 250],
    ['VR_BUS_OTP_FLOW_TIME_FROM_APP_START_TO_PAYMENT_SUCCESS', 60],
  ]);
});
