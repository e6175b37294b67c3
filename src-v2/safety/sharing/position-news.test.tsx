/*
 * Tests what the rider reads about a shared position while the line fails and recovers. Each test
 * renders the tools or the live location screen in the app, switches the mock backend between
 * answering and failing, and moves the clock. The texts depend on how long ago a position was last
 * answered, so the waits are chosen around the limits in position-news.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { screen } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { noteAnswer } from '@/app/http/connection/line';
import { hideSplash } from '@/app/launch/splash';
import { AtHand } from '@/design/at-hand/AtHand';
import { locationAccess } from '@/platform/location/location-access';
import { SafetyListener } from '@/ride/safety/SafetyListener';
import { backend, noNetwork } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { SafetyTools } from '../tools/SafetyTools';
import { startLocationSharing } from './start-sharing';
import { LiveLocationScreen } from './views/LiveLocationSharingPanel';

const MINUTE_MS = 60_000;
const Stack = createNativeStackNavigator();
const open = (view: () => React.ReactElement) =>
  renderInApp(
    <>
      <SafetyListener />
      <AtHand>
        <Stack.Navigator>
          <Stack.Screen name="homeTab_homeScreen">{view}</Stack.Screen>
        </Stack.Navigator>
      </AtHand>
    </>,
  );

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  fakeLocationService();
  await startStory('safety');
  hideSplash();
});

// The phone believes all along that it is connected.
test('an SOS whose positions don’t get through says so, and offers the call first', async () => {
  open(() => <SafetyTools />);
  await rider.press('safety_sos_button');
  expect(await rider.sees('sos-active', 8000)).toBe(true);
  // Well past the 45 seconds in which sharing that has just begun counts as followed, so the text
  // now rests on positions that were answered.
  await pass(2 * MINUTE_MS);
  expect([await rider.sees(/^Sharing your live location/), await rider.sees('sos-due-call')]).toEqual([
    true,
    false,
  ]);

  backend.answer('*', noNetwork);
  // The waits add up while the ages count from the last answered position: 1, then 1 + 14 = 15,
  // then 15 + 585 = 600 minutes, which is 10 hours.
  for (const [ms, age] of [
    [MINUTE_MS, '1 min'],
    [14 * MINUTE_MS, '15 min'],
    [585 * MINUTE_MS, '10 hr'],
  ] as const) {
    await pass(ms);
    expect(await rider.sees(/Sharing your live location/)).toBe(false);
    expect(await rider.sees(new RegExp(`^Last position sent ${age}.* ago. No connection: call 112$`))).toBe(
      true,
    );
    expect(await rider.sees('sos-due-call')).toBe(true);
    // While the due call is offered, the ordinary police tool is gone, so the call isn't on the
    // screen twice.
    expect(await rider.sees('safety-tool-CallPolice')).toBe(false);
  }
  await rider.press('sos-due-call');
  expect(await rider.sees('dialling-police', 1000)).toBe(true);
  await rider.press('safety_call_police_cancel');

  backend.answer('*');
  expect(await rider.sees(/^Sharing your live location/, MINUTE_MS)).toBe(true);
  expect(await rider.sees('sos-due-call')).toBe(false);
});

test('a running SOS that is opened on a good line doesn’t speak of a bad one while the first answers are on their way', async () => {
  open(() => <SafetyTools />);
  await rider.press('safety_sos_button');
  expect(await rider.sees('sos-active', 8000)).toBe(true);
  await pass(MINUTE_MS);
  // Takes the screen away but leaves the app's state, so the SOS runs on. The five minutes without
  // a network then make its last news older than the 45 seconds it holds.
  await cleanupAsync();
  backend.answer('*', noNetwork);
  await pass(5 * MINUTE_MS);
  backend.answer('*');
  // Five seconds is within the ten that useIsAnswerDue allows after the screen becomes visible, so
  // the silence alone must not bring up the call yet.
  backend.delay('*', 5000);
  noteAnswer('GET /profile');
  open(() => <SafetyTools />);
  for (let second = 0; second < 10; second++) {
    await pass(1000);
    expect(await rider.sees('sos-active')).toBe(true);
    expect(await rider.sees('sos-due-call')).toBe(false);
  }
});

test.each([
  ['after a minute', MINUTE_MS],
  ['before it has sent any position', 0],
])(
  'an SOS that loses the line %s doesn’t say that it shares the position when it is renewed',
  async (_, ms) => {
    // Only the tracking call fails here. The SOS itself is still created and becomes active, but
    // no position has ever been answered for it.
    if (ms === 0) backend.answer('POST /sos/:id/tracking', noNetwork);
    open(() => <SafetyTools />);
    await rider.press('safety_sos_button');
    expect(await rider.sees('sos-active', 8000)).toBe(true);
    await pass(ms);
    backend.answer('*', noNetwork);
    await pass(53 * MINUTE_MS);
    // Nine looks, 20 seconds apart, cover the three minutes after the wait. The step is shorter
    // than the 45 seconds for which newly begun sharing counts as followed, so a renewal wrongly
    // taken for a new start would be caught by at least one look.
    for (let look = 0; look < 9; look++) {
      await pass(20_000);
      expect(await rider.sees(/^Sharing your live location/)).toBe(false);
    }
  },
);

test('a shared location says when the last position was sent, and calls nobody', async () => {
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  await settled(startLocationSharing({ mode: 'link', duration: 7200 }));
  open(() => <LiveLocationScreen />);
  await pass(MINUTE_MS);
  expect(await rider.sees(/^Sharing your live location/)).toBe(true);
  backend.answer('*', noNetwork);
  await pass(4 * MINUTE_MS);
  // Queried directly, without waiting: after four minutes the old text must already be gone. The
  // pattern for the new one ends at "ago", so it also fails if advice to call is added, as it is
  // for an SOS.
  expect(screen.queryAllByText(/^Sharing your live location/)).toEqual([]);
  expect(screen.getByText(/^Last position sent 4 min.* ago$/)).toBeTruthy();
  backend.answer('*');
  // Allows up to a minute, because the text returns only when a new position has been answered,
  // not as soon as the line is back.
  expect(await rider.sees(/^Sharing your live location/, MINUTE_MS)).toBe(true);
});
