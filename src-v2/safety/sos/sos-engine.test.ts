/*
 * Drives the SOS, the reports of calls for help and the location sharing through their real
 * commands and store, against a mock backend and a fake clock. A test sets up the backend's mood
 * first (an outage, a delay, a fault), then acts, lets time pass, and compares two sides: what the
 * store holds and what the mock's list of alarms, its log of requests and its list of dialled
 * numbers hold. That comparison is what shows a doubled, lost or wrongly closed SOS, since the app
 * may believe one thing while the backend has another. Each test begins from the setup in
 * beforeEach, and the store, the alarms and the clock are shared by all steps within it, so the
 * order of steps matters.
 */
import { AppState } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { bookedTrip } from '@/api/samples/bookings';
import { wait } from '@/app/async/wait';
import { changeRider } from '@/app/rider/change-rider';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { takeLastSteps } from '@/auth/session/under-way';
import { bookingActions } from '@/booking/store/booking-slice';
import { hideToast } from '@/design/toast/show-toast';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockSettings } from '@/devtools/mock-backend/safety/emergency-settings';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { dialled } from '@/devtools/mock-backend/safety/mock-phone';
import { safetyFlow } from '@/devtools/mock-backend/safety/sos-routes';
import { locationAccess } from '@/platform/location/location-access';
import { locationService } from '@/platform/location/location-service';
import { legRideBegan } from '@/ride/journey-leg';
import { goOnStoppingSharing, stopSharing } from '@/ride/lifecycle/sharing/stop-sharing';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { fakeLocationService, fixAt } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { signInAnew } from '@/testing/sign-in-anew';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { sharingKeyOf } from '../contacts/shares-now';
import { emergencySettingsApi } from '../settings/emergency-settings-api';
import { runLocationTask } from '../sharing/location-task';
import { keepSharing } from '../sharing/sharing-driver';
import { sharingStep } from '../sharing/sharing-step';
import { startLocationSharing } from '../sharing/start-sharing';
import { activateSos, cancelSos, noteSosScreenSeen, resumeSos } from './countdown';
import { markSosSafe } from './mark-safe';
import { selectOpenReports, selectToClose } from './reports-slice';
import {
  callPolice,
  callSafetyTeam,
  leaveCallingPolice,
  loadSosDetails,
  placeSosCall,
  reportToTeam,
  showCallingPolice,
} from './sos-commands';
import { driveSos, goOnWithSos, requestSosForFollowedRide } from './sos-engine';
import { sosRideOf } from './sos-ride';
import { type SosRide, selectHasAlertedPolice, selectMayRaiseSos, sosActions } from './sos-slice';

/**
 * The backend is addressed by method and path pattern. The same key chooses an answer or a delay
 * and finds the requests that were sent.
 */
const CREATE = 'POST /sos/create';
const MARK_SAFE = 'POST /sos/markRideAsSafe/:id/';
const HOUR = 3_600_000;
/**
 * Without ids there is no ride for the SOS to name. This decides much below: outside a ride, a
 * running sharing is itself turned into the SOS, while in a ride an SOS is created beside it.
 */
const outside: SosRide = { isRideEnded: false, passenger: 'rider' };
const inRide: SosRide = { bookingId: 'b-1', rideId: 'r-1', isRideEnded: false, passenger: 'rider' };

/**
 * These read the store anew on every call. A state kept in a constant would stay as it was before
 * time passed.
 */
const sos = () => store.getState().sos;
const toClose = () => selectToClose(store.getState());
const sharing = () => store.getState().session.locationSharingContext;
/**
 * Both conditions are needed: a plain location sharing is also a Pending entry in this list, and
 * becomes SosActive once it is turned into an SOS.
 */
const openAlarms = () =>
  mockAlarms.list().filter(one => one.status === 'Pending' && one.sosState === 'SosActive');
const numbers = () => dialled.get().list.map(({ number }) => number);
/**
 * The duration is in seconds, so this is a quarter of an hour, while startTracking is told
 * minutes.
 */
const share = () => settled(startLocationSharing({ mode: 'link', duration: 900 }));
let service: ReturnType<typeof fakeLocationService>;

/**
 * A change to mockSettings stays at the backend until the app asks for it, so tests that depend on
 * the rider's settings or contacts load them before they raise an SOS.
 */
const loadSettings = () =>
  settled(dispatch(emergencySettingsApi.endpoints.profileGetEmergencySettingsGet.initiate({})));

/**
 * The countdown starts at 5 and takes a second for each step, so this returns just as the SOS
 * becomes Activated, with its first request perhaps still under way. Tests that care about that
 * moment use this one.
 */
async function raise(ride = outside) {
  activateSos('test', ride);
  await pass(5000);
}
/**
 * Two more seconds let the request be answered and the calls and the sharing that follow it begin.
 * With a failing or held backend the SOS is still unsent here.
 */
async function raised(ride = outside) {
  await raise(ride);
  await pass(2000);
}

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  // With this spy nothing hears that the app is put away or taken up. Tests about a phone that is
  // locked during the countdown restore the real method first.
  jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  jest.spyOn(locationAccess, 'permission').mockResolvedValue('GRANTED');
  service = fakeLocationService();
  // Without this the countdown would first wait for its screen, and the five seconds in raise()
  // would not be enough.
  noteSosScreenSeen(true);
  // The story starts last, so that whatever it sets going already meets the spies above.
  await startStory('safety');
});

describe.each(['in a ride', 'outside one', 'out of a sharing'])(
  '%s the backend ends with one open SOS',
  place => {
    // A sharing that runs outside a ride already has an entry at the backend, which is updated
    // rather than created. The garbled answer has to hit the request that is really sent, or that
    // case would test nothing.
    const call = place === 'out of a sharing' ? 'POST /sos/updateState/:sosId' : CREATE;
    // Each outage is a function, since it must begin inside its test, after beforeEach has started
    // the story. The first three hit every request until they are lifted; the garbled answer hits
    // one request, which the backend has carried out nevertheless.
    const outages = {
      'no network': () => backend.answer('*', noNetwork),
      'a time-out': () => backend.hold('*'),
      'a 500': () => backend.answer('*', refusal(500)),
      'a garbled answer': () => callFaults.failNext(call, 'garbled'),
    };
    // Four outages of three lengths make 12 cases for each place. The longest one outlasts the
    // time limit of a call, so there the app has given up at least one request before the line is
    // back.
    const cases = Object.entries(outages).flatMap(([name, begin]) =>
      [100, 3600, 61_000].map(ms => ({ name, begin, ms })),
    );

    test.each(cases)('at most 5 seconds after $name of $ms ms', async ({ begin, ms }) => {
      if (place === 'out of a sharing') await share();
      begin();
      await raise(place === 'in a ride' ? inRide : outside);
      await pass(ms);
      // The rider sees the SOS as running although the backend has not confirmed it; the stage
      // doesn't wait for an answer.
      expect(sos().sosStage).toBe('Activated');
      // Called without an answer, this puts the mock's own behaviour back, which ends the outage.
      backend.answer('*');
      await pass(5000);
      expect(openAlarms()).toHaveLength(1);
      // One more minute gives late retries time to show. Comparing the whole list, and not just
      // the open alarms, also catches a double that was raised and closed again.
      await pass(60_000);
      expect(mockAlarms.list().map(({ id }) => id)).toEqual([sos().sosId]);
      // The origin records whether the sharing was there before the SOS. It tells an SOS that grew
      // out of a sharing from one that began its own.
      expect(sharing()).toMatchObject({
        sosId: sos().sosId,
        sosOrigin: place === 'out of a sharing' ? 'LIVE_TRACKING' : 'SOS',
      });
      expect(service.isRunning).toBe(true);
    });
  },
);

test('a silent GPS holds up neither the SOS nor a call', async () => {
  // Together with the next line this leaves the app without a position, neither from the mock nor
  // remembered in the session.
  deleteItem('mock_city');
  dispatch(sessionActions.setCurrentLocation(undefined as never));
  await raise();
  await pass(300);
  // toMatchObject on an array also compares its length, so this says that exactly one request went
  // out, 300 ms after the countdown.
  expect(backend.bodies(CREATE)).toMatchObject([{ flow: { tag: 'SafetyFlow' }, notifyAllContacts: true }]);
  expect(numbers()).toEqual(['112']);
  // No time passes between this call and the check, so the number has to be dialled at once,
  // before any request for the report is answered.
  callSafetyTeam(outside);
  expect(numbers()).toEqual(['112', '08000000000']);
});

describe('a slow backend, which goes on with a request that the app has given up', () => {
  /** Makes the backend wait before it raises an SOS and answers: the first delay is for the first request. */
  function createAfter(...delays: number[]) {
    // The alarm is added after the wait, whether or not the app still listens. With a single delay
    // of 45,000 ms the first request creates its alarm after 45 seconds, and the second one at
    // once, since no delay is left for it.
    backend.answer(CREATE, async () => {
      await wait(delays.shift() ?? 0);
      return { sosId: mockAlarms.add({}).id };
    });
  }

  test.each([
    [4000, 0],
    [12_000, 0],
    [29_000, 0],
    [12_000, 6000],
  ])('gets one request when it creates in %i ms and answers all else in %i', async (createMs, otherMs) => {
    backend.delay('*', otherMs);
    createAfter(createMs);
    await raise();
    // Ninety seconds are far more than the slowest creation of 29 seconds, so an impatient second
    // request would have arrived and left a second alarm.
    await pass(90_000);
    expect(backend.calls(CREATE)).toHaveLength(1);
    expect(openAlarms().map(({ id }) => id)).toEqual([sos().sosId]);
  });

  // The rider is safe about two seconds after the request left, and the alarm appears some 18
  // seconds later. The app therefore has to remember that something may still need closing, and
  // that note has to be gone at the end.
  test('closes an SOS that it raises after the rider has taken it back', async () => {
    createAfter(20_000);
    await raised();
    await settled(markSosSafe());
    await pass(30_000);
    expect(mockAlarms.list()).toMatchObject([{ status: 'Resolved' }]);
    expect(toClose()).toEqual([]);
  });

  describe('past the time limit of a call', () => {
    // The first request is given up before its 45 seconds are over, and the second creates an
    // alarm at once. After 50 seconds the first has created its own as well, so the rider has two
    // open alarms where the app knows one.
    beforeEach(async () => {
      createAfter(45_000);
      await raise();
      await pass(50_000);
      expect(openAlarms()).toHaveLength(2);
    });

    test('has both closed when the rider is safe', async () => {
      await settled(markSosSafe());
      await settled(runLocationTask(fixAt(13, 77)));
      await pass(5000);
      expect([openAlarms(), toClose()]).toEqual([[], []]);
    });

    test('does not end the SOS by resolving one as a double', async () => {
      // The alarm that the app holds as its own is settled here, and the other stays open. The app
      // must move to the open one, in the SOS and in the sharing alike, rather than take it for a
      // double and close it.
      mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
      await settled(runLocationTask(fixAt(13, 77)));
      // The default makes an empty list fail. Without it the id would be undefined, and would
      // equal the undefined sosId of an SOS that had wrongly ended.
      const [{ id } = { id: 'none' }] = openAlarms();
      expect([sos().sosId, sharing()?.sosId]).toEqual([id, id]);
    });
  });
});

test('a slow look for what a safe rider has left open doesn’t close the SOS that they raise meanwhile', async () => {
  await raised();
  // hold() returns the requests that it keeps waiting, so that the test can answer a chosen one
  // later. This look belongs to the first SOS.
  const looks = backend.hold('GET /sos/getDetailsByPerson/:status');
  await settled(markSosSafe());
  driveSos();
  await pass(500);
  await raised();
  const { sosId = '' } = sos();
  // The old look is answered with the new SOS as the open one. Code that closed whatever such a
  // look finds would end the SOS that the rider has just raised.
  looks[0]?.answer({ sos: mockAlarms.find(sosId) });
  await pass(5000);
  expect(openAlarms().map(({ id }) => id)).toEqual([sosId]);
});

// After a failed creation a look can tell whether the SOS got through after all. When the looks
// fail too, the app has to send again without knowing; one open alarm shows that it did, and did
// so once.
test.each([400, 500])('a backend that answers every look with %i still gets the SOS', async status => {
  backend.answer('GET /sos/getDetailsByPerson/:status', refusal(status));
  callFaults.failNext(CREATE, 'serverError');
  await raise();
  await pass(10_000);
  expect(openAlarms()).toHaveLength(1);
});

test('an SOS goes to the police where the app learns only after an outage that it can alert them', async () => {
  safetyFlow.set('POLICE');
  backend.answer('*', noNetwork);
  await raised(inRide);
  backend.answer('*');
  await pass(8000);
  // The last request counts, since those sent during the outage were made before the app knew
  // about the police.
  expect(backend.bodies(CREATE).at(-1)).toMatchObject({ triggerApiList: ['POLICE'] });
  // This has to hold for the SOS that was sent. Loading the details of another ride below must not
  // overwrite it.
  expect(selectHasAlertedPolice(store.getState())).toBe(true);
  // The rider looks at the tools of another ride.
  await settled(loadSosDetails({ ...inRide, rideId: 'r-2' }));
  expect(selectHasAlertedPolice(store.getState())).toBe(true);
});

test('an SOS goes to the police also where the backend only answers for the ride', async () => {
  safetyFlow.set('POLICE');
  backend.answer('GET /sos/getDetailsByPerson/:status', refusal(500));
  // Loading the ride's details beforehand is what teaches the app about the police here, as the
  // look by person is refused.
  await settled(loadSosDetails(inRide));
  await raised(inRide);
  expect(backend.bodies(CREATE)).toMatchObject([{ triggerApiList: ['POLICE'] }]);
});

test('beside a shared location, too, an SOS in a ride goes to the police where the ride says so', async () => {
  await share();
  const [sos] = mockAlarms.list();
  // This answer holds the shared location and nothing about the police, so the knowledge can come
  // from the ride's own answer alone.
  backend.answer('GET /sos/getDetailsByPerson/:status', { sos });
  safetyFlow.set('POLICE');
  await settled(loadSosDetails(inRide));
  // Although a sharing is running, the SOS goes out as a new creation, because it is in a ride.
  await raised(inRide);
  expect(backend.bodies(CREATE)).toMatchObject([{ triggerApiList: ['POLICE'] }]);
});

// The two cases lie on either side of the span in which an SOS still belongs to an ended ride:
// after 2 minutes the request names the ride, after 120 it doesn't, and the contacts are told in
// both.
test.each([
  ['a moment ago is about that ride', 2, { notifyAllContacts: true, rideId: 'r-1' }],
  ['hours ago, and waits for its rating, is told to all contacts', 120, { notifyAllContacts: true }],
])('an SOS after a ride that ended %s', async (_, minutes, body) => {
  const rideEndTime = new Date(Date.now() - minutes * 60_000).toISOString();
  const rideList = bookedTrip.rideList.map(ride => ({ ...ride, id: 'r-1' }));
  const payload = { ...bookedTrip, status: 'COMPLETED', rideEndTime, rideList } as BookingAPIEntity;
  dispatch(bookingActions.setBookingData({ id: 'b-1', payload }));
  changeRider.addActiveBookingIds('b-1');
  // The ride is worked out from the booking in the store, as the app does it, and not taken from
  // the constants above.
  await raised(sosRideOf(store.getState()));
  const { notifyAllContacts, rideId } = backend.bodies(CREATE)[0] as Record<string, unknown>;
  // toEqual passes over properties that are undefined. In the second case rideId is undefined,
  // which therefore equals an expected object without it.
  expect({ notifyAllContacts, rideId }).toEqual(body);
});

test('whether the police are alerted is learned for each ride: until then an SOS goes to the safety team', async () => {
  safetyFlow.set('POLICE');
  await settled(loadSosDetails(inRide));
  safetyFlow.set('DEFAULT');
  // The answer for the second ride takes 20 seconds and the SOS leaves after 5, so the app has to
  // decide before it knows. What it learned for r-1 must not be carried over to r-2.
  backend.delay('GET /sos/getDetails/:rideId/', 20_000);
  const nextRide = { ...inRide, rideId: 'r-2' };
  await raised(nextRide);
  expect(backend.bodies(CREATE)).toMatchObject([{ rideId: 'r-2', triggerApiList: ['KAPTURE'] }]);
});

test('nobody reads that the police were alerted when the SOS had gone to the safety team before', async () => {
  safetyFlow.set('POLICE');
  // The ride's answer comes after 9 seconds, when the SOS has already gone to KAPTURE. What counts
  // for the rider's screen is whom the sent SOS named, not what the ride would allow now.
  backend.delay('GET /sos/getDetails/:rideId/', 9000);
  await raised(inRide);
  await settled(loadSosDetails(inRide));
  expect(backend.bodies(CREATE).at(-1)).toMatchObject({ triggerApiList: ['KAPTURE'] });
  expect(selectHasAlertedPolice(store.getState())).toBe(false);
});

test('a phone that is locked during the countdown raises the SOS, shares its position and tries again', async () => {
  jest.mocked(AppState.addEventListener).mockRestore();
  activateSos('shake', inRide);
  await pass(1000);
  backend.answer(CREATE, noNetwork);
  putAway();
  await pass(1000);
  // Two seconds have passed and the countdown needs five, so putting the app away must have raised
  // the SOS early. The position service runs although the request has failed, which gives the app
  // a way to go on in the background.
  expect([sos().sosStage, service.isRunning]).toEqual(['Activated', true]);
  backend.answer(CREATE);
  await pass(30_000);
  await settled(runLocationTask(fixAt(13, 77)));
  await pass(5000);
  expect(openAlarms()).toMatchObject([{ id: sharing()?.sosId }]);
});

test('a cancelled countdown raises nothing, and nothing hides a running SOS or raises another', async () => {
  activateSos('shake', outside);
  // A tenth of a second is left of the countdown, the last moment at which cancelling still has to
  // stop everything.
  await pass(4900);
  cancelSos();
  await pass(10_000);
  expect([backend.calls(CREATE), service.isRunning]).toEqual([[], false]);

  await raised(inRide);
  // Each of these could end or replace an SOS if it took no notice of the one that runs. They name
  // no ride, so a replaced SOS would also lose its rideId.
  for (const disturb of [
    cancelSos,
    () => activateSos('quick_sos', outside),
    resumeSos,
    () => callPolice(outside),
  ]) {
    disturb();
    // Six seconds are longer than a countdown, so one that was wrongly started would have run out
    // and shown itself.
    await pass(6000);
    expect(sos()).toMatchObject({ sosStage: 'Activated', rideId: 'r-1' });
  }
  showCallingPolice();
  leaveCallingPolice();
  expect(sos().sosStage).toBe('Activated');
  expect(backend.calls(CREATE)).toHaveLength(1);
});

test('the countdown waits until its screen is seen, but never for long', async () => {
  // At 3.9 seconds all five are left and at 7.9 seconds one is, so the countdown begins by itself
  // some three to four seconds after an unseen start.
  noteSosScreenSeen(false);
  activateSos('shake', outside);
  await pass(3900);
  expect(sos()).toMatchObject({ sosStage: 'Activating', secondsLeft: 5 });
  await pass(4000);
  expect(sos()).toMatchObject({ sosStage: 'Activating', secondsLeft: 1 });
  // Resuming sets the countdown back to 5 and waits for the screen again, longer this time:
  // nothing is sent after 19.9 seconds, and the SOS is out by 20.9.
  resumeSos();
  await pass(15_000);
  expect(sos()).toMatchObject({ sosStage: 'Activating', secondsLeft: 5 });
  await pass(4900);
  expect(backend.calls(CREATE)).toEqual([]);
  await pass(1000);
  expect(openAlarms()).toHaveLength(1);
  await settled(markSosSafe());

  activateSos('shake', outside);
  resumeSos();
  // Seeing the screen starts the countdown at once. Once it runs, losing sight of the screen
  // doesn't stop it, so the second creation is there after six seconds.
  noteSosScreenSeen(true);
  await pass(2000);
  noteSosScreenSeen(false);
  await pass(4000);
  expect(backend.calls(CREATE)).toHaveLength(2);
});

describe('an SOS that never got out, when the app is opened after hours', () => {
  const openedAfter = async (ms: number, meanwhile = () => {}, ride = outside) => {
    backend.answer('*', noNetwork);
    await raise(ride);
    meanwhile();
    // jest.setSystemTime moves the date and leaves performance.now() where it was. A night that
    // really passed shows in both, so the second clock gets its own jump for one reading.
    const night = performance.now() + ms;
    jest.setSystemTime(Date.now() + ms);
    // This clock rests while a computer sleeps.
    if (locationService.outlivesApp) jest.spyOn(performance, 'now').mockReturnValueOnce(night);
    backend.answer('*');
    driveSos();
    await pass(10_000);
  };

  test('waits until its rider has said that they still need help', async () => {
    await openedAfter(9 * HOUR);
    // After nine hours the SOS is held back and marked as in doubt. Sending it by itself could
    // raise an alarm for a rider who has long been home.
    expect([openAlarms(), sos().unsent?.isInDoubt]).toEqual([[], true]);
    goOnWithSos();
    await pass(5000);
    expect(openAlarms()).toHaveLength(1);
  });

  test('keeps its ride meanwhile, whichever safety screen the rider opens', async () => {
    await openedAfter(9 * HOUR, undefined, inRide);
    // This loads the tools for a rider outside a ride, which could replace the ride in the SOS
    // state. The SOS that waits for an answer has to keep r-1.
    await settled(loadSosDetails(outside));
    goOnWithSos();
    await pass(5000);
    expect(openAlarms()).toMatchObject([{ rideId: 'r-1' }]);
  });

  test('goes out from a pocket, where nobody can be asked, at the first position for hours', async () => {
    // Three hours would be long enough to ask, but the app is put away and nobody would see the
    // question, so the SOS goes out.
    await openedAfter(3 * HOUR, putAway);
    takeUp();
    expect(openAlarms()).toHaveLength(1);
  });

  test('waits also in a browser’s hidden tab, which wakes with its computer', async () => {
    // Where the location service doesn't outlive the app, openedAfter leaves performance.now()
    // alone, so the nine hours show in the date and not in that clock. The app has to doubt all
    // the same, even while hidden.
    const phone = jest.replaceProperty(locationService, 'outlivesApp', false);
    await openedAfter(9 * HOUR, putAway);
    takeUp();
    // The property is put back before the check, because a check that fails would skip what comes
    // after it.
    phone.restore();
    expect([openAlarms(), sos().unsent?.isInDoubt]).toEqual([[], true]);
  });

  test('is over for who is safe, and gives way to a new one', async () => {
    await openedAfter(9 * HOUR);
    activateSos('shake', outside);
    // An SOS that was not sent can be dropped for a new one without leaving anything at the
    // backend. Cancelling the new countdown must not bring the old SOS back.
    expect(sos()).toMatchObject({ sosStage: 'Activating', unsent: undefined });
    cancelSos();
    await pass(10_000);
    expect([openAlarms(), toClose()]).toEqual([[], []]);
  });

  test('goes out by itself after minutes, and also after hours in which the app went on trying', async () => {
    // An hour is short enough to go on without asking, whereas nine hours in the other tests are
    // not.
    await openedAfter(HOUR);
    expect(openAlarms()).toHaveLength(1);
    await settled(markSosSafe());
    backend.answer('*', noNetwork);
    await raise();
    // The phone's clock is put right together with the line.
    jest.setSystemTime(Date.now() + 9 * HOUR);
    backend.answer('*');
    await pass(5000);
    expect(openAlarms()).toHaveLength(1);
  });
});

test('an SOS whose answer was lost hours ago goes on, whatever the rider does before the line is back', async () => {
  // The backend has raised the SOS and the app doesn't know it. That is the difference from the
  // unsent SOS above, which may give way to a new one.
  callFaults.failNext(CREATE, 'answerLost');
  await raise(inRide);
  backend.answer('*', noNetwork);
  await pass(200);
  const night = performance.now() + 9 * HOUR;
  jest.setSystemTime(Date.now() + 9 * HOUR);
  jest.spyOn(performance, 'now').mockReturnValueOnce(night);
  driveSos();
  expect(sos().unsent).toMatchObject({ wasSent: true, isInDoubt: true });
  // As the SOS may be open at the backend, raising another is barred, and the doubt must not drop
  // it either.
  expect(selectMayRaiseSos(store.getState())).toBe(false);
  reportToTeam('SafetyFlow', inRide.rideId);
  backend.answer('*');
  await pass(15_000);
  // The list holds the alarm from before the outage and no other: the app has taken up its id
  // instead of creating a second SOS.
  expect(mockAlarms.list()).toMatchObject([{ id: sos().sosId, status: 'Pending' }]);
});

test.each(['safety', 'safety-classic'])(
  'story %s: an SOS calls the default contact once, if the rider wants it',
  async story => {
    await startStory(story);
    mockSettings.update({ autoCallDefaultContact: true });
    await loadSettings();
    await raised();
    // Resuming a running SOS and waiting longer than a countdown would show a second call.
    resumeSos();
    await pass(6000);
    expect(numbers()).toEqual(['+919999911111']);
  },
);

describe('an SOS with a chosen contact', () => {
  beforeEach(async () => {
    mockSettings.update({ autoCallDefaultContact: true });
    await loadSettings();
  });

  test('calls them also when the rider has called the police a moment ago', async () => {
    callPolice(outside);
    await pass(60_000);
    await raised();
    // The earlier call to the police spares the rider a second call to them, but says nothing
    // about the contact, who still has to be called.
    expect(numbers()).toEqual(['112', '+919999911111']);
  });

  test('leaves the call to the rider when the phone is locked meanwhile', async () => {
    jest.mocked(AppState.addEventListener).mockRestore();
    activateSos('shake', outside);
    await pass(1000);
    putAway();
    await pass(1000);
    takeUp();
    await pass(1000);
    // Locking the phone raises the SOS, but no dialer opens behind a locked screen. The call stays
    // due after the phone is taken up, until the rider places it.
    expect([numbers(), sos().isCallDue]).toEqual([[], true]);
    placeSosCall();
    expect([numbers(), sos().isCallDue]).toEqual([['+919999911111'], false]);
  });
});

test('what a call for help has opened at the backend is closed once the rider says that they are safe, also after the ride', async () => {
  const isShown = () => selectOpenReports(store.getState()).length > 0;
  callSafetyTeam(inRide);
  await pass(2000);
  callPolice(outside);
  await pass(2000);
  // This clears the SOS state, but the reports must outlive it: two alarms are still open at the
  // backend, and the rider still needs the means to close them.
  dispatch(sosActions.resetSosState());
  expect([openAlarms().length, isShown()]).toEqual([2, true]);
  await settled(markSosSafe());
  expect([toasts().at(-1), isShown()]).toEqual(['YouAreMarkedSafe', false]);
  // The reports vanish from the rider's screen at once, while closing them at the backend may need
  // another round.
  driveSos();
  await pass(10_000);
  expect([openAlarms(), toClose()]).toEqual([[], []]);

  const looks = backend.hold('GET /sos/getDetailsByPerson/:status');
  const looked = loadSosDetails(outside);
  callPolice(outside);
  await pass(2000);
  // It is from before the call, and knows nothing of it.
  looks[0]?.answer({});
  backend.answer('GET /sos/getDetailsByPerson/:status');
  await settled(looked);
  // An answer to a look from before the call can't count as news that the report is closed. The
  // look that begins after the team has closed it does.
  expect(isShown()).toBe(true);
  // The safety team closes it.
  for (const { id } of openAlarms()) mockAlarms.change(id, { status: 'Resolved' });
  await settled(loadSosDetails(outside));
  expect(isShown()).toBe(false);
});

test('an SOS outside a ride doesn’t open the dialer for the police again when the rider has just called them', async () => {
  callPolice(outside);
  await pass(60_000);
  await raised();
  expect(numbers()).toEqual(['112']);
});

// The report is repeated after a minute and dropped after a day, when it would call for help that
// nobody needs any more.
test.each([
  ['once there is a network', 60_000, 1],
  ['no more a day later', 24 * HOUR, 0],
])('a call for help without a network is reported %s', async (_, ms, reports) => {
  backend.answer('*', noNetwork);
  callSafetyTeam(outside);
  await pass(2000);
  jest.setSystemTime(Date.now() + ms);
  backend.answer('*');
  driveSos();
  await pass(3000);
  // Array(0).fill() is an empty list and Array(1).fill() has one entry, so one expression covers
  // both cases.
  expect(openAlarms().map(({ flow }) => flow.tag)).toEqual(Array(reports).fill('CustomerCare'));
  // A report of a call is no SOS: sending it late must not start the SOS screen or its stage.
  expect(sos().sosStage).toBe('DeActivated');
});

test.each([
  ['whoever has the link', { mode: 'link' }, ['112']],
  ['a contact without the app', { mode: 'contact', contact: { name: 'Amma', mobileNumber: '1' } }, ['112']],
  ['the contacts who always get it, with the app', { mode: 'all' }, []],
] as const)(
  'while the location is shared with %s, an SOS dials the right numbers, and all contacts hear of it',
  async (_, audience, called) => {
    await loadSettings();
    await settled(startLocationSharing({ ...audience, duration: 900 }));
    // The sharing and the SOS are fine, but telling the remaining contacts fails at first. The
    // next position after the outage is the occasion to try again, and leftOut must be empty after
    // it.
    backend.answer('POST /sos/startTracking', noNetwork);
    await raised();
    expect(numbers()).toEqual(called);
    backend.answer('POST /sos/startTracking');
    // In a pocket, timers rest.
    jest.setSystemTime(Date.now() + 10_000);
    await settled(runLocationTask(fixAt(13, 77)));
    await pass(1000);
    expect(openAlarms()).toMatchObject([{ sosState: 'SosActive', leftOut: [] }]);
  },
);

test('who is safe after an SOS at home sees which contacts still follow them', async () => {
  await loadSettings();
  await raised();
  await settled(markSosSafe());
  const contacts = selectEmergencyContacts(store.getState());
  // The length keeps the next check from passing with two empty lists.
  expect(contacts).toHaveLength(3);
  expect(store.getState().session.noRideLocationSharedContacts).toEqual(contacts.map(sharingKeyOf));
});

test('an SOS dials the police also when an earlier call to them could never be reported', async () => {
  backend.answer('*', noNetwork);
  callPolice(outside);
  await pass(2000);
  // After a day the report of the first call is given up. A call that could not be reported must
  // not count as a recent one, so the police are dialled again.
  jest.setSystemTime(Date.now() + 24 * HOUR);
  backend.answer('*');
  driveSos();
  await pass(1000);
  await raised();
  expect(numbers()).toEqual(['112', '112']);
});

test('each new SOS calls, whatever the app has noted of a call before it', async () => {
  // The flag stands for a call before this SOS, and would suppress the call if the SOS didn't
  // begin with a fresh one.
  dispatch(sosActions.setHasDialerOpened(true));
  await raised();
  expect(numbers()).toEqual(['112']);
});

describe('marking safe', () => {
  test('a failure is told and leaves the SOS; one that was resolved already counts', async () => {
    await raised(inRide);
    callFaults.failNext('POST /sos/markRideAsSafe/:sosId', 'serverError');
    await settled(markSosSafe());
    expect(sos().sosStage).toBe('Activated');
    expect(sharing()).not.toBeNull();
    // The backend resolves the SOS but the app can't read that. It has to look what became of it,
    // and take the resolved SOS as a success instead of telling of a failure.
    callFaults.failNext('POST /sos/markRideAsSafe/:sosId', 'garbled');
    await settled(markSosSafe());
    expect(toasts()).toEqual(['MarkSafeFailed', 'CheckingWhetherItWentThrough', 'YouAreMarkedSafe']);
    expect([sos().sosStage, sharing(), service.isRunning]).toEqual(['DeActivated', null, false]);
  });

  test('outside a ride the sharing goes on, and the next SOS is a new one', async () => {
    await raised();
    await settled(markSosSafe());
    expect(backend.bodies(MARK_SAFE)).toEqual([
      { isMock: false, isRideEnded: false, isEndLiveTracking: false },
    ]);
    // The hour of sharing outlasts the SOS, with its origin cleared, so that contacts can see the
    // rider home.
    expect(sharing()).toMatchObject({ sosOrigin: null, duration: 3600 });
    // The log is emptied so that the single request to mark safe below belongs to the second SOS.
    // It ends the sharing that was left over, which keeps the next SOS from reusing an entry that
    // is resolved.
    backend.forgetSent();
    await raised();
    expect(backend.sent(MARK_SAFE)).toHaveLength(1);
    expect(backend.bodies(MARK_SAFE)).toMatchObject([{ isEndLiveTracking: true }]);
    expect(mockAlarms.list().map(({ status }) => status)).toEqual(['Resolved', 'Pending']);
    expect(sharing()?.sosId).toBe(sos().sosId);
  });

  test('a rider who needs help again does not get the SOS that is being closed', async () => {
    // The alarm exists but the app has no id for it, so it still has to find it before it can
    // close it. The delay of 12 seconds lets the new countdown run out while that closing is under
    // way.
    callFaults.failNext(CREATE, 'garbled');
    await raise();
    backend.delay(MARK_SAFE, 12_000);
    await markSosSafe();
    await pass(3000);
    await raised();
    await pass(20_000);
    expect(mockAlarms.list().map(({ status }) => status)).toEqual(['Resolved', 'Pending']);
    expect(sos().sosId).toBe(openAlarms()[0]?.id);
  });

  test('an unsent SOS is taken back, and closed if it got through', async () => {
    callFaults.failNext(CREATE, 'garbled');
    // With the looks cut off as well, the app can't learn the id, and has to keep the closing for
    // later. A single creation at the end shows that it didn't send again after the SOS was taken
    // back.
    backend.answer('GET /sos/getDetailsByPerson/:status', noNetwork);
    await raised();
    expect([sos().sosId, openAlarms().length]).toEqual([undefined, 1]);
    await settled(markSosSafe());
    backend.answer('GET /sos/getDetailsByPerson/:status');
    await pass(8000);
    await settled(keepSharing());
    expect([sos().sosStage, openAlarms(), backend.calls(CREATE).length]).toEqual(['DeActivated', [], 1]);
    expect(service.isRunning).toBe(false);
  });
});

test('an open SOS that only the backend knows is shown, but not one raised for a friend, and only the phone that raised it shares its position', async () => {
  await settled(requestSosForFollowedRide('friend-ride', 'Police'));
  // The friend's SOS is open under this rider's account, but must not appear as the rider's own.
  await settled(loadSosDetails(outside));
  expect(sos().sosStage).toBe('DeActivated');
  const { id } = mockAlarms.add({});
  await settled(loadSosDetails(outside));
  // Another phone may have raised this one, so it is shown and not joined with this phone's
  // position.
  expect([sos().sosId, sharing()]).toEqual([id, null]);

  await settled(markSosSafe());
  await raised();
  const { sosId } = sos();
  await signInAnew();
  expect([sos().sosId, sharing()]).toEqual([undefined, null]);
  await settled(loadSosDetails(outside));
  // Signing in anew has cleared the state, yet this phone raised the SOS, so both the SOS and the
  // sharing of its position come back.
  expect([sos().sosId, sharing()?.sosId]).toEqual([sosId, sosId]);
});

test.each([
  ['outside a ride', outside],
  ['in one', inRide],
])(
  'who needs help again %s while nobody knows whether “I am safe” got through has a new SOS, which goes on',
  async (_, ride) => {
    await raised(ride);
    const { sosId } = sos();
    backend.answer(MARK_SAFE, noNetwork);
    // This isn't awaited, since it goes on trying while the line is down and the test has to act
    // meanwhile.
    void markSosSafe();
    await pass(3000);
    activateSos('shake', ride);
    await pass(7000);
    backend.answer(MARK_SAFE);
    await pass(60_000);
    expect([sos().sosStage, sos().sosId === sosId]).toEqual(['Activated', false]);
    // toContain leaves open whether the earlier alarm is closed by now; what matters is that
    // closing it hasn't taken the new one along.
    expect(openAlarms().map(({ id }) => id)).toContain(sos().sosId);
    await settled(markSosSafe());
    driveSos();
    await pass(20_000);
    expect(openAlarms()).toEqual([]);
  },
);

test('who needs help again has an SOS also where the backend goes on with the earlier one', async () => {
  await raised(inRide);
  const { sosId } = sos();
  backend.answer(MARK_SAFE, noNetwork);
  void markSosSafe();
  await pass(3000);
  // The backend hands out the earlier id again, so the closing that still waits now aims at the
  // running SOS. It has to be dropped, or the restored line would end the help that the rider has
  // just asked for.
  backend.answer(CREATE, { sosId });
  activateSos('shake', inRide);
  await pass(7000);
  backend.answer(MARK_SAFE);
  await pass(60_000);
  expect([sos().sosId, sharing()?.sosId, openAlarms().length]).toEqual([sosId, sosId, 1]);
  await settled(markSosSafe());
  driveSos();
  await pass(20_000);
  expect([openAlarms(), toClose()]).toEqual([[], []]);
});

test('contacts who still look at an SOS that is to be closed see where the rider needs help again', async () => {
  await raised();
  backend.answer(MARK_SAFE, noNetwork);
  void markSosSafe();
  await pass(3000);
  activateSos('shake', outside);
  await pass(7000);
  const positions = () => openAlarms().map(({ positionCount }) => positionCount);
  // Both alarms are open, the one to be closed first. Each has to count one position more after
  // the next fix.
  const [first = 0, second = 0] = positions();
  jest.setSystemTime(Date.now() + 300_000);
  await settled(runLocationTask(fixAt(13, 77)));
  expect(positions()).toEqual([first + 1, second + 1]);
  // Where the rider is says nothing of somebody else who needs help.
  dispatch(sosActions.setPassenger('other'));
  jest.setSystemTime(Date.now() + 300_000);
  await settled(runLocationTask(fixAt(13, 77)));
  expect(positions()[0]).toBe(first + 1);
});

test('a sharing whose answer got lost goes on, so that whoever has its link sees the rider', async () => {
  callFaults.failNext('POST /sos/startTracking', 'answerLost');
  await share();
  // The backend has a sharing that the app heard nothing of. The app must adopt it, since a second
  // one would leave the first link without positions.
  expect(mockAlarms.list().map(({ id }) => id)).toEqual([sharing()?.sosId]);
});

test('a sharing whose answer got lost can be begun although the backend won’t tell what became of it', async () => {
  callFaults.failNext('POST /sos/startTracking', 'answerLost');
  backend.answer('GET /sos/getDetailsByPerson/:status', refusal());
  await share();
  // When it can't find out about the first sharing, having one that works is more important than
  // having no double.
  expect(sharing()?.sosId).toBeTruthy();
});

test('a phone whose clock is hours ahead goes on sharing when its rider looks at the safety tools', async () => {
  // The true time is noted before the phone's clock is moved, and goes out as the answer's date
  // header. From it the app can tell how far its own clock is off.
  const headers = { date: new Date().toUTCString() };
  await share();
  const [plain] = mockAlarms.list();
  // The sharing lasts 900 seconds, so if the backend's times were held against a clock five hours
  // ahead, it would seem long over.
  jest.setSystemTime(Date.now() + 5 * HOUR);
  const { sosId = '', trackingUrl = '' } = sharing() ?? {};
  const period = { timestamp: Date.now(), duration: 900 };
  dispatch(sessionActions.setLocationSharingContext({ ...period, sosId, trackingUrl }));
  const answer = new Response(JSON.stringify({ sos: plain }), { headers });
  backend.answer('GET /sos/getDetailsByPerson/:status', answer);
  await settled(loadSosDetails(outside));
  expect(sharing()?.sosId).toBe(plain?.id);
});

test('a phone whose date, a day behind, is put right goes on sharing, and still reports a call for help', async () => {
  // The backend runs a day ahead of the phone, which is the same as a phone that is a day behind.
  mockClock.advance(24 * HOUR);
  await share();
  backend.answer('*', noNetwork);
  callSafetyTeam(outside);
  await pass(2000);
  mockClock.reset();
  jest.setSystemTime(Date.now() + 24 * HOUR);
  // The app learns of it with the next answer.
  recordServerClock(new Date(Date.now() + 24 * HOUR).toUTCString());
  driveSos();
  await pass(3000);
  backend.answer('*');
  await settled(keepSharing());
  driveSos();
  await pass(3000);
  expect([sharing()?.duration, openAlarms().map(({ flow }) => flow.tag)]).toEqual([900, ['CustomerCare']]);
});

test('logging out ends a plain sharing for all who follow, but no SOS', async () => {
  await share();
  await settled(takeLastSteps());
  await raised();
  await settled(takeLastSteps());
  // The two entries are the plain sharing, resolved at the first logout, and the SOS, which stays
  // Pending after the second.
  expect(mockAlarms.list().map(({ status }) => status)).toEqual(['Resolved', 'Pending']);
});

test('a failure to add a contact leaves the sharing alone, and a plain one ends with its period', async () => {
  await share();
  backend.answer('POST /sos/startTracking', noNetwork);
  // The rejection tells the caller that nobody was added, while the running sharing keeps its
  // period and its service.
  await expect(settled(startLocationSharing({ mode: 'all', duration: 900 }))).rejects.toBeDefined();
  expect([sharing()?.duration, service.isRunning]).toEqual([900, true]);
  backend.answer('POST /sos/startTracking');
  jest.setSystemTime(Date.now() + 800_000);
  await settled(startLocationSharing({ mode: 'all', duration: 900 }));
  // 800 of 900 seconds are over, so 100 are left, which round up to 2 minutes. Adding people
  // doesn't lengthen the period: 100 seconds later the sharing ends for everyone.
  expect(backend.bodies('POST /sos/startTracking').at(-1)).toMatchObject({ durationInMinutes: 2 });
  jest.setSystemTime(Date.now() + 100_000);
  await settled(keepSharing());
  await pass(2000);
  expect([mockAlarms.list()[0]?.status, sharing(), service.isRunning]).toEqual(['Resolved', null, false]);
});

test('a sharing that can no longer use the location ends for all who follow, and says so to a rider who can see it', async () => {
  await share();
  deleteItem('mock_city');
  Object.assign(service, { isRunning: false, refusesToStart: true });
  putAway();
  await settled(keepSharing());
  // In the background the app neither gives up nor shows a message that nobody would read. The
  // same step with the app in view ends the sharing.
  expect([sharing(), toasts()]).toEqual([expect.anything(), []]);
  takeUp();
  await settled(keepSharing());
  await pass(1000);
  expect([mockAlarms.list()[0]?.status, sharing(), toasts()]).toEqual([
    'Resolved',
    null,
    ['SosLocationIsOff'],
  ]);
});

test.each([400, 500])(
  'a sharing that the backend answers with %i, and not by an SOS, goes on beside a new one',
  async status => {
    await share();
    const before = sharing();
    // The sharing can't be turned into the SOS, so a new one is created and the former is kept
    // under `earlier`. Marking safe resolves the new one and puts the former back unchanged.
    backend.answer('POST /sos/updateState/:sosId/', refusal(status));
    await raised();
    await pass(5000);
    expect([sharing()?.sosId, sharing()?.earlier]).toEqual([sos().sosId, before]);
    expect(sos().sosId).not.toBe(before?.sosId);
    await settled(markSosSafe());
    expect([mockAlarms.list().map(({ status }) => status), sharing()]).toEqual([
      ['Pending', 'Resolved'],
      before,
    ]);
  },
);

test('the end of a ride ends a plain sharing at the backend too, and says so, but never that of an SOS', async () => {
  await share();
  await settled(stopSharing('b-1', 'completed'));
  await pass(2000);
  expect([mockAlarms.list()[0]?.status, sharing(), service.isRunning]).toEqual(['Resolved', null, false]);
  // After ten minutes the message is still there, so a rider who put the phone away doesn't miss
  // that nobody follows them any more.
  await pass(10 * 60_000);
  expect([toasts(), store.getState().session.toastProps.visible]).toEqual([['SharingEndedWithRide'], true]);
  await raised(inRide);
  await settled(stopSharing('b-1', 'completed'));
  expect([sharing()?.sosOrigin, service.isRunning]).toEqual(['SOS', true]);
});

test('who meant to share their location for longer than a ride goes on with one press', async () => {
  await share();
  const before = sharing();
  await settled(stopSharing('b-1', 'cancelled'));
  expect(sharing()).toBeNull();
  await pass(60_000);
  store.getState().session.toastProps.buttons?.[0]?.onPress?.();
  await pass(2000);
  // About 60 of the 900 seconds have passed, which leaves about 840. Dividing by 10 before
  // rounding allows a few seconds either way. The id is new because the former sharing was closed
  // with the ride.
  expect(Math.round((sharing()?.duration ?? 0) / 10)).toBe(84);
  expect(sharing()?.sosId).not.toBe(before?.sosId);
});

test('the end of a ride that was booked for somebody far away leaves the rider’s own sharing on', async () => {
  // The trip starts away from the phone's own position, which is the sign that somebody else
  // travels with it.
  const fromLocation = { ...bookedTrip.fromLocation, lat: 13.2, lon: 77.7 };
  const payload = { ...bookedTrip, fromLocation } as unknown as BookingAPIEntity;
  dispatch(bookingActions.setBookingData({ id: 'b-1', payload }));
  await share();
  await settled(stopSharing('b-1', 'cancelled'));
  expect(sharing()).not.toBeNull();
});

test('the end of a journey’s first ride leaves the sharing on, since the rider travels on', async () => {
  await share();
  // The leg is the first and not the last mile, so the journey isn't over when its ride is.
  const leg = { journeyId: 'j', currentLegOrder: '0', isLastMile: false };
  dispatch(sessionActions.setLiveJourneyId('j'));
  dispatch(legRideBegan({ multimodalProps: leg, bookingId: 'b-1' }));
  await settled(stopSharing('b-1', 'completed'));
  await pass(2000);
  expect([mockAlarms.list()[0]?.status, service.isRunning, toasts()]).toEqual(['Pending', true, []]);
});

test('who follows the rider before an SOS in a ride sees them through it, and afterwards', async () => {
  await share();
  const before = sharing();
  await raised(inRide);
  const positions = () => mockAlarms.list().map(({ positionCount }) => positionCount);
  const [plain = 0, alarm = 0] = positions();
  jest.setSystemTime(Date.now() + 60_000);
  await settled(runLocationTask(fixAt(13, 77)));
  // Both entries get the same fix: the plain one for those who followed before, the alarm for
  // those whom the SOS has told.
  expect(positions()).toEqual([plain + 1, alarm + 1]);
  await settled(markSosSafe());
  expect([mockAlarms.list().map(({ status }) => status), sharing()]).toEqual([
    ['Pending', 'Resolved'],
    before,
  ]);
});

test.each([false, true])(
  'a ride that ends during an SOS ends the sharing from before it once the rider is safe, after a restart: %s',
  async isRestarted => {
    await share();
    await raised(inRide);
    // What the app is waiting for goes with it.
    if (isRestarted) jest.spyOn(store, 'subscribe').mockReturnValueOnce(() => {});
    await settled(stopSharing('b-1', 'cancelled'));
    if (isRestarted) goOnStoppingSharing();
    // The end of the ride mustn't cut off the earlier followers during the SOS, so the stop is put
    // off until the rider is safe.
    expect(sharing()?.earlier).toBeDefined();
    await settled(markSosSafe());
    await pass(2000);
    expect([mockAlarms.list().map(({ status }) => status), sharing(), service.isRunning]).toEqual([
      ['Resolved', 'Resolved'],
      null,
      false,
    ]);
    // The message about the sharing waits behind the first one, and appears once that is hidden.
    hideToast();
    expect(toasts()).toEqual(['YouAreMarkedSafe', 'SharingEndedWithRide']);
  },
);

test.each([false, true])(
  'whose SOS the safety team settles reads that, and then that nobody follows them any more; shared before: %s',
  async isSharedBefore => {
    if (isSharedBefore) await share();
    await raised(inRide);
    if (isSharedBefore) await settled(stopSharing('b-1', 'completed'));
    mockAlarms.change(sos().sosId ?? '', { status: 'Resolved' });
    await pass(20_000);
    // The app hears that its SOS was settled elsewhere when it handles the next position, without
    // the rider doing anything.
    await settled(runLocationTask(fixAt(13, 77)));
    await pass(2000);
    const read = () => store.getState().session.toastProps.messageTextKey;
    expect([sos().sosId, sharing(), read()]).toEqual([undefined, null, 'SosWasResolved']);
    hideToast();
    expect(read()).toBe(isSharedBefore ? 'SharingEndedWithRide' : 'SosLocationNotShared');
  },
);

test('a ride that ends before an SOS is sent ends the sharing once the rider is safe, also after a restart', async () => {
  await share();
  // The SOS has no entry of its own yet, so the plain sharing is still the current one. The end of
  // the ride must leave it alone while the SOS waits to be sent.
  backend.answer(CREATE, refusal(500));
  await raised(inRide);
  // What the app is waiting for goes with it.
  jest.spyOn(store, 'subscribe').mockReturnValueOnce(() => {});
  await settled(stopSharing('b-1', 'completed'));
  goOnStoppingSharing();
  expect(sharing()).not.toBeNull();
  await settled(markSosSafe());
  await pass(2000);
  expect(sharing()).toBeNull();
});

// A period of 3600 seconds is renewed from second 3300 on. A lead of 300 would renew a period of
// 300 seconds from its very start and over and over, so there it is half the period, from second
// 150 on.
test.each([
  [3600, 300],
  [300, 150],
])('the sharing of an SOS of %i s is renewed %i s before its end, and then rests', (duration, before) => {
  const context = { sosId: 's', timestamp: 0, duration, trackingUrl: '', sosOrigin: 'SOS' as const };
  // With a timestamp of 0 the given second is also the age of the sharing, and the step is a plain
  // function of that age.
  const at = (seconds: number) =>
    sharingStep({ context, isSosWaiting: false, service: 'on' }, seconds * 1000);
  expect([at(0), at(duration - before - 1), at(duration - before)]).toEqual(['nothing', 'nothing', 'renew']);
});

test('neither a service that fails nor a period that ran out ends the sharing of an SOS', async () => {
  service.refusesToStart = true;
  await raised();
  // Five hours are well past the period. A plain sharing would end here; that of an SOS gets a new
  // period, which the fresh timestamp shows, and its service is tried again.
  jest.setSystemTime(Date.now() + 5 * HOUR);
  await settled(keepSharing());
  service.refusesToStart = false;
  await settled(keepSharing());
  expect(service.isRunning).toBe(true);
  expect(Date.now() - (sharing()?.timestamp ?? 0)).toBeLessThan(1000);
});

test('a service that stays silent is started anew while the rider sees the app, and still stops with the SOS', async () => {
  const isOn = jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(false);
  await raised(inRide);
  isOn.mockResolvedValue(true);
  putAway();
  await pass(40_000);
  await settled(keepSharing());
  // The service started while location was off and asks for nothing. In the background it is left
  // as it is, and the restart comes when the rider has the app in view again.
  expect(service.asksForPositions).toBe(false);
  takeUp();
  await settled(keepSharing());
  expect(service.asksForPositions).toBe(true);
  await pass(40_000);
  await settled(markSosSafe());
  await pass(1000);
  expect(service.isRunning).toBe(false);
});

test('a report that didn’t get through is sent again as soon as the rider turns to the safety team once more', async () => {
  backend.answer(CREATE, noNetwork);
  callSafetyTeam(outside);
  await pass(1000);
  backend.answer(CREATE);
  // The log is emptied, so the one request counted below was sent after the line came back. The
  // second call must not add a second report to the waiting one.
  backend.forgetSent();
  callSafetyTeam(outside);
  await pass(1000);
  expect(backend.bodies(CREATE)).toHaveLength(1);
});

test('the safety team hears once of a call whose report lost its answer, also if the safety tools find it first', async () => {
  callFaults.failNext(CREATE, 'answerLost');
  callPolice(inRide);
  await pass(1000);
  // The look finds the report at the backend before the app has repeated it. It has to count as
  // delivered, or driveSos() would send it again.
  await settled(loadSosDetails(inRide));
  driveSos();
  await pass(5000);
  expect(mockAlarms.list().map(({ flow }) => flow.tag)).toEqual(['Police']);
});

test('a backend with too many requests at once gets the report and the SOS again, and both name the ride', async () => {
  for (const ask of [() => callSafetyTeam(inRide), () => raised(inRide)]) {
    // A refusal with 429 creates nothing, so sending again is right here and leaves no double.
    backend.answer(CREATE, refusal(429));
    await ask();
    await pass(1000);
    backend.answer(CREATE);
    backend.forgetSent();
    driveSos();
    await pass(10_000);
    expect(backend.bodies(CREATE)).toMatchObject([{ rideId: 'r-1' }]);
  }
  // The report from the first round and the SOS from the second stand side by side: neither
  // replaces the other.
  expect(openAlarms()).toHaveLength(2);
});
