/*
 * Runs the app against a mock backend and checks which ride an SOS names, whom it is about, whose
 * position it reports and what ends it. A test starts a story, and where it needs the screens it
 * renders the app and waits until the store knows the rides. It then passes the choice of
 * sosRideOf to activateSos, or presses the button, and lets the clock run past the countdown. The
 * verdict comes from the bodies sent to the backend, from the SOS in the store, or from the alarms
 * that the mock backend holds. Store, backend and clock are shared by all steps of a test, so the
 * order matters: requests are forgotten just before the part that is to be judged, and an open SOS
 * has to be marked safe before a new one can name another ride.
 */
import { act, cleanupAsync, screen, within } from '@testing-library/react-native/pure';
import { DeviceEventEmitter } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { finishedTrip } from '@/api/samples/bookings';
import * as uploads from '@/app/files/upload-file';
import { changeRider } from '@/app/rider/change-rider';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import type { LatLong } from '@/app/session/places';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectRidesUnderWay } from '@/booking/rides';
import {
  selectBookedStopsWithId,
  selectBookingDetailsWithId,
  selectRideIdWithBookingId,
} from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockBookings } from '@/devtools/mock-backend/ride/mock-bookings';
import { mockTrip, tripPlace } from '@/devtools/mock-backend/ride/mock-trip';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { unbalanced } from '@/devtools/unbalanced';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { AudioModule } from '@/platform/audio/audio-module';
import { fileStore } from '@/platform/files/file-store';
import { locationAccess } from '@/platform/location/location-access';
import { learnRides } from '@/ride/lifecycle/news/learn-rides';
import { openRide } from '@/ride/lifecycle/open-ride';
import { shareTrip } from '@/ride/lifecycle/sharing/share-trip';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { signInAnew } from '@/testing/sign-in-anew';
import { eventually, pass, settled } from '@/testing/time';
import { startLocationSharing } from '../sharing/start-sharing';
import { activateSos, resumeSos } from './countdown';
import { markSosSafe } from './mark-safe';
import { selectToClose } from './reports-slice';
import { sosRideOf } from './sos-ride';
import { selectSos, sosActions } from './sos-slice';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
// The "pure" entry point of the testing library doesn't clean up by itself, so a rendered app
// would otherwise live on into the next test.
afterEach(cleanupAsync);

/** A ride to the airport in 25 minutes, whose driver is on the way already. */
function bookNext(pickup = mockTrip.get().pickup): string {
  // Copies the trip of the running story, so a story has to be started first. The start lies 25 *
  // 60,000 ms, or 25 minutes, ahead on the mock clock. A test can pass another pickup to have this
  // cab come to where the phone is.
  const { state } = mockBookings.bookForLater({
    ...mockTrip.get(),
    form: undefined,
    pickup,
    drop: tripPlace('mock-to-loc-later', AIRPORT),
    startTime: mockClock.iso(25 * 60_000),
  });
  // Without an assigned driver there would be no cab on the way for an SOS to name, which is what
  // the callers compare.
  mockBookings.setPhase(state.bookingId ?? '', 'DRIVER_ASSIGNED');
  return state.bookingId ?? '';
}

/**
 * Raises an SOS as from outside any ride's screen: sosRideOf gets no booking and has to choose by
 * itself. Earlier requests are dropped first, so the result holds just the bodies sent since the
 * call. The 8 seconds outlast the countdown. Without a connection the SOS isn't through when this
 * returns, and the caller has to wait for its sosId.
 */
async function raiseSos() {
  backend.forgetSent();
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await pass(8000);
  return backend.bodies('POST /sos/create');
}

test('an SOS in a cab names that cab, also after a look at the next ride', async () => {
  await startStory('riding');
  turn('setDriving', false);
  const cab = scenarioEngine.getState();
  const next = bookNext();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next));
  // Opening the next ride makes it the selected booking, which the next line waits for. The SOS
  // must not follow that selection, because the rider still sits in the first cab.
  await act(async () => openRide(next));
  await eventually(() => expect(selectBookingId(store.getState())).toBe(next));
  // toMatchObject compares the length of an array too, so this also proves that exactly one
  // request went out. In a ride that is under way notifyAllContacts is false. Compare the SOS
  // before a pickup or after a ride, where it is true.
  expect(await raiseSos()).toMatchObject([{ rideId: cab.rideId, notifyAllContacts: false }]);
});

test('an open SOS stays with the cab in which it was raised, and the next SOS names the next cab', async () => {
  await startStory('riding');
  turn('setDriving', false);
  const cab = scenarioEngine.getState();
  const next = bookNext();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next));
  expect(await raiseSos()).toMatchObject([{ rideId: cab.rideId }]);

  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  mockBookings.setPhase(next, 'RIDE_IN_PROGRESS');
  // Waits until a new SOS would name the next cab. Only then does it mean something that the open
  // SOS still has the first cab's rideId two lines further down.
  await eventually(() => expect(sosRideOf(store.getState()).bookingId).toBe(next));
  await pass(8000);
  expect(selectSos(store.getState())).toMatchObject({ sosId: expect.any(String), rideId: cab.rideId });
  expect(unbalanced()).toEqual([]);

  await settled(markSosSafe());
  // The flag tells of the ride in which the SOS was raised. That one is over, although the next
  // ride is in progress at this moment.
  expect(backend.bodies('POST /sos/markRideAsSafe/:id/')).toMatchObject([{ isRideEnded: true }]);
  // Once the rider is safe, nothing ties a new SOS to the old cab, and the ride under way is
  // named.
  expect(await raiseSos()).toMatchObject([{ rideId: mockBookings.find(next).state.rideId }]);
  expect(unbalanced()).toEqual([]);
});

// The subject is fixed at the press and not when the request gets through. While the line is down,
// the first ride ends and the next begins, so a choice made at sending time would give the wrong
// cab.
test('an SOS that was raised without a connection names the cab of that moment, though the next ride is on when it gets through', async () => {
  await startStory('riding');
  turn('setDriving', false);
  const cab = scenarioEngine.getState();
  const next = bookNext();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next));
  turn('setSwitch', 'network', 'broken');
  await raiseSos();
  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  mockBookings.setPhase(next, 'RIDE_IN_PROGRESS');
  turn('setSwitch', 'network', 'okay');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
  // Looks at the last body, since attempts that failed without a network may stand before it.
  expect(backend.bodies('POST /sos/create').at(-1)).toMatchObject({ rideId: cab.rideId });
  expect(unbalanced()).toEqual([]);
});

// The phone still takes the ride for a running one, for which notifyAllContacts would be false as
// in the first test. It has heard nothing for over a minute, though, and then the contacts are
// told.
test('an SOS that gets out before the app hears that the ride has ended meanwhile is told to all contacts', async () => {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  await pass(3000);
  turn('setSwitch', 'network', 'broken');
  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  await pass(60_000);
  await raiseSos();
  // Both calls that could bring news of the booking are held back before the line returns.
  // Otherwise the app might learn of the end first, and the test would no longer show what an SOS
  // does without that knowledge.
  backend.hold('GET /rideBooking/v2/:id');
  backend.hold('POST /rideBooking/:id');
  turn('setSwitch', 'network', 'okay');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
  expect(backend.bodies('POST /sos/create').at(-1)).toMatchObject({ notifyAllContacts: true });
});

// The safety screen is opened for the first booking and stays open while another driver's booking
// replaces it. The button must go by the bookings that are active at the press, not by the one
// with which the screen was opened.
test('on a safety screen from before a better driver took the ride over, an SOS names the new ride', async () => {
  await startStory('driver-on-the-way');
  const before = mockBookings.current().state;
  await renderApp();
  await rider.press('better-driver-search');
  await rider.press('ride_confirmed_safety');
  const activeIds = () => selectActiveBookingIds(store.getState());
  await eventually(() => expect(activeIds()).not.toContain(before.bookingId), 30_000);
  backend.forgetSent();
  await rider.press('safety_sos_button');
  await pass(8000);
  const { rideId } = mockBookings.find(activeIds()[0]).state;
  // Makes sure that the rides differ, since the last check would otherwise pass for an SOS that
  // names the old one.
  expect(rideId).not.toBe(before.rideId);
  expect(backend.bodies('POST /sos/create')).toMatchObject([{ rideId }]);
});

test('while the driver is still on the way, all contacts hear of an SOS', async () => {
  await startStory('home');
  const next = bookNext();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next));
  const { rideId } = mockBookings.find(next).state;
  expect(await raiseSos()).toMatchObject([{ rideId, notifyAllContacts: true }]);
});

// The SOS starts without a ride, and the booking comes into being only afterwards. News that
// arrives during the countdown still adds the ride to the SOS, unless the rider uses the button
// that changes its subject.
test.each([
  ['names it', false],
  ['leaves it out if the rider has said so', true],
])('an SOS that was pressed before the app had heard of the ride %s', async (_, leavesOut) => {
  await startStory('home');
  await renderApp();
  await pass(3000);
  backend.forgetSent();
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  const { rideId } = mockBookings.find(bookNext()).state;
  // The call isn't awaited. Its answer has the following 1.5 seconds to arrive, which still lie
  // within the countdown, so the ride is known before the request goes out.
  await act(async () => void learnRides());
  await pass(1500);
  if (leavesOut) await rider.press('sos-change-subject');
  await pass(8000);
  // Mapping to the ids checks two things at once: one request was sent, and its rideId is the
  // expected one or is missing. sosBodies is declared further down, which works because test
  // bodies run after the whole module has been loaded.
  expect(sosBodies().map(body => body.rideId)).toEqual([leavesOut ? undefined : rideId]);
});

/**
 * Goes through the cancellation in the order in which its buttons appear. The last one confirms a
 * fee, so this needs a story where that question comes up. Both users begin with the driver at the
 * pickup.
 */
async function cancelRide() {
  const buttons = [
    'classic_cancel_trip_btn',
    'cancellation-reason-cancel-ride',
    'cancellation-fee-confirm-cancel-ride',
  ];
  for (const id of buttons) await rider.press(id);
}

/** Each way in which a ride ends, by the story in which it does. */
const ends: [string, string, () => Promise<unknown>][] = [
  [
    'was rated',
    'riding',
    async () => {
      await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
      for (const id of ['rating-star-5', 'send-rating']) await rider.press(id);
    },
  ],
  [
    'was not rated',
    'riding',
    async () => {
      await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
      await rider.press('review_feedback_skip_to_home');
    },
  ],
  ['its rider cancelled at the pickup', 'driver-arrived', cancelRide],
  ['its driver cancelled at the pickup', 'driver-arrived', () => rider.turn('setPhase', 'DRIVER_CANCELLED')],
  [
    'its driver gave back at the pickup',
    'driver-arrived',
    async () => {
      // Has to come before the driver is replaced: if another one took the ride, the list of
      // active bookings would not become empty, and the test waits for that.
      turn('setNobodyAnswers', true);
      await act(async () => turn('replaceDriver'));
    },
  ],
];

// A ride stays the subject for a while after its end, as trouble may begin when the rider gets
// out. The first SOS comes a minute after the ride has left the active bookings. The later one
// comes after another 8 seconds and 15 minutes, so more than 16 minutes after, and names no ride.
// The limit therefore has to lie between the two.
test.each(ends)(
  'an SOS a minute after a ride that %s names it, and a later one none',
  async (_, story, end) => {
    await startStory(story);
    turn('setDriving', false);
    const { rideId } = scenarioEngine.getState();
    await renderApp();
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
    // The phone has been seen in the car.
    await pass(3000);
    await end();
    await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]));
    await pass(60_000);
    expect(await raiseSos()).toMatchObject([{ rideId, notifyAllContacts: true }]);
    expect(unbalanced()).toEqual([]);

    // An SOS that is still open keeps its ride, so without this step the later press couldn't show
    // that the ride has been forgotten.
    await settled(markSosSafe());
    await pass(15 * 60_000);
    const [{ rideId: laterRideId }] = (await raiseSos()) as [{ rideId?: string }];
    expect(laterRideId).toBeUndefined();
  },
);

// A refusal must not leave the rider without help. The first request names the ride and is
// refused, and a later one goes without it.
test('where the backend takes no SOS for a ride that was called off, it goes out without the ride', async () => {
  await startStory('driver-arrived');
  const { rideId } = scenarioEngine.getState();
  await renderApp();
  await rider.press('ride_confirmed_safety');
  await rider.turn('setPhase', 'DRIVER_CANCELLED');
  await pass(5000);
  backend.forgetSent();
  backend.answer('POST /sos/create', refusal(400, 'RIDE_INVALID_STATUS'));
  await rider.press('safety_sos_button');
  await pass(6000);
  expect(backend.bodies('POST /sos/create')[0]).toMatchObject({ rideId });
  // Without a second argument the backend answers normally again. It would now take a request with
  // the ride as well, so the last check shows that the app itself has dropped the rideId.
  backend.answer('POST /sos/create');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy(), 30_000);
  // Passes if the property is missing and also if it has another value. What counts is that the
  // refused ride isn't named again.
  expect(backend.bodies('POST /sos/create').at(-1)).not.toHaveProperty('rideId', rideId);
  expect(unbalanced()).toEqual([]);
});

test('the same goes for a ride that the rider has called off themselves', async () => {
  await startStory('driver-arrived');
  const { rideId } = scenarioEngine.getState();
  await renderApp();
  await cancelRide();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]));
  backend.answer('POST /sos/create', refusal(400, 'RIDE_INVALID_STATUS'));
  expect((await raiseSos())[0]).toMatchObject({ rideId });
  backend.answer('POST /sos/create');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy(), 30_000);
  expect(backend.bodies('POST /sos/create').at(-1)).not.toHaveProperty('rideId', rideId);
  expect(unbalanced()).toEqual([]);
});

// Differs from the first test in where the SOS starts: here the button itself is on the next
// ride's safety screen. A cab in which the rider sits still goes before the ride of the screen.
test('an SOS that is pressed on the screen of the next ride names the cab in which the rider sits', async () => {
  await startStory('riding');
  turn('setDriving', false);
  const cab = scenarioEngine.getState();
  const next = bookNext();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next));
  await act(async () => openRide(next));
  await rider.press('ride_confirmed_safety');
  backend.forgetSent();
  await rider.press('safety_sos_button');
  await pass(8000);
  expect(backend.bodies('POST /sos/create')).toMatchObject([{ rideId: cab.rideId }]);
});

// Here the ride that is over competes with a cab on its way. After one minute the finished ride
// wins, even beside the new one. After twenty its time has run out, and the next cab takes its
// place.
test.each([
  ['a minute after it names the ride that is over', 1, 'over'],
  ['twenty minutes after it names the cab that comes', 20, 'next'],
])('beside the next cab, an SOS on the review of a ride %s', async (_, minutes, named) => {
  await startStory('riding');
  turn('setDriving', false);
  const over = scenarioEngine.getState();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  await rider.sees('review_feedback_safety', 10_000);
  await pass(minutes * 60_000);
  // Booked only after the wait, so that the cab is 25 minutes away in both cases. Booked before
  // it, the cab would be 5 minutes from its start in the second case.
  const next = mockBookings.find(bookNext()).state;
  await act(async () => void learnRides());
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next.bookingId));
  await rider.press('review_feedback_safety');
  await rider.press('safety_report_issue');
  // The report screen carries the finished ride's id, which proves that the safety screen was
  // opened for that ride. The SOS may name another one all the same.
  await eventually(() =>
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ rideId: over.rideId }),
  );
  // This is the event that React Native's BackHandler listens to. It leads back from the report to
  // the safety screen, where the SOS button is.
  await act(async () => void DeviceEventEmitter.emit('hardwareBackPress'));
  backend.forgetSent();
  await rider.press('safety_sos_button');
  await pass(8000);
  const { rideId } = { over, next }[named as 'over' | 'next'];
  expect(backend.bodies('POST /sos/create')).toMatchObject([{ rideId }]);
  expect(unbalanced()).toEqual([]);
});

// A ride that has a start code but no driver yet gives nobody a car to look for. So the screen's
// own booking yields to the one that already has a driver.
test('an SOS on the screen of a ride that has but a start code names the cab that comes', async () => {
  await startStory('ride-zone');
  const { bookingId } = scenarioEngine.getState();
  const next = mockBookings.find(bookNext()).state;
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toContain(next.bookingId));
  await act(async () => openRide(bookingId ?? ''));
  await rider.press('ride_confirmed_safety');
  backend.forgetSent();
  await rider.press('safety_sos_button');
  await pass(8000);
  expect(backend.bodies('POST /sos/create')).toMatchObject([{ rideId: next.rideId }]);
});

// A kept recording remembers its ride for longer than an SOS does. After 40 minutes an SOS from
// home would name no ride, as the test of the ways in which a ride ends shows, yet the recording
// is still sent for the cab in which it was made.
test('a recording that was made in a ride can be sent for it 40 minutes later, from home', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  const upload = jest.spyOn(uploads, 'uploadFile').mockResolvedValue({});
  await startStory('riding');
  turn('setDriving', false);
  const { rideId } = scenarioEngine.getState();
  await renderApp();
  await rider.press('ride_confirmed_safety');
  for (const id of ['safety-tool-RecordAudio', 'safety-recording-stop', 'safety-recording-keep'])
    await rider.press(id);
  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  await act(async () =>
    navigate('reviewAndFeedback', { bookingId: scenarioEngine.getState().bookingId ?? '' }),
  );
  await rider.press('review_feedback_skip_to_home');
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toEqual([]));
  await pass(40 * 60_000);
  backend.forgetSent();
  // The screen is opened without a booking, and no booking is active any more, so the rideId in
  // the request can't come from either of them.
  await act(async () => navigate('safetyTools', { bookingId: null }));
  for (const id of ['safety-tool-RecordAudio', 'safety-recording-send']) await rider.press(id);
  await pass(2000);
  // Sending a recording uses the same endpoint as an SOS and is told apart by the tag of its flow.
  expect(backend.bodies('POST /sos/create')).toMatchObject([{ flow: { tag: 'SafetyFlow' }, rideId }]);
  expect(upload).toHaveBeenCalledTimes(1);
});

test('who has sent a recording from one cab can record in the next', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(uploads, 'uploadFile').mockResolvedValue({});
  await startStory('riding');
  turn('setDriving', false);
  const next = bookNext();
  await renderApp();
  await rider.press('ride_confirmed_safety');
  for (const id of ['safety-tool-RecordAudio', 'safety-recording-stop', 'safety-recording-send'])
    await rider.press(id);
  await pass(3000);
  await rider.press('safety-tool-RecordAudio');
  // Shows that the limit holds in the first cab. Without this check the recording at the end would
  // prove nothing about the change of ride.
  expect(await rider.sees('safety-recording-limit', 1000)).toBe(true);
  await rider.press('safety-recording-limit-close');

  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  mockBookings.setPhase(next, 'RIDE_IN_PROGRESS');
  // The limit goes by ride, so the app has to know that the next one has begun before the recorder
  // is opened again.
  await eventually(() => expect(sosRideOf(store.getState()).bookingId).toBe(next));
  await act(async () => navigate('safetyTools', { bookingId: next }));
  await rider.press('safety-tool-RecordAudio');
  expect(await rider.sees('safety-recording-stop', 2000)).toBe(true);
});

/** Puts the phone to the north of the pickup. */
const stayAway = (degrees: number) =>
  act(async () => {
    const { lat, lon } = mockTrip.get().pickup;
    // One degree of latitude is about 111 km, so 0.05 puts the phone some 5.6 km from the pickup,
    // 0.03 some 3.3 km and 0.1 some 11 km. The promise is returned to act, so callers go on once
    // the phone has moved.
    await (turn('setMockCity', 'bangalore', { lat: lat + degrees, lng: lon }) as Promise<void>);
  });
const sosBodies = () =>
  backend.bodies('POST /sos/create') as { rideId?: string; customerLocation?: LatLong }[];

// The same cab is judged twice from the same spot, 5.6 km away. Without a screen the SOS is about
// the rider, with the phone's own place and no ride. With the booking of the screen it is about
// the passenger, and the positions have to be the cab's, not the phone's.
test('an SOS from far away doesn’t name the cab that was booked for somebody else, unless it is raised on that cab’s screen: then it tells where the cab is', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { rideId, bookingId } = scenarioEngine.getState();
  const { lat, lon } = mockTrip.get().pickup;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await stayAway(0.05);
  await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
  await pass(10_000);
  await raiseSos();
  expect(sosBodies()).toMatchObject([{ notifyAllContacts: true, customerLocation: { lat: lat + 0.05 } }]);
  expect(sosBodies()[0]?.rideId).toBeUndefined();
  // The first SOS has to be over, or the second press would meet one that is already open.
  await settled(markSosSafe());

  backend.forgetSent();
  await act(async () => activateSos('test', sosRideOf(store.getState(), bookingId ?? '')));
  await pass(20_000);
  expect(sosBodies()).toMatchObject([{ rideId }]);
  // The ride began 10 + 8 + 20 seconds ago, plus the time that settling took, so the cab is still
  // within a kilometre of the pickup. A missing location is counted as the airport and so can't
  // pass as a match.
  expect(distanceMetres(sosBodies()[0]?.customerLocation ?? AIRPORT, { lat, lon })).toBeLessThan(1000);
  const expectCab = () => {
    const places = backend.bodies('POST /sos/:id/tracking') as LatLong[];
    const toPhone = places.map(place => distanceMetres(place, { lat: lat + 0.05, lon }));
    // The nearest reported position must be over 2 km from the phone, so a single one of the
    // phone's own would fail the test. With no positions at all the list would be empty and its
    // minimum infinite, which would pass. The 0 that is added in that case makes it fail.
    expect(Math.min(...toPhone, places.length > 0 ? Number.POSITIVE_INFINITY : 0)).toBeGreaterThan(2000);
  };
  expectCab();

  // After a new sign-in, or on another phone, only the backend tells of it.
  await act(signInAnew);
  await pass(30_000);
  // Drops what was sent before the sign-in and while the app was finding the SOS again. Only the
  // minute that follows is judged.
  backend.forgetSent();
  await pass(60_000);
  expectCab();
  expect(unbalanced()).toEqual([]);
});

// The last number is where help has to go, as an offset from the pickup, while the phone is at
// 0.05 in both cases. A driver who is still coming can be coming to the holder of the phone, so
// the offset is 0.05. One who already waits 5.6 km away is there for somebody else, so it is 0.
test.each([
  ['comes is for whoever holds the phone', 'driver-on-the-way', 0.05],
  ['waits is for whoever meets that driver', 'driver-arrived', 0],
])('far from the pickup, an SOS on the screen of a ride whose driver %s', async (_, story, degrees) => {
  await startStory(story);
  turn('setDriving', false);
  const { rideId } = scenarioEngine.getState();
  const { lat, lon } = mockTrip.get().pickup;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await stayAway(0.05);
  await rider.press('ride_confirmed_safety');
  backend.forgetSent();
  await rider.press('safety_sos_button');
  const isOwn = degrees > 0;
  expect(await rider.sees(isOwn ? /For you, on the ride/ : /For whoever is on/, 2000)).toBe(true);
  await pass(30_000);
  const [body] = sosBodies();
  expect(body).toMatchObject({ rideId });
  const places = [body?.customerLocation, ...(backend.bodies('POST /sos/:id/tracking') as LatLong[])];
  const toPlace = places.map(place => distanceMetres(place ?? AIRPORT, { lat: lat + degrees, lon }));
  // The location from the first request takes up one entry even if it is undefined. More than one
  // entry therefore means that at least one position was tracked afterwards.
  expect(places.length).toBeGreaterThan(1);
  expect(Math.max(...toPlace)).toBeLessThan(500);
  if (!isOwn) return;
  // Nor does it become the passenger's when the driver comes, and after a new
  // sign-in only the backend tells of it.
  await rider.turn('setPhase', 'DRIVER_ARRIVED');
  await pass(5000);
  await act(signInAnew);
  expect(await rider.sees(/^For you, on the ride/, 30_000)).toBe(true);
  await pass(30_000);
  expect(selectSos(store.getState())).toMatchObject({ rideId, passenger: 'rider' });
});

// Imitates a restart in the countdown: the stored SOS is there, the phone's place is not. Being
// about somebody else was decided while the place was known, and it must survive when the place
// comes back later.
test('an SOS on the screen of a ride whose driver waits for somebody elsewhere stays about them, also when the app is closed in its countdown', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { rideId, bookingId } = scenarioEngine.getState();
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await stayAway(0.05);
  backend.forgetSent();
  await act(async () => {
    // What outlives a restart. Where the phone is doesn't.
    dispatch(sosActions.setSosRide(sosRideOf(store.getState(), bookingId ?? '')));
    dispatch(sosActions.setsosStage('Activating'));
    // Comes after sosRideOf, which needs the phone's place to tell that the waiting driver is far
    // away, and before resumeSos, which has to begin without it.
    dispatch(sessionActions.riderPlaceForgotten());
    resumeSos();
  });
  await pass(2000);
  await stayAway(0.05);
  await pass(30_000);
  expect(sosBodies()).toMatchObject([{ rideId }]);
  expect(selectSos(store.getState()).passenger).toBe('other');
});

// From 5.6 km away in 4 minutes means about 83 km/h, so the distance alone no longer rules out
// that the rider has travelled in that car. The phone was already that far off while it still had
// a connection, and this settles that the SOS is about the other person.
test('an SOS on the screen of a ride whose driver waits for somebody elsewhere leads to them, also when it was raised after minutes without a line', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { rideId, bookingId } = scenarioEngine.getState();
  const { lat, lon } = mockTrip.get().pickup;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await stayAway(0.05);
  await pass(5000);
  turn('setSwitch', 'network', 'broken');
  // In that time the rider could have come as far in that car.
  await pass(4 * 60_000);
  await act(async () => activateSos('test', sosRideOf(store.getState(), bookingId ?? '')));
  await pass(20_000);
  backend.forgetSent();
  turn('setSwitch', 'network', 'okay');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
  expect(sosBodies().at(-1)).toMatchObject({ rideId });
  await pass(30_000);
  // The first 30 seconds after the SOS got through don't count. The positions of the following
  // minute must lead to the pickup.
  backend.forgetSent();
  await pass(60_000);
  const places = backend.bodies('POST /sos/:id/tracking') as LatLong[];
  // Needed for the next line, as the maximum of an empty list is minus infinity and would pass as
  // less than 500.
  expect(places.length).toBeGreaterThan(0);
  expect(Math.max(...places.map(place => distanceMetres(place, { lat, lon })))).toBeLessThan(500);
});

// The counterpart of the test before: the same distance and the same 4 minutes offline, but a
// shake instead of a press on the ride's screen. No screen says that somebody else is meant, so
// the positions must be those of the phone at home.
test('an SOS at home, far from a driver who waits for somebody else, stays the rider’s where the phone tells its place late', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { lat, lon } = mockTrip.get().pickup;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  await stayAway(0.05);
  await pass(5000);
  turn('setSwitch', 'network', 'broken');
  // In that time the rider could have come as far in that car.
  await pass(4 * 60_000);
  await act(async () => {
    // The place is forgotten before the press, so the choice of ride has to be made without it. It
    // arrives 1.5 seconds later, within the countdown.
    dispatch(sessionActions.riderPlaceForgotten());
    activateSos('shake', sosRideOf(store.getState()));
  });
  await pass(1500);
  await stayAway(0.05);
  await pass(20_000);
  backend.forgetSent();
  turn('setSwitch', 'network', 'okay');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
  await pass(60_000);
  const places = backend.bodies('POST /sos/:id/tracking') as LatLong[];
  expect(places.length).toBeGreaterThan(0);
  const home = { lat: lat + 0.05, lon };
  expect(Math.max(...places.map(place => distanceMetres(place, home)))).toBeLessThan(500);
});

// Here the phone moves 3.3 km within 3 minutes, about 66 km/h, which a car can do. The phone was
// still at the pickup when the app last knew both places, so the rider has gone along, although
// the backend still shows a waiting driver or a cancelled ride.
test.each([
  ['without a line, and its driver hasn’t started the ride', undefined, true],
  ['without a line, and its driver has called the ride off', 'DRIVER_CANCELLED', true],
  ['and its driver hasn’t started the ride', undefined, false],
] as const)(
  'an SOS of who sits in their own cab %s leads to them, not to the pickup',
  async (_, phase, isOffline) => {
    await startStory('driver-arrived');
    turn('setDriving', false);
    const { rideId, bookingId } = scenarioEngine.getState();
    const { lat, lon } = mockTrip.get().pickup;
    const inCab = { lat: lat + 0.03, lon };
    await renderApp();
    await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
    await pass(5000);
    if (isOffline) turn('setSwitch', 'network', 'broken');
    // Happens after the line has been cut, so the phone can't hear of the cancellation before the
    // SOS is raised.
    if (phase) await act(async () => scenarioEngine.setState(phase));
    await stayAway(0.03);
    // Has the backend report the cab where the rider is. The answer is a function so that its time
    // stamps are taken at the call and the position isn't an old one.
    const takeCabAlong = () =>
      backend.answer('POST /ride/:id/driver/location', () => ({
        rideId,
        ...inCab,
        lastUpdate: mockClock.iso(),
        lastUpdatedAt: mockClock.iso(),
      }));
    if (!isOffline) takeCabAlong();
    await pass(3 * 60_000);
    backend.forgetSent();
    await act(async () => activateSos('test', sosRideOf(store.getState(), bookingId ?? '')));
    await pass(20_000);
    // While the line is down nothing could be fetched, so the cab's new position is set just
    // before the connection returns. The first answer afterwards then already has it.
    if (isOffline) takeCabAlong();
    turn('setSwitch', 'network', 'okay');
    await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
    await pass(60_000);
    expect(sosBodies().at(-1)).toMatchObject({ rideId, customerLocation: inCab });
    expect(selectSos(store.getState()).passenger).toBe('rider');
    const places = backend.bodies('POST /sos/:id/tracking') as LatLong[];
    expect(places.length).toBeGreaterThan(0);
    expect(Math.max(...places.map(place => distanceMetres(place, inCab)))).toBeLessThan(500);
  },
);

/**
 * getByTestId throws if the part to be read out isn't on the screen. So false means that this part
 * is there without the plate, not that there is no SOS screen.
 */
const readsOut = (plate: string) => within(screen.getByTestId('sos-to-read-out')).queryByText(plate) !== null;
/**
 * Goes by the ride that the booking has now, so the result changes when another driver takes over.
 * It is empty if that ride isn't known.
 */
const plateOf = (bookingId: string) => {
  const rideId = selectRideIdWithBookingId(store.getState(), bookingId);
  return selectRideDetailsWithId(store.getState(), rideId)?.vehicleNumber ?? '';
};

/** The next driver takes over the same booking, as at a fixed fare. */
async function handOver(bookingId: string) {
  // Writes straight into the store, past the backend. The old ride stays in the list as cancelled,
  // and the new one follows it under the same booking id. Only the first ride is carried over, so
  // the booking should have just one.
  const booking = selectBookingDetailsWithId(store.getState(), bookingId) as BookingAPIEntity;
  const [ride] = booking.rideList as [RideAPIEntity];
  const next = { ...ride, id: 'next', vehicleNumber: 'KA 01 NEXT' };
  const payload = { ...booking, rideList: [{ ...ride, status: 'CANCELLED' as const }, next] };
  await act(async () => dispatch(bookingActions.setBookingData({ id: bookingId, payload })));
}

// The rider may need to tell the police about the car they were picked up by, so the plate belongs
// to the moment of the SOS. The two cases take the driver away in different ways: the ride is
// given back, or the booking stays and has another ride.
test.each([
  ['gives the ride back', () => rider.turn('replaceDriver')],
  ['is followed by another one in the same booking', handOver],
])('when a driver %s after an SOS at the pickup, their plate stays to be read out', async (_, goesAway) => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  const [bookingId = ''] = selectRidesUnderWay(store.getState());
  const plate = plateOf(bookingId);
  await act(async () => activateSos('test', sosRideOf(store.getState(), bookingId)));
  await pass(8000);
  expect(readsOut(plate)).toBe(true);
  await goesAway(bookingId);
  // Makes sure that the booking no longer has this plate. Otherwise the last check would pass
  // simply because nothing had changed yet.
  await eventually(() => expect(plateOf(bookingId)).not.toBe(plate));
  expect(readsOut(plate)).toBe(true);
});

// Two cabs are coming: the one on the screen to a pickup 5.6 km away, the other to where the phone
// is. The one that comes to the phone wins, even over the ride of the screen. No SOS is raised
// here, as the choice of sosRideOf is enough.
test('an SOS on the screen of a ride that comes for somebody elsewhere names the one that comes for the rider', async () => {
  await startStory('driver-on-the-way');
  turn('setDriving', false);
  const { bookingId } = scenarioEngine.getState();
  const { pickup } = mockTrip.get();
  await stayAway(0.05);
  const own = mockBookings.find(bookNext({ ...pickup, lat: pickup.lat + 0.05 })).state;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(2));
  expect(sosRideOf(store.getState(), bookingId ?? '')).toMatchObject({
    rideId: own.rideId,
    passenger: 'rider',
  });
});

// After ten minutes the car and a phone that stayed at the pickup are far enough apart to tell
// that the rider isn't in it. Then the SOS names no ride. With the phone moving along, it names
// the cab.
test.each([
  ['saw somebody off at their own door', true],
  ['has gone along', false],
])('ten minutes after the ride has begun, an SOS of who %s', async (_, staysBehind) => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { rideId } = scenarioEngine.getState();
  turn('setSwitch', 'phoneStaysBehind', staysBehind);
  await renderApp();
  await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
  await pass(10 * 60_000);
  await raiseSos();
  expect(sosBodies()[0]?.rideId).toBe(staysBehind ? undefined : rideId);
});

// The same rider and the same distance give two subjects, depending on how the SOS is raised. A
// shake is about the place of the phone, a press on the ride's screen about the cab that left ten
// minutes ago.
test.each([
  ['shakes it needs help where they are', false],
  ['presses on that ride’s screen means whoever is in it', true],
])('who saw somebody off, takes their phone out ten minutes later and %s', async (_, isOnScreen) => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  turn('setSwitch', 'phoneStaysBehind', true);
  const { rideId, bookingId } = scenarioEngine.getState();
  const { lat, lon } = mockTrip.get().pickup;
  await renderApp();
  await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
  await pass(5000);
  await act(async () => putAway());
  await pass(10 * 60_000);
  await act(async () => takeUp());
  backend.forgetSent();
  const screenRide = isOnScreen ? (bookingId ?? '') : undefined;
  await act(async () => activateSos('test', sosRideOf(store.getState(), screenRide)));
  await pass(40_000);
  expect(sosBodies().map(body => body.rideId)).toEqual([isOnScreen ? rideId : undefined]);
  const places = [
    sosBodies()[0]?.customerLocation,
    ...(backend.bodies('POST /sos/:id/tracking') as LatLong[]),
  ];
  const toRider = places.map(place => distanceMetres(place ?? AIRPORT, { lat, lon }));
  expect(places.length).toBeGreaterThan(1);
  // Compares position by position: on the ride's screen each has to be more than a kilometre from
  // the pickup, and after a shake none may be. One stray position from the wrong subject is enough
  // to fail.
  expect(toRider.map(metres => metres > 1000)).toEqual(places.map(() => isOnScreen));
});

// The app wakes with old knowledge: for it the driver still waits at the pickup, while the phone
// turns up 5.6 km away. That looks like a driver who waits for somebody else. Ten minutes have
// passed unseen, however, and 5.6 km in that time is about 34 km/h, so the rider may well be in
// the car.
test.each([
  ['shakes it', false],
  ['presses on the ride’s screen', true],
])(
  'who got in with their phone in the pocket, takes it out on a slow line and %s gets help in that cab, where they are',
  async (_, isOnScreen) => {
    await startStory('driver-arrived');
    turn('setDriving', false);
    turn('setSwitch', 'phoneStaysBehind', true);
    const { rideId, bookingId } = scenarioEngine.getState();
    const { lat } = mockTrip.get().pickup;
    await renderApp();
    await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
    await act(async () => putAway());
    await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
    // No timer runs meanwhile, so the app doesn't hear that the ride has begun.
    jest.setSystemTime(Date.now() + 10 * 60_000);
    // Set before the app is taken up, so that its first questions are answered late and the SOS is
    // pressed while the old state still holds.
    backend.delay('*', 8000);
    backend.forgetSent();
    await act(async () => takeUp());
    const screenRide = isOnScreen ? (bookingId ?? '') : undefined;
    await act(async () => activateSos('test', sosRideOf(store.getState(), screenRide)));
    await stayAway(0.05);
    await pass(20_000);
    expect(sosBodies()).toMatchObject([{ rideId, customerLocation: { lat: lat + 0.05 } }]);
  },
);

// Here the distance does decide: 11 km in 3 minutes would take over 220 km/h. So the rider can't
// have come there in that car, and the SOS tells the place of the person at the pickup.
test('an SOS for somebody whose driver waits for them tells where they are, also after some minutes without a connection', async () => {
  await startStory('driver-arrived');
  turn('setDriving', false);
  const { rideId, bookingId } = scenarioEngine.getState();
  const { lat } = mockTrip.get().pickup;
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  // Farther than any car comes in that time.
  await stayAway(0.1);
  await pass(5000);
  turn('setSwitch', 'network', 'broken');
  await pass(3 * 60_000);
  backend.forgetSent();
  await act(async () => activateSos('test', sosRideOf(store.getState(), bookingId ?? '')));
  await pass(10_000);
  turn('setSwitch', 'network', 'okay');
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy(), 30_000);
  expect(sosBodies().at(-1)).toMatchObject({ rideId, customerLocation: { lat } });
});

// The end of a ride ends a shared location only if the phone has come along. Both cases run with
// the app put away, so it must tell them apart by the places that reach it in the background.
test.each([
  ['who is elsewhere on foot goes on', true],
  ['who has gone along ends', false],
])('with a locked phone, the shared location of %s when a ride arrives', async (_, isElsewhere) => {
  fakeLocationService();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  await startStory('driver-arrived');
  turn('setDriving', false);
  // The test itself takes the phone along.
  turn('setSwitch', 'phoneStaysBehind', true);
  await renderApp();
  await eventually(() => expect(selectRidesUnderWay(store.getState())).toHaveLength(1));
  if (isElsewhere) await stayAway(0.05);
  // The duration is 3 * 3600 seconds, or three hours. The test takes little more than ten minutes,
  // so the sharing can't simply have run out.
  await settled(startLocationSharing({ mode: 'link', duration: 3 * 3600 }));
  await act(async () => putAway());
  await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
  await pass(10 * 60_000);
  const drop = selectBookedStopsWithId(store.getState(), scenarioEngine.getState().bookingId).at(-1);
  // Puts the phone at the last stop of the booking before the ride completes, so it arrives
  // together with the car.
  if (!isElsewhere) await act(async () => turn('setMockCity', 'bangalore', drop) as Promise<void>);
  await act(async () => scenarioEngine.setState('RIDE_COMPLETED'));
  await pass(10_000);
  await act(async () => takeUp());
  await pass(10_000);
  expect(!!selectLocationSharingContext(store.getState())).toBe(isElsewhere);
});

/** The car leaves, and the rider's phone stays at the pickup. */
async function leaveWithoutPhone() {
  await startStory('driver-arrived');
  turn('setSwitch', 'phoneStaysBehind', true);
  turn('setDriving', false);
  await renderApp();
  await act(async () => scenarioEngine.setState('RIDE_IN_PROGRESS'));
  await pass(10 * 60_000);
}

test('until the phone knows where it is, nobody reads that it is still at the pickup', async () => {
  await leaveWithoutPhone();
  expect(await rider.sees('left-behind', 10_000)).toBe(true);
  // The question rests on a known distance between phone and car. With the place gone it has to
  // disappear at once, not go on with the last place.
  await act(async () => dispatch(sessionActions.riderPlaceForgotten()));
  expect(await rider.sees('left-behind')).toBe(false);
});

// Sharing the trip with the passenger says that somebody else is in the car, so there is nothing
// left to ask. The question is seen first, which shows that the sharing is what removes it.
test('who has sent the passenger the start code isn’t asked whether they are in the car', async () => {
  await leaveWithoutPhone();
  expect(await rider.sees('left-behind', 10_000)).toBe(true);
  const { rideId } = scenarioEngine.getState();
  await act(async () => void shareTrip(rideId ?? '', { isForPassenger: true }));
  expect(await rider.sees('left-behind')).toBe(false);
});

test('whose phone stays behind while the car leaves is asked whether they are in it, and reaches the driver and support', async () => {
  await leaveWithoutPhone();
  expect(await rider.sees('left-behind-no', 10_000)).toBe(true);
  // An SOS goes before the question, which therefore leaves the screen. After 1.5 seconds the
  // countdown is still running and can be cancelled, and then the question has to be there again
  // for the presses that follow.
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  expect(await rider.sees('left-behind-no')).toBe(false);
  await pass(1500);
  for (const id of ['safety_cancel_sos', 'safety_back']) await rider.press(id);
  await rider.press('left-behind-no');
  await rider.press('left-behind-call');
  expect(turn('dialled')).toHaveLength(1);
  await rider.press('left-behind-support');
  await eventually(() =>
    expect(navigationRef.getCurrentRoute()?.params).toMatchObject({
      rideId: scenarioEngine.getState().rideId,
    }),
  );
  // Once the rider has reached support, the question has done its work and doesn't come back.
  expect(await rider.sees('left-behind-no')).toBe(false);
});

// Follows the subject through five changes. The first falls into the countdown, so only the SOS
// about the rider alone is sent. The third happens while the request about the cab has no answer,
// and must not be confused with it. At the end, one press has to close what was raised along the
// way, not just the SOS that is shown.
test('one press makes an SOS about another ride, or about the rider alone, and "I am safe now" ends all that were raised', async () => {
  await startStory('riding');
  turn('setDriving', false);
  const cab = scenarioEngine.getState();
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  backend.forgetSent();
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await rider.press('sos-change-subject');
  await pass(8000);
  expect(sosBodies().map(({ rideId }) => rideId)).toEqual([undefined]);

  // The answer to the second is lost, and the rider changes their mind once more.
  backend.answer('POST /sos/create', noNetwork);
  await rider.press('sos-change-subject');
  await pass(3000);
  expect(sosBodies().at(-1)).toMatchObject({ rideId: cab.rideId });
  await rider.press('sos-change-subject');
  backend.answer('POST /sos/create');
  await pass(8000);
  expect(selectSos(store.getState())).toMatchObject({ rideId: undefined, sosId: expect.any(String) });
  await rider.press('sos-change-subject');
  await pass(8000);
  expect(selectSos(store.getState())).toMatchObject({ rideId: cab.rideId, sosId: expect.any(String) });
  expect(unbalanced()).toEqual([]);

  await settled(markSosSafe());
  await pass(20_000);
  expect(openAlarms()).toEqual([]);
  // Nothing may be left waiting to be closed either, since the app would go on sending for it.
  expect(selectToClose(store.getState())).toEqual([]);
});

/**
 * Asks the mock backend and not the store, so it also finds an SOS whose id the phone has never
 * received.
 */
const openAlarms = () => mockAlarms.list().filter(({ status }) => status === 'Pending');

async function raiseInCab() {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  await raiseSos();
}

/** In a cab, raises an SOS about it, and then about the rider alone: the backend has two. */
async function raiseForBoth() {
  await raiseInCab();
  await rider.press('sos-change-subject');
  await pass(8000);
  // The one about the rider alone is now the SOS on the phone, and the one about the cab is an
  // earlier alarm. The tests that use this rely on that order.
  expect(openAlarms()).toHaveLength(2);
}

test('an SOS that the backend has, though its answer got lost and the rider has changed its subject since, ends with the others', async () => {
  await raiseInCab();
  callFaults.failNext('POST /sos/create', 'garbled');
  await rider.press('sos-change-subject');
  await pass(300);
  await rider.press('sos-change-subject');
  await pass(8000);
  expect([openAlarms().length, unbalanced()]).toEqual([2, []]);
  await settled(markSosSafe());
  await pass(20_000);
  expect(openAlarms()).toEqual([]);
});

// Here the subject whose answer got lost is the one the rider returns to. The first press comes in
// the countdown, so the rider alone is raised first, then the cab, then the rider alone again,
// because the phone has no id for the first. That gives false, true, false, and three to end.
test('an SOS whose answer got lost is raised once more when the rider comes back to its subject, and both end with the others', async () => {
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  callFaults.failNext('POST /sos/create', 'garbled');
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  await rider.press('sos-change-subject');
  await eventually(() => expect(openAlarms()).toHaveLength(1));
  await rider.press('sos-change-subject');
  await pass(8000);
  await rider.press('sos-change-subject');
  await pass(8000);
  expect(openAlarms().map(({ rideId }) => !!rideId)).toEqual([false, true, false]);
  expect(unbalanced()).toEqual([]);
  await settled(markSosSafe());
  await pass(20_000);
  expect(openAlarms()).toEqual([]);
});

// In the first case the backend's answer to the press is lost. In the second the new sign-in has
// wiped what the phone knew, so it must learn from the backend that there are two.
test.each([
  ['whose answer gets lost', async () => callFaults.failNext('POST /sos/markRideAsSafe/:sosId', 'garbled')],
  ['on another phone', () => act(signInAnew)],
])('one press of "I am safe now" %s ends all that were raised', async (_, happens) => {
  await raiseForBoth();
  await happens();
  // After a new sign-in the phone first has to find an open SOS again. Without this wait there
  // would be nothing to mark as safe.
  await eventually(() => expect(selectSos(store.getState()).sosId).toBeTruthy());
  await settled(markSosSafe());
  await pass(40_000);
  expect(openAlarms()).toEqual([]);
  expect(selectSos(store.getState()).sosStage).toBe('DeActivated');
  expect(selectToClose(store.getState())).toEqual([]);
});

// Both subjects already have an SOS, so going back needs no new request. The screen must still not
// claim what can't be true after ten minutes without a connection. The text is seen once
// beforehand, so that its absence later means something.
test('an SOS that the rider comes back to without a connection doesn’t say that it shares the position, and offers the call first', async () => {
  await raiseForBoth();
  expect(await rider.sees(/^Sharing your live location/)).toBe(true);
  backend.answer('*', noNetwork);
  await pass(10 * 60_000);
  await rider.press('sos-change-subject');
  await pass(2000);
  expect(await rider.sees(/^Sharing your live location/)).toBe(false);
  expect(await rider.sees('sos-due-call')).toBe(true);
});

// When the safety team resolves an SOS, nobody has said that the rider is safe. So the remaining
// alarm takes its place on the phone instead of being closed along with it.
test('when the safety team has resolved one of two SOS, the other is shown, and goes on until the rider is safe', async () => {
  await raiseForBoth();
  backend.forgetSent();
  mockAlarms.change(selectSos(store.getState()).sosId ?? '', { status: 'Resolved' });
  // The phone asks about the same SOS at most once in 19 seconds, so 40 seconds leave room for two
  // questions.
  await pass(40_000);
  const { rideId } = scenarioEngine.getState();
  expect(openAlarms()).toMatchObject([{ id: selectSos(store.getState()).sosId, rideId }]);
  expect(selectSos(store.getState()).rideId).toBe(rideId);
  // The phone must not report the rider as safe on its own, as that would end the SOS that is
  // still open.
  expect(backend.calls('POST /sos/markRideAsSafe/:id/')).toEqual([]);
  expect(unbalanced()).toEqual([]);
  await settled(markSosSafe());
  expect(openAlarms()).toEqual([]);
});

test('who is safe on one phone doesn’t end what they raise on another one later', async () => {
  await startStory('safety');
  await renderApp();
  await pass(3000);
  await raiseSos();
  // From here on the phone can't find out what else is open. It would otherwise settle the matter
  // at the press, and the test is about a search that is left unfinished.
  backend.answer('GET /sos/getDetailsByPerson/:status', noNetwork);
  await settled(markSosSafe());
  await pass(60_000);
  mockAlarms.add({});
  backend.answer('GET /sos/getDetailsByPerson/:status');
  await pass(20_000);
  expect(openAlarms()).toHaveLength(1);
  expect(selectToClose(store.getState())).toEqual([]);
});

// The location was shared under an alarm of its own before the SOS. Changing the subject must not
// mark that alarm as safe, and the phone has to keep its id, either as the current one or as the
// earlier one.
test('a location that was shared before an SOS stays shared, or its alarm, however often the SOS changes whom it is about', async () => {
  fakeLocationService();
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  await startStory('riding');
  turn('setDriving', false);
  await renderApp();
  await eventually(() => expect(selectActiveBookingIds(store.getState())).toHaveLength(1));
  await settled(startLocationSharing({ mode: 'link', duration: 3 * 3600 }));
  const shared = selectLocationSharingContext(store.getState())?.sosId;
  await act(async () => activateSos('test', sosRideOf(store.getState())));
  backend.forgetSent();
  await pass(8000);
  // Three changes lead from the cab to the rider alone, back to the cab and to the rider alone
  // again, so both directions are covered, and one of them twice.
  for (let times = 0; times < 3; times++) {
    await rider.press('sos-change-subject');
    await pass(8000);
    const now = selectLocationSharingContext(store.getState());
    expect([now?.sosId, now?.earlier?.sosId]).toContain(shared);
  }
  expect(backend.calls('POST /sos/markRideAsSafe/:id/')).toHaveLength(0);
  expect(selectSos(store.getState()).sosId).toEqual(expect.any(String));
});

// The numbers are the hours since the start and since the expected end. The second ride was due 71
// hours ago and no longer counts, although the store still has it in progress. The third began 60
// hours ago, but with -12 its end lies 12 hours ahead, so it does count.
test.each([
  ['this morning’s cab', 4, 0, 'cab'],
  ['the cab of three days ago, whose end the phone never heard of', 72, 71, undefined],
  ['a cab on the third day of a round trip', 60, -12, 'cab'],
])('without a connection, an SOS on the screen of %s', async (_, begunHoursAgo, dueHoursAgo, named) => {
  await startStory('home');
  const hoursAgo = (hours: number) => new Date(Date.now() - hours * 3_600_000).toISOString();
  const [start, end] = [hoursAgo(begunHoursAgo), hoursAgo(dueHoursAgo)];
  // Turns a finished trip back into a running one: the status and the missing end time are what
  // the phone would still have if it had never heard of the end.
  const ride = { ...finishedTrip.rideList[0], status: 'INPROGRESS', rideEndTime: undefined };
  const cab = {
    ...finishedTrip,
    id: 'cab',
    status: 'TRIP_ASSIGNED',
    rideEndTime: undefined,
    rideStartTime: start,
    estimatedEndTimeRange: { start: end, end },
  };
  const payload = { ...cab, rideList: [ride] } as unknown as BookingAPIEntity;
  dispatch(bookingActions.setBookingData({ id: 'cab', payload }));
  changeRider.addActiveBookingIds('cab');
  // The answer has to be the same with the ride's screen and without it. Even its own screen
  // doesn't bring back a ride that is long overdue.
  for (const onScreen of ['cab', undefined])
    expect(sosRideOf(store.getState(), onScreen).bookingId).toBe(named);
});
