/*
 * Checks that an SOS is complete whatever safety tools the rider used before it. The table of
 * cases is built when the file loads, from place, SOS flow, story and order of tools, leaving out
 * orders that the screen wouldn't offer. Each case uses its tools, may open the screen anew,
 * raises the SOS in one of three ways and then compares the app's requests and store with the mock
 * backend's alarms. It ends by marking the rider safe, after which no alarm may be left active.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { cleanup, cleanupAsync } from '@testing-library/react-native/pure';
import type { GestureResponderEvent } from 'react-native';
import * as uploads from '@/app/files/upload-file';
import { changeRider } from '@/app/rider/change-rider';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { shakePhone } from '@/devtools/mock-backend/safety/mock-phone';
import { safetyFlow } from '@/devtools/mock-backend/safety/sos-routes';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { AudioModule } from '@/platform/audio/audio-module';
import { fileStore } from '@/platform/files/file-store';
import { holdGesture } from '@/platform/hold-gesture/hold-gesture';
import { locationAccess } from '@/platform/location/location-access';
import { SafetyTools } from '@/safety/tools/SafetyTools';
import { backend } from '@/testing/backend';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { SafetyListener } from './SafetyListener';

/** What the rider presses for each tool. */
const tools = {
  police: ['safety-tool-CallPolice', 'safety_call_police_now'],
  team: ['safety-tool-CallSafetyTeam'],
  recording: ['safety-tool-RecordAudio', 'safety-recording-stop', 'safety-recording-send'],
  sharing: ['safety_share_live_location', 'share-live-location-confirm-button', 'share-location-link'],
};
type Tool = keyof typeof tools;
/**
 * Follows the order of the keys above. A tool added there joins the single, paired, full and
 * reversed orders by itself.
 */
const names = Object.keys(tools) as Tool[];

const fingers = [20, 60].map(pageX => ({ pageX, pageY: 120 }));
const ways = {
  button: () => rider.press('safety_sos_button'),
  shake: () => settled(shakePhone()),
  // Only the start of the touch is sent. The fingers are never lifted, so the hold runs on while
  // the test lets time pass.
  gesture: async () =>
    holdGesture.rootProps.onTouchStart?.({ nativeEvent: { touches: fingers } } as GestureResponderEvent),
};

type Way = keyof typeof ways;
const allWays = Object.keys(ways) as Way[];

interface Case {
  isInRide: boolean;
  flow: 'DEFAULT' | 'POLICE';
  story: string;
}

/** An SOS to the police replaces the button that calls them. Recording then needs a report to the team. */
function isOffered({ isInRide, flow, story }: Case, tool: Tool, before: Tool[]) {
  // The flow alone doesn't decide it: outside a ride, POLICE still leaves the police button in
  // place and the SOS is expected to go to KAPTURE.
  const goesToPolice = isInRide && flow === 'POLICE';
  if (tool === 'police') return !goesToPolice;
  if (tool === 'recording') return goesToPolice ? before.includes('team') : story === 'safety';
  return true;
}

/**
 * With four tools these are 4 single ones, 12 ordered pairs and 3 longer orders, 19 in all before
 * filtering.
 */
const orders: Tool[][] = [
  ...names.map(name => [name]),
  ...names.flatMap(first => names.filter(name => name !== first).map(second => [first, second])),
  names,
  [...names].reverse(),
  ['team', 'recording', 'sharing'],
];
/**
 * The index restarts for each place and story, and counts only the orders that were kept. Six in a
 * row cover each way both with and without reopening: index 2 is the gesture on the same screen,
 * index 5 the gesture on a reopened one. The shortest list, in a ride with POLICE, has exactly six
 * orders, so dropping one there loses a combination.
 */
const cases = [true, false]
  .flatMap(isInRide => (['DEFAULT', 'POLICE'] as const).map(flow => ({ isInRide, flow })))
  .flatMap(place => ['safety', 'safety-classic'].map(story => ({ ...place, story })))
  .flatMap(one =>
    orders
      .filter(order => order.every((tool, i) => isOffered(one, tool, order.slice(0, i))))
      .map((order, i) => ({ ...one, order, way: allWays[i % allWays.length] as Way, reopens: i % 2 === 1 })),
  );

const Stack = createNativeStackNavigator();
const sos = () => store.getState().sos;
const sharing = () => store.getState().session.locationSharingContext;

async function startRide() {
  startMockRide('RIDE_IN_PROGRESS');
  const { bookingId, rideId } = scenarioEngine.getState();
  if (!bookingId || !rideId) throw new Error('There is no ride');
  changeRider.addActiveBookingIds(bookingId);
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)));
  return { bookingId, rideId };
}

/**
 * The old tree goes first, so two listeners never run side by side. The store isn't reset here, so
 * a second call shows whether the SOS still works once the screen's own state is gone.
 */
async function openTools(bookingId: string | null) {
  await cleanupAsync();
  renderInApp(
    <>
      <SafetyListener />
      <Stack.Navigator>
        <Stack.Screen name="tools">{() => <SafetyTools bookingId={bookingId} />}</Stack.Screen>
      </Stack.Navigator>
    </>,
  );
  await pass(500);
}

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(uploads, 'uploadFile').mockResolvedValue({});
  fakeLocationService();
});
afterEach(cleanup);

test.each(cases)(
  '$story, $flow, in a ride: $isInRide, after $order the SOS by $way is a whole one',
  async one => {
    const { isInRide, flow, story, order, way, reopens } = one;
    await startStory(story);
    safetyFlow.set(flow);
    const { bookingId = null, rideId = undefined } = isInRide ? await startRide() : {};
    await openTools(bookingId);
    for (const tool of order) {
      for (const press of tools[tool]) await rider.press(press);
      await pass(500);
      // Using a tool must neither hide the SOS button nor start an SOS by itself.
      expect([await rider.sees('safety_sos_button'), sos().sosStage]).toEqual([true, 'DeActivated']);
    }
    if (reopens) await openTools(bookingId);
    // Read before the SOS, because afterwards the context carries an id in either case. In a ride
    // it stays undefined even if sharing was used, so a new SOS is expected there.
    const escalated = isInRide ? undefined : sharing()?.sosId;
    // Requests made by the tools must not count as the SOS's own.
    backend.forgetSent();
    await ways[way]();
    // A running sharing has sent the position already. A rider who stands still sends one every 20 s.
    await pass(escalated ? 30_000 : 12_000);

    expect(await rider.sees('sos-active')).toBe(true);
    const whole = {
      flow: { tag: 'SafetyFlow' },
      triggerApiList: [isInRide && flow === 'POLICE' ? 'POLICE' : 'KAPTURE'],
      notifyAllContacts: !isInRide,
      ...(rideId && { rideId }),
    };
    // The list must match in length: one request, or none if a running sharing becomes the SOS.
    // Extra fields in a request are ignored, so outside a ride a rideId wouldn't fail here.
    expect(backend.bodies('POST /sos/create')).toMatchObject(escalated ? [] : [whole]);
    const { sosId = '' } = sos();
    if (escalated) expect(sosId).toBe(escalated);
    expect(sharing()).toMatchObject({ sosId, sosOrigin: escalated ? 'LIVE_TRACKING' : 'SOS' });
    expect(mockAlarms.find(sosId)?.sosState).toBe('SosActive');
    expect(mockAlarms.find(sosId)?.positionCount).toBeGreaterThan(0);
    expect(Object.keys(store.getState().session.noRideChatSessions)).toContain(sosId);

    await rider.press('safety_mark_safe');
    await rider.press('safety-confirm-yes-btn');
    await pass(10_000);
    // Looks through all alarms, not just this sosId, so a second one raised by mistake would show
    // up too.
    expect(
      mockAlarms.list().filter(({ status, sosState }) => status === 'Pending' && sosState === 'SosActive'),
    ).toEqual([]);
    expect(await rider.sees('safety_sos_button')).toBe(true);
  },
);
