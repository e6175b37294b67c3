/*
 * Runs the whole app inside Jest, from first start through sign-in to a ride, once as a build
 * without vendors and once with all of them. buildWith empties the module registry and puts fakes
 * in place of the vendors' packages, and only then does signInAndRide import the app, so that the
 * app binds to those fakes. The journey goes through the rendered screens, and afterwards the
 * tests read what the fakes and the mock backend have recorded.
 */
import type { VendorName } from '@/platform/vendors/vendors';
import { rideWay } from '@/testing/ways/ride-way';
import { take } from '@/testing/ways/way';
import { allVendors, buildWith } from './fake-vendors';

/** The first run in a checkout also compiles the app. */
const TIME_LIMIT_MS = 240_000;

type Build = ReturnType<typeof buildWith>;

/** The phone stands in Bangalore, and the app may know. */
function locatePhone() {
  // One answer serves both the look-up and the request, so the journey has no permission prompt to
  // get past.
  const allowed = async () => ({ granted: true, status: 'granted', android: { accuracy: 'fine' } });
  const fix = async () => ({
    coords: { latitude: 12.9716, longitude: 77.6197, accuracy: 10, speed: 0 },
    timestamp: Date.now(),
  });
  // Unlike jest.mock, doMock isn't hoisted, so its factory can use the functions above, but it
  // only counts for imports that come later. The real module is spread first, so that the fakes
  // below override it.
  jest.doMock('expo-location', () => ({
    ...jest.requireActual('expo-location'),
    getForegroundPermissionsAsync: allowed,
    requestForegroundPermissionsAsync: allowed,
    hasServicesEnabledAsync: async () => true,
    getCurrentPositionAsync: fix,
    getLastKnownPositionAsync: fix,
    // The listener is never called: positions come only from the two calls above.
    watchPositionAsync: async () => ({ remove() {} }),
  }));
}

/** Starts the whole app on a new phone, signs in with a code that comes by SMS, and rides. */
async function signInAndRide(vendors: readonly VendorName[], prepare?: (build: Build) => void) {
  jest.useRealTimers();
  // This has to come before the imports below. A module loaded earlier would keep the packages it
  // was first given.
  const build = buildWith(vendors);
  // The fakes are changed before the app loads, so one that is made to throw does so from the
  // app's first call.
  prepare?.(build);
  locatePhone();
  // Else the testing library adds its hooks when it loads, which Jest refuses inside a test.
  process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';
  // Static imports would be hoisted above the mocks, so everything that must see them is imported
  // here.
  const { act, cleanup } = await import('@testing-library/react-native/pure');
  const { backend } = await import('@/testing/backend');
  const { phonePushes } = await import('@/testing/fake-notifications');
  const { freshApp } = await import('@/testing/fresh-app');
  const { renderApp } = await import('@/testing/render');
  const { rider } = await import('@/testing/rider');
  const { eventually, pass } = await import('@/testing/time');
  const { appMonitor } = await import('@/app/log/app-monitor');
  const { logInterfaces } = await import('@/app/analytics/sinks');
  const { setRemoteValue } = await import('@/config/remote/set-remote-value');
  const sms = jest.mocked(await import('react-native-otp-verify'));
  const shortcuts = jest.mocked(await import('expo-quick-actions'));

  freshApp();
  setRemoteValue('app_monitor_config', JSON.stringify({ availableInterfaces: logInterfaces }));
  sms.getHash.mockResolvedValue(['app-hash']);
  try {
    await renderApp();
    await pass(3000);
    // The token arrives before sign-in, since the verify request is expected to carry it as
    // deviceToken.
    act(() => phonePushes.renewToken('push-token'));
    for (let slide = 0; slide < 3; slide++) {
      await rider.press('onboarding_get_started_transit');
      await pass(1000);
    }
    await rider.type('mobile-number', '9845012345');
    await rider.press('send-code');
    // Without this wait the listener might not be there yet, and the optional call below would
    // then quietly do nothing.
    await eventually(() => expect(sms.getOtp).toHaveBeenCalled());
    // Nobody types the code: the app has to pick 1234 out of this text, and it is checked as the
    // otp further down.
    await act(async () => sms.addListener.mock.lastCall?.[0]('<#> 1234 is your code. app-hash'));
    await rider.type('full-name', 'Asha Rao');
    await rider.press('save-profile');
    await pass(5000);
    for (const step of rideWay.steps) await take(step, rider);
  } finally {
    // Automatic cleanup is off, so the app is unmounted here even when a step fails. Else it would
    // run on into the next test.
    cleanup();
  }

  const [asked] = backend.sent('POST /auth');
  expect(asked?.headers.get('x-sender-hash')).toBe('app-hash');
  // An array in toMatchObject must match in length too, so a second verify request would fail
  // here.
  expect(backend.bodies('POST /auth/:id/verify')).toMatchObject([{ otp: '1234', deviceToken: 'push-token' }]);
  expect(backend.bodies('POST /profile')).toContainEqual(
    expect.objectContaining({ androidId: 'android-id' }),
  );
  expect(shortcuts.setItems.mock.lastCall?.[0]?.[0]).toMatchObject({ id: 'bookRide', title: 'Book a ride' });
  return { ...build, backend, log: appMonitor.history().map(({ text }) => text) };
}

test(
  'without any vendor a rider signs in and rides, and no vendor’s package is loaded',
  async () => {
    const { loaded } = await signInAndRide([]);
    // A name is added when its package is first required, however late in the ride, so the empty
    // list covers the whole journey.
    expect(loaded).toEqual([]);
  },
  TIME_LIMIT_MS,
);

test(
  'with all vendors each gets the ride’s events, though the first throws at every one',
  async () => {
    jest.spyOn(console, 'error').mockImplementation();
    const { packages, backend } = await signInAndRide(allVendors, build =>
      build.packages['clevertap-react-native'].recordEvent.mockImplementation(() => {
        throw new Error('CleverTap is down');
      }),
    );
    const cleverTap = packages['clevertap-react-native'];
    const firebase = packages['@react-native-firebase/analytics'];
    const crashes = packages['@react-native-firebase/crashlytics'];
    const moEngage = packages['react-native-moengage'].default;
    // Collects one argument from every call. Firebase's functions take their instance first, so in
    // logEvent(analytics, name) the name is at 1.
    const given = (call: jest.Mock, at = 0) => call.mock.calls.map(values => values[at]);

    const events = {
      cleverTap: given(cleverTap.recordEvent),
      firebase: given(firebase.logEvent, 1),
      meta: given(packages['react-native-fbsdk-next'].AppEventsLogger.logEvent),
      clarity: given(packages['@microsoft/react-native-clarity'].sendCustomEvent),
      moEngage: given(moEngage.trackEvent),
    };
    const ofTheRide = expect.arrayContaining(['VR_RIDER_REQUEST_QUOTE']);
    // Expects the same under each key, so a failure shows all sinks at once. CleverTap's calls
    // count too, since a mock records a call even when it throws.
    expect(events).toEqual(Object.fromEntries(Object.keys(events).map(sink => [sink, ofTheRide])));

    const [riderId] = given(firebase.setUserId, 1);
    // Guards the comparisons below, which mean little if no id was given.
    expect(riderId).toEqual(expect.any(String));
    expect(cleverTap.onUserLogin).toHaveBeenCalledWith(expect.objectContaining({ Identity: riderId }));
    expect(cleverTap.setFCMPushToken).toHaveBeenCalledWith('push-token');
    expect(moEngage.initialize).toHaveBeenCalledWith('MOENGAGEAPP');
    expect(moEngage.identifyUser).toHaveBeenCalledWith(riderId);
    expect(moEngage.passFcmPushToken).toHaveBeenCalledWith('push-token');
    expect(backend.bodies('POST /profile')).toContainEqual(
      expect.objectContaining({ firebaseAppInstanceId: 'firebase-instance' }),
    );

    // The value is the updateId of the faked expo-updates.
    expect(given(crashes.setAttributes, 1)).toContainEqual({ react_version: 'update-1' });
    expect(given(crashes.setUserId, 1)).toContain(riderId);
    const reports = given(crashes.recordError, 1).map(String);
    // recordEvent throws at every event, yet the failure may be reported only once.
    expect(reports.filter(text => text.includes('CleverTap is down'))).toHaveLength(1);
    const lines = given(crashes.log, 1).join('\n');
    // Shows that the log was really written. With an empty one, the checks for secrets below would
    // pass without proving anything.
    expect(lines).toContain('VR_RIDER_REQUEST_QUOTE');
    const token = backend.sent('GET /profile')[0]?.headers.get('token');
    for (const secret of ['9845012345', 'push-token', 'Whitefield', token])
      expect(lines).not.toContain(secret);
  },
  TIME_LIMIT_MS,
);
