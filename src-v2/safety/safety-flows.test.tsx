/*
 * Plays safety stories through the app's own store: a test arranges what the backend and the phone
 * will answer, opens a screen or listener, presses as a rider would, lets time pass, and then
 * reads toasts, store state, dialled numbers or backend calls. Two kinds of time matter: pass lets
 * timers run, while jest.setSystemTime moves the date alone, as on a locked phone. The recorder
 * keeps its last recording between openings, so stories that need a new one discard first and tidy
 * up at the end. The tests about following friends also read the shared spy on replace, which
 * shows the end screen a follower would be led to.
 */
import * as NetInfo from '@react-native-community/netinfo';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { cleanupAsync } from '@testing-library/react-native/pure';
import type { ReactElement } from 'react';
import { wait } from '@/app/async/wait';
import * as uploads from '@/app/files/upload-file';
import { hideSplash } from '@/app/launch/splash';
import { sessionEnded } from '@/app/rider/auth-slice';
import { changeRider } from '@/app/rider/change-rider';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import * as navigation from '@/app/routes/navigate';
import * as screens from '@/app/routes/navigate';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { sendProfile } from '@/auth/language/send-profile';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { AtHand } from '@/design/at-hand/AtHand';
import { hideToast } from '@/design/toast/show-toast';
import { mockClock } from '@/devtools/mock-backend/mock-clock';
import { mockRider } from '@/devtools/mock-backend/mock-rider';
import { mockAlarms } from '@/devtools/mock-backend/safety/mock-alarms';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { dialled } from '@/devtools/mock-backend/safety/mock-phone';
import { AudioModule } from '@/platform/audio/audio-module';
import { fileStore } from '@/platform/files/file-store';
import * as recordedFiles from '@/platform/files/form-part';
import { locationAccess } from '@/platform/location/location-access';
import { networkInfo } from '@/platform/network/network-info';
import * as sharing from '@/platform/share/share-text';
import { selectRideFollowers } from '@/ride/lifecycle/sharing/followers';
import { FollowRideWrapper } from '@/ride/safety/follow/FollowRideWrapper';
import { followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { learnFollowers, rememberSosFollower } from '@/ride/safety/follow/learn-followers';
import { selectFollowsSomebody } from '@/ride/safety/follow/open-followed';
import { noteSafe, selectSharers } from '@/ride/safety/follow/safe-follower';
import { SharedRides } from '@/ride/safety/follow/sharers/SharedRides';
import { SafetyListener } from '@/ride/safety/SafetyListener';
import { RideContacts } from '@/ride/safety/sharing/RideContacts';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { playingSounds } from '@/testing/fake-audio';
import { fakeLocationService } from '@/testing/fake-location-service';
import { phonePushes } from '@/testing/fake-notifications';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { SafetyCentreScreen } from './centre/SafetyCentre';
import { endRecording } from './recording/end-recording';
import { reportSafetyAudioIssue } from './recording/report-safety-audio';
import {
  changeRecorder,
  deleteOldRecordings,
  discardRecording,
  finishRecording,
  openRecorder,
  selectRecorder,
} from './recording/safety-recorder';
import { startLocationSharing } from './sharing/start-sharing';
import { LiveLocationSharingModal } from './sharing/views/LiveLocationSharingModal';
import { showCallingPolice } from './sos/sos-commands';
import { sosActions } from './sos/sos-slice';
import { DiallingPolice } from './tools/DiallingPolice';
import { SafetyTools } from './tools/SafetyTools';
import { SOSActivatedView } from './tools/SOSActivatedView';

const Stack = createNativeStackNavigator();
/**
 * Renders one screen inside a navigator. The element is passed through a render callback, so a
 * test can hand over a screen with its props already set.
 */
const open = (screen: ReactElement) =>
  renderInApp(
    <Stack.Navigator>
      <Stack.Screen name="screen">{() => screen}</Stack.Screen>
    </Stack.Navigator>,
  );

/**
 * Stands in for replace in the navigation module. It does nothing when called, so a follow screen
 * that has reached its end stays mounted and the test can read where it wanted to go.
 */
let replaced: jest.SpyInstance;
/**
 * Reflects what the app currently asks of the phone's location service. It is made anew before
 * each test, so isRunning and asksForPositions carry nothing over.
 */
let service: ReturnType<typeof fakeLocationService>;
beforeEach(async () => {
  // Many stories provoke refusals and broken lines on purpose, and what is logged about them would
  // bury a real failure in the output.
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  service = fakeLocationService();
  // Clearing comes before the new implementation, because mockReset drops both the recorded calls
  // and the behaviour. In the other order replace would have no chosen implementation.
  replaced = jest.spyOn(navigation, 'replace').mockReset().mockImplementation();
  await startStory('safety');
  hideSplash();
});

test('with no answer from the backend the button and the tools are there at once', async () => {
  // Holds back the answer to any request, so whatever appears below can't depend on the backend.
  backend.hold('*');
  open(<SafetyTools />);
  expect(await rider.sees('safety_sos_button')).toBe(true);
  await rider.press('safety-tool-PlaySiren');
  expect(playingSounds()).toMatchObject([{ loop: true }]);
  // Leaving the tools has to silence the siren as well, although it loops and would not end by
  // itself.
  await rider.press('safety_back');
  expect(playingSounds()).toEqual([]);
});

test('whoever goes on pressing without looking doesn’t call the help off; after a pause, or with a finger, they do', async () => {
  open(<SafetyTools />);
  const stage = () => store.getState().sos.sosStage;
  // Presses the cancel button with a chosen native event and then waits 300 ms. A detail of 0 is a
  // press without a pointer, as from a keyboard or a screen reader, and touches marks a finger.
  // The two are judged differently.
  const pressCancel = async (nativeEvent: object) => {
    fireEvent.press(screen.getByTestId('safety_cancel_sos'), { nativeEvent });
    await pass(300);
  };
  await rider.press('safety_sos_button');
  await pass(1100);
  // On a slow phone the focus comes here late.
  fireEvent(screen.getByTestId('safety_cancel_sos'), 'focus');
  // The sixth press comes 1500 ms after the first and still cancels nothing. The quiet time
  // therefore counts from the latest press and not from the focus, or the later ones of these
  // would have called the help off.
  for (let presses = 0; presses < 6; presses++) await pressCancel({ detail: 0 });
  expect([stage(), toasts()]).toEqual(['Activating', []]);
  // Together with the 300 ms inside pressCancel this makes 1100 ms without a press, which is
  // enough for the next one to count.
  await pass(800);
  await pressCancel({ detail: 0 });
  expect([stage(), toasts()]).toEqual(['DeActivated', ['SosCancelled']]);

  await rider.press('safety_sos_button');
  // A finger needs no pause: this press follows the new SOS directly and cancels it.
  await pressCancel({ touches: [] });
  expect(stage()).toBe('DeActivated');
});

test('the safety centre says that the live location is being shared, and that a recording runs', async () => {
  await startStory('safety-centre');
  open(<SafetyCentreScreen bookingId="" />);
  expect(await rider.sees(/Share live location/, 3000)).toBe(true);
  // Sharing depends on the phone's location services, so they are reported as on before it starts.
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  await settled(startLocationSharing({ mode: 'link', duration: 900 }));
  expect(await rider.sees(/Sharing your live location/, 3000)).toBe(true);
  expect(await rider.sees('Recording…')).toBe(false);
  // Sets the recorder's status directly, without starting the audio module, as only the wording of
  // the centre is in question here.
  act(() => changeRecorder({ status: 'recording' }));
  expect(await rider.sees(/Recording…/)).toBe(true);
  // Takes back the status set by hand, so no later story finds a recorder that seems to be
  // running.
  await settled(discardRecording());
});

test('the live location reaches each contact whom the rider presses while a slow line still starts it', async () => {
  const START = 'POST /sos/startTracking';
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  // Answers are used up in order, and the last one stays for further calls. The first start is
  // refused with a 500, and the later ones repeat the sosId they were sent or receive s-1 if they
  // had none.
  backend.answer(START, refusal(500), ({ body }) => ({
    sosId: body.sosId ?? 's-1',
    trackingUrl: 'https://t',
  }));
  backend.delay(START, 5000);
  const numbers = ['9999900001', '9999900002', '9999900003'];
  changeRider.setEmergencyContacts(numbers.map(mobileNumber => ({ name: 'Asha', mobileNumber })));
  open(<LiveLocationSharingModal duration={900} onClose={jest.fn()} />);
  await pass(1000);
  const contacts = screen.getAllByTestId('share-with-contact');
  // The presses come in one go, while the first start still has its five seconds to wait. None of
  // them may be lost or overtake another.
  for (const contact of contacts) fireEvent.press(contact);
  // Three starts of 5 s, one after the other, take 15 s, so 20 s leave room for the last.
  await pass(20_000);
  // The ids show that the starts wait for each other. The first fails and leaves no id, so the
  // second again asks without one and gets s-1. The third joins that sharing instead of opening
  // another, which would leave contacts following different ids.
  expect(backend.bodies(START).map(({ contacts: [number], sosId }) => [number, sosId])).toEqual([
    [numbers[0], undefined],
    [numbers[1], undefined],
    [numbers[2], 's-1'],
  ]);
});

test('who stops sharing the live location while others are being added without a line shares it no more', async () => {
  const START = 'POST /sos/startTracking';
  jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(true);
  const numbers = ['9999900001', '9999900002', '9999900003'];
  changeRider.setEmergencyContacts(numbers.map(mobileNumber => ({ name: 'Asha', mobileNumber })));
  open(<LiveLocationSharingModal duration={900} onClose={jest.fn()} />);
  await pass(1000);
  const [first, ...others] = screen.getAllByTestId('share-with-contact');
  fireEvent.press(first as never);
  // Lets the first contact's start succeed while there is a line, so there is a running sharing
  // that can be stopped later.
  await pass(3000);
  // From here the starts for the other two contacts fail for want of a network and are still
  // pending when the rider stops.
  backend.answer(START, noNetwork);
  for (const contact of others) fireEvent.press(contact);
  await pass(1500);
  await rider.press('share-location-stop');
  await pass(3000);
  // Called without an answer, this gives the route back its usual one. A start that was still
  // being retried would now succeed and bring the sharing back, and the minute that follows gives
  // it time to try.
  backend.answer(START);
  await pass(60_000);
  expect(selectLocationSharingContext(store.getState())).toBeNull();
  // A start given up because the rider stopped is no failure to them, so nothing is said about it.
  expect(toasts()).not.toContain('SharingFailed');
});

test('a siren that can’t be played is said to have failed, and can be tried again', async () => {
  open(<SafetyTools />);
  await rider.press('safety-tool-PlaySiren');
  // Fails the sound after it has begun, as a player does that reports its error late. The siren
  // must then count as not playing, or the next press would stop it instead of trying again.
  act(() => playingSounds()[0]?.fail('Playback error (code 4)'));
  expect(toasts()).toContain('SirenFailed');
  expect(playingSounds()).toEqual([]);
  await rider.press('safety-tool-PlaySiren');
  expect(playingSounds()).toHaveLength(1);
});

test('a refused location is said, and the SOS goes out all the same', async () => {
  deleteItem('mock_city');
  // BLOCKED means that the phone won't ask the rider again. The SOS must not wait for a permission
  // that can't come.
  jest.spyOn(locationAccess, 'permission').mockResolvedValue('BLOCKED');
  open(<SafetyTools />);
  await rider.press('safety_sos_button');
  expect(await rider.sees('sos-active', 8000)).toBe(true);
  expect(await rider.sees(/location can’t be shared/, 2000)).toBe(true);
});

test.each([
  ['in the app', () => rider.press('sos-share-location')],
  ['in the phone’s settings', async () => {}],
])(
  'location that is turned on %s during an SOS is shared, also once the phone is locked',
  async (_, turnOn) => {
    deleteItem('mock_city');
    jest.spyOn(locationAccess, 'permission').mockResolvedValue('GRANTED');
    // The spy is kept because its answer changes during the story, from off to on.
    const isOn = jest.spyOn(locationAccess, 'areServicesOn').mockResolvedValue(false);
    jest.spyOn(locationAccess, 'turnServicesOn').mockImplementation(async () => {
      isOn.mockResolvedValue(true);
      return true;
    });
    open(<SafetyTools />);
    await rider.press('safety_sos_button');
    expect(await rider.sees('sos-active', 8000)).toBe(true);
    // The service already runs without asking for positions, since the SOS began while location
    // was off. It is this running service that takes up positions later.
    expect(service).toMatchObject({ isRunning: true, asksForPositions: false });
    await turnOn();
    // In the second row turnOn does nothing, and this line alone is the change in the phone's
    // settings. No press tells the app of it, so it has to notice within the three seconds below.
    isOn.mockResolvedValue(true);
    await pass(3000);
    expect(service).toMatchObject({ isRunning: true, asksForPositions: true });
  },
);

test.each([
  ['granted', 130, []],
  ['denied', 10, ['SafetyRecordingPauses']],
] as const)(
  'with notices %s, ten seconds and two minutes on a locked phone are recorded as %d s',
  async (...row) => {
    // The rest parameter is unpacked here so that the three values keep the literal types of the
    // constant rows.
    const [notices, seconds, told] = row;
    phonePushes.permission = notices;
    jest.spyOn(fileStore, 'list').mockResolvedValue([]);
    // With the folder out of reach the recording can't be written there. It must still end with a
    // uri, so that the rider can send it.
    jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
    jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
    // openRecorder shows a kept recording instead of starting another, so one that is left from
    // before has to go first.
    await settled(discardRecording());
    await settled(openRecorder(endRecording));
    await pass(10_000);
    putAway();
    // Whether these two minutes count depends on the notices. Granted, the recording goes on
    // behind the lock, and 10 s + 120 s give 130 s. Denied, it pauses there, stays at 10 s, and
    // the rider is told so.
    await pass(120_000);
    takeUp();
    await settled(finishRecording());
    expect(selectRecorder(store.getState())).toMatchObject({ seconds, uri: expect.any(String) });
    expect(toasts()).toEqual(told);
    await settled(discardRecording());
  },
);

test.each([
  ['a voice message', 10, () => settled(AudioModule.startRecording('message.mp3'))],
  ['its longest time', 900, () => pass(900_000)],
])('%s ends the safety recording, which is kept, and the rider is told', async (_, seconds, end) => {
  phonePushes.permission = 'granted';
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
  jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  await pass(10_000);
  // In the first row the microphone goes to a voice message after 10 s. In the second, 10 s + 900
  // s pass, but the recording is expected to have 900 s, because it stops at its longest time.
  await end();
  const kept = {
    status: 'none',
    seconds,
    fileName: expect.stringMatching(/^safety/),
    uri: expect.any(String),
  };
  expect(selectRecorder(store.getState())).toMatchObject(kept);
  expect(toasts()).toEqual(['SafetyRecordingKept']);
  await pass(2000);
  // In the first row the voice message is still being recorded. It is ended here so that the audio
  // module is free again.
  await settled(AudioModule.stopRecording());
  await settled(discardRecording());
});

test('a recording is still there when the phone’s date, a day behind, has been put right', async () => {
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
  jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
  const dayLater = Date.now() + 24 * 60 * 60_000;
  // Tells the app the server's time while the phone still shows yesterday. The recorder now has
  // two clocks that differ by 24 hours to date its file by.
  recordServerClock(new Date(dayLater).toUTCString());
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  await pass(10_000);
  await settled(finishRecording());
  const { fileName } = selectRecorder(store.getState());
  jest.setSystemTime(dayLater);
  // Now that the phone's date is right, the server clock is told again and the difference is gone.
  // A recording dated by the phone alone would now look a day old, far past its hour.
  recordServerClock(new Date(dayLater).toUTCString());
  await settled(openRecorder(endRecording));
  expect(fileName).toEqual(expect.any(String));
  // The status none with the same fileName means that the kept recording was shown again and no
  // new one was begun.
  expect(selectRecorder(store.getState())).toMatchObject({ status: 'none', fileName });
  await settled(discardRecording());
});

test.each([
  [59, 'none'],
  [61, 'recording'],
])('%d minutes after a long recording ended, the recorder is at: %s', async (minutes, status) => {
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
  jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  // A length of ten minutes tells the end from the start. At 59 minutes after the end, 69 have
  // passed since the start. The recording is still kept then, so its hour counts from the end.
  await pass(10 * 60_000);
  await settled(finishRecording());
  // Moves the date without running timers, so the recorder has to compare times when it is opened
  // and can't rely on a timer that fires after an hour.
  jest.setSystemTime(Date.now() + minutes * 60_000);
  await settled(openRecorder(endRecording));
  expect(selectRecorder(store.getState()).status).toBe(status);
  // Finishing comes first because in the 61 minute row a new recording is running by now.
  await settled(finishRecording().then(discardRecording));
});

test('a recording that wasn’t sent is deleted at the start after its hour, and not before', async () => {
  const list = jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
  jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  await pass(10_000);
  await settled(finishRecording());
  // The folder can name the file only now, since the recorder chose the name itself. The list
  // stands for what the next start of the app finds on disk.
  list.mockResolvedValue([selectRecorder(store.getState()).fileName ?? '']);
  const remove = jest.spyOn(fileStore, 'remove').mockResolvedValue();
  // Moves the date on by the given minutes, cleans up, and gives the number of removals so far.
  // Both numbers add up over the calls: 59 minutes remove nothing, and 2 more make 61, which
  // removes the one file.
  const deletedAfter = async (minutes: number) => {
    jest.setSystemTime(Date.now() + minutes * 60_000);
    await settled(deleteOldRecordings());
    return remove.mock.calls.length;
  };
  expect([await deletedAfter(59), await deletedAfter(2)]).toEqual([0, 1]);
  // The store has to forget the file together with the disk, or the rider would be offered a
  // recording that can't be opened.
  expect(selectRecorder(store.getState()).fileName).toBeUndefined();
  remove.mockRestore();
});

test('the hour of a recording that ended behind a locked phone begins when the rider is back', async () => {
  phonePushes.permission = 'granted';
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  jest.spyOn(fileStore, 'write').mockRejectedValue(new Error('No folder in tests'));
  jest.spyOn(recordedFiles, 'formPartOf').mockResolvedValue(new Blob(['speech']));
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  dispatch(sessionActions.setAppState('background'));
  // The recording reaches its longest time while the app is in the background, where the rider
  // can't see any word of it.
  await pass(900_000);
  // Three more hours go by before the rider returns. Counted from the end of the recording, its
  // hour would be over before they had heard of it.
  jest.setSystemTime(Date.now() + 3 * 3_600_000);
  dispatch(sessionActions.setAppState('active'));
  expect(toasts()).toEqual(['SafetyRecordingKept']);
  // Each round also goes to the background and back. That must not start the hour anew: 59 minutes
  // keep the recording, and 2 more make 61 since the first return, so a new one begins. With an
  // hour restarted at each return, the second round would still find the old one.
  const statusAfter = async (minutes: number) => {
    jest.setSystemTime(Date.now() + minutes * 60_000);
    dispatch(sessionActions.setAppState('background'));
    dispatch(sessionActions.setAppState('active'));
    await settled(openRecorder(endRecording));
    return selectRecorder(store.getState()).status;
  };
  expect([await statusAfter(59), await statusAfter(2)]).toEqual(['none', 'recording']);
  await settled(finishRecording().then(discardRecording));
});

test('a recording that fails to upload is kept, and sent at the retry', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  const started = jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  // The first upload fails and the later ones succeed, so the retry in the list of presses below
  // is the one that gets through.
  const upload = jest
    .spyOn(uploads, 'uploadFile')
    .mockRejectedValueOnce(new Error('No network'))
    .mockResolvedValue({});
  // The alarm exists at the backend before the tools are opened, so they come up with the SOS
  // active. Its id must turn up in the path of the upload.
  const { id } = mockAlarms.add({});
  open(<SafetyTools />);
  await rider.sees('sos-active', 3000);
  for (const press of [
    'safety-tool-RecordAudio',
    'safety-recording-stop',
    'safety-recording-send',
    'safety-recording-retry',
  ])
    await rider.press(press);
  await pass(500);
  // The retry sends the file that was kept. A second start would mean that the rider had to speak
  // again.
  expect(started).toHaveBeenCalledTimes(1);
  expect(upload).toHaveBeenLastCalledWith({
    path: `/sos/${id}/upload`,
    file,
    part: 'payload',
    fields: { fileType: 'Audio' },
  });
  await rider.press('safety-tool-RecordAudio');
  expect(await rider.sees('safety-recording-limit', 1000)).toBe(true);
});

test('who leaves the tools while their recording is being sent reads on any screen that this failed', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  await settled(discardRecording());
  const upload = jest.spyOn(uploads, 'uploadFile').mockReset().mockResolvedValue({});
  // The upload fails only after five seconds, long after the rider has left, so the screen that
  // began it can no longer show the failure.
  upload.mockImplementationOnce(() => wait(5000).then(() => Promise.reject(new Error('No network'))));
  mockAlarms.add({});
  // Filled in while the tools are drawn, because their navigation object exists only there.
  // Replacing the screen unmounts the tools, which going on to another screen would not do.
  let leave = () => {};
  renderInApp(
    <Stack.Navigator>
      <Stack.Screen name="tools">
        {({ navigation }) => {
          leave = () => navigation.replace('home');
          return <SafetyTools />;
        }}
      </Stack.Screen>
      <Stack.Screen name="home">{() => null}</Stack.Screen>
    </Stack.Navigator>,
  );
  await rider.sees('sos-active', 3000);
  for (const press of ['safety-tool-RecordAudio', 'safety-recording-stop', 'safety-recording-send'])
    await rider.press(press);
  act(leave);
  await pass(6000);
  expect(toasts()).toEqual(['AudioSharingFailed']);
  // Presses the retry in the toast through the store, with the tools gone. The file must therefore
  // be kept outside the screen.
  await act(async () => store.getState().session.toastProps.buttons?.[0]?.onPress?.());
  await pass(1000);
  expect(toasts().at(-1)).toBe('AudioSharedSuccessfullyWithSOSTeam');
});

test.each([
  ['comes back within the same incident', 1, false, 1],
  ['gives way to what happens days later', 5 * 24 * 60, false, 2],
  ['gives way to the next alarm', 1, true, 2],
])('a recording that was not sent %s', async (_, minutes, isSafeMeanwhile, recordings) => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  // The reset matters because the test counts starts across its rows, and a call left from the row
  // before would falsify the number.
  const started = jest
    .spyOn(AudioModule, 'startRecording')
    .mockReset()
    .mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  mockAlarms.add({});
  open(<SafetyTools />);
  await rider.sees('sos-active', 3000);
  for (const press of ['safety-tool-RecordAudio', 'safety-recording-stop', 'safety-recording-keep'])
    await rider.press(press);
  // Marking oneself safe and raising a new SOS makes a second alarm. Then even one minute is too
  // long for the old recording: it belongs to the first incident, and a second start is expected.
  if (isSafeMeanwhile) {
    for (const press of ['safety_mark_safe', 'safety-confirm-yes-btn', 'safety_sos_button'])
      await rider.press(press);
    await rider.sees('sos-active', 8000);
  }
  jest.setSystemTime(Date.now() + minutes * 60_000);
  await rider.press('safety-tool-RecordAudio');
  await pass(500);
  // One start means that the kept recording came back, two that a new one was begun. The middle
  // row moves the date by 5 × 24 × 60 = 7200 minutes, five days, with the same alarm still open.
  expect(started).toHaveBeenCalledTimes(recordings);
});

test('a recording outlives the way back from the tools; its button ends it, and offers to send it', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  await settled(discardRecording());
  mockAlarms.add({});
  open(
    <AtHand>
      <SafetyTools />
    </AtHand>,
  );
  await rider.sees('sos-active', 3000);
  await rider.press('safety-tool-RecordAudio');
  await pass(5000);
  await rider.press('safety_back');
  await pass(5000);
  // After leaving the tools the recording still runs, and no toast claims that it has ended.
  expect([selectRecorder(store.getState()).status, toasts()]).toEqual(['recording', []]);
  // This is the button that keepAtHand registers for the recording, and its press calls
  // endRecording. The rider need not find the way back to the tools to stop it.
  await rider.press('at-hand-recording');
  await pass(500);
  expect(toasts()).toEqual(['SafetyRecordingKept']);
  expect(store.getState().session.toastProps.buttons).toMatchObject([{ title: 'Send to safety team' }]);
  await settled(discardRecording());
});

test('who presses “I am safe” twice is asked all the same, and their SOS goes on', async () => {
  mockAlarms.add({});
  open(<SafetyTools />);
  await rider.press('safety_mark_safe');
  expect(await rider.sees('safety-confirm-yes-btn', 1000)).toBe(true);
  // Presses the confirming button in the moment it appears, where the second of two quick presses
  // would land. It must not count as an answer, so the SOS is still active three seconds later.
  fireEvent.press(screen.getByTestId('safety-confirm-yes-btn'));
  await pass(3000);
  expect([await rider.sees('sos-active'), toasts()]).toEqual([true, []]);
});

test('whoever says that they are safe hears that this ended their recording, and can still send it', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  jest.spyOn(fileStore, 'list').mockResolvedValue([]);
  await settled(discardRecording());
  mockAlarms.add({ rideId: 'r-1' });
  open(<SafetyTools />);
  await rider.sees('sos-active', 3000);
  await settled(openRecorder(endRecording));
  for (const press of ['safety_mark_safe', 'safety-confirm-yes-btn']) await rider.press(press);
  await pass(500);
  // The recording has ended and its file is there, but the toast about safety comes first. The one
  // about the recording waits.
  expect([selectRecorder(store.getState()).uri, toasts()]).toEqual([file.uri, ['YouAreMarkedSafe']]);
  // Hiding the first toast brings up the waiting one, so neither message covers the other.
  act(hideToast);
  expect(toasts()).toEqual(['YouAreMarkedSafe', 'SafetyRecordingKept']);
  await settled(discardRecording());
  // The toast offers to send the recording. Once that is discarded the offer has nothing to send,
  // so it has to disappear as well.
  expect(store.getState().session.toastProps.visible).toBe(false);
});

test.each([
  ['the same rider finds it again', 'backend', 'asha', 'asha', 'file:///kept.m4a'],
  ['nobody else does', 'backend', 'asha', 'nila', undefined],
  ['it is gone when they have logged out themselves', 'rider', 'asha', 'asha', undefined],
])('a recording runs while the session ends: %s', async (_, endedBy, before, after, found) => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  const start = jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  // Plays the folder on the phone: stopping adds the file, removing deletes it, and uriOf finds
  // only what is still there. The next sign-in can thus find the recording only if nothing has
  // deleted it.
  const files = new Set<string>();
  jest.spyOn(fileStore, 'list').mockImplementation(async () => [...files]);
  jest.spyOn(fileStore, 'remove').mockImplementation(async name => void files.delete(name));
  jest.spyOn(fileStore, 'uriOf').mockImplementation(async name => (files.has(name) ? file.uri : undefined));
  const stop = jest.spyOn(AudioModule, 'stopRecording').mockImplementation(async () => {
    files.add(file.fileName);
    return file;
  });
  const signIn = (id: string) =>
    authValidation({ token: id, isPersonBlocked: false, person: { id } }, { channel: 'otp' });
  signIn(before);
  renderInApp(<SafetyListener />);
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  // Forgets the calls made so far, so that the numbers below tell only what the end of the session
  // and the next sign-in bring about.
  start.mockClear();
  stop.mockClear();
  // The order tells who ended the session. If it was the backend, sessionEnded comes before the
  // logout. A rider's own logout comes alone, and the recording is then not kept for them.
  if (endedBy === 'backend') act(() => void dispatch(sessionEnded()));
  act(() => loggingOutUser(dispatch));
  await pass(1000);
  // The recording stops once, even where two events report the end of the session.
  expect(stop).toHaveBeenCalledTimes(1);
  signIn(after);
  await settled(openRecorder(endRecording));
  // A uri without a new start is the old recording, found again. No uri with one start means that
  // the recorder began afresh, which is expected for another rider and after the rider's own
  // logout.
  expect([selectRecorder(store.getState()).uri, start.mock.calls.length]).toEqual([found, found ? 0 : 1]);
  await settled(discardRecording());
});

test('without an SOS in the edition, a recording that is ended from any screen goes to support and alerts nobody', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'safety-recording-1.m4a', contentType: 'audio/mpeg' };
  jest.spyOn(AudioModule, 'startRecording').mockResolvedValue({ pausesBehind: false });
  jest.spyOn(AudioModule, 'stopRecording').mockResolvedValue(file);
  const upload = jest.spyOn(uploads, 'uploadFile').mockReset().mockResolvedValue({ fileId: 'f-1' });
  const opened = jest.spyOn(screens, 'navigate').mockReturnValue();
  // Switches to an edition that has no SOS. The second below lets the app settle into it before
  // the recorder is opened.
  dispatch(sessionActions.setAppName('corvane'));
  await pass(1000);
  await settled(discardRecording());
  await settled(openRecorder(endRecording));
  await settled(endRecording());
  await act(async () => store.getState().session.toastProps.buttons?.[0]?.onPress?.());
  await pass(3000);
  expect(upload.mock.calls.map(([{ path }]) => path)).toEqual(['/issue/upload']);
  expect(opened.mock.lastCall?.[0]).toBe('reportIssueChatScreen');
  opened.mockRestore();
  // No alarm may be raised merely to have a place for the upload, as that would call for help the
  // rider didn't ask for.
  expect(backend.calls('POST /sos/create')).toEqual([]);
});

test('a recording for support opens their chat with it, and fails where they have no such topic', async () => {
  const file = { uri: 'file:///kept.m4a', fileName: 'kept.m4a', contentType: 'audio/mpeg' };
  const opened = jest.spyOn(screens, 'navigate').mockReturnValue();
  jest.spyOn(uploads, 'uploadFile').mockResolvedValue({ fileId: 'f-1' });
  const category = { issueCategoryId: 'c-1', label: 'SAFETY', category: 'Safety' };
  const rules = { categoryType: 'Category', isRideRequired: false, isTicketRequired: false, logoUrl: '' };
  // The first answer has no topics and the second has one. The second report succeeds only because
  // the categories are asked for again after the failure and the empty list isn't reused.
  backend.answer('GET /issue/category', { categories: [] }, { categories: [{ ...category, ...rules }] });
  await expect(settled(reportSafetyAudioIssue(file, 'r-1'))).rejects.toThrow('no category');
  await settled(reportSafetyAudioIssue(file, 'r-1'));
  expect(opened.mock.calls).toMatchObject([
    ['reportIssueChatScreen', { category, rideId: 'r-1', autoSubmit: { audioFileId: 'f-1' } }],
  ]);
});

test('a failed share is told and not marked, and two contacts of one name stay apart', async () => {
  // The two share a name but not a number: the digits give 9999900001 and 9999900003. Anything
  // that went by name would mark both.
  const namesakes = ['1', '3'].map(digit => ({
    name: 'Asha',
    mobileNumber: `999990000${digit}`,
    contactPersonId: digit,
  }));
  changeRider.setEmergencyContacts(namesakes);
  const followers = () => selectRideFollowers(store.getState(), 'b-1');
  backend.answer('POST /share/ride', refusal(500), { result: 'Success' });
  open(<RideContacts rideId="r-1" />);
  await rider.press('share-with-contact');
  await pass(500);
  // A refused share leaves no follower behind. Otherwise the rider would believe that somebody
  // watches over them who was never told.
  expect([toasts(), followers()]).toEqual([['SharingFailed'], []]);
  await rider.press('share-with-contact');
  await pass(500);
  expect(followers()).toEqual(['9999900003']);
});

test('a contact without the app gets the ride’s link from the rider, and counts as a follower to nobody', async () => {
  // Unlike the namesakes above, this contact has no contactPersonId. That alone sets her apart
  // here, as the backend reports success in both stories.
  const aunt = { name: 'Leela', mobileNumber: '9999900002' };
  const sent = jest.spyOn(sharing, 'shareText').mockResolvedValue('shared');
  changeRider.setEmergencyContacts([aunt]);
  backend.answer('POST /share/ride', { result: 'Success' });
  open(<RideContacts rideId="r-1" />);
  await rider.press('share-with-contact');
  await pass(500);
  // The message goes out through the phone's own sharing, once, and no toast claims that the ride
  // was shared.
  expect([sent.mock.calls.length, toasts()]).toEqual([1, []]);
  expect(selectRideFollowers(store.getState(), 'b-1')).toEqual([]);
});

test('whoever calls the police reads that the safety team is alerted too only where it is', async () => {
  open(<DiallingPolice ride={{ isRideEnded: false, passenger: 'rider' }} />);
  expect(await rider.sees(/safety team is alerted too/)).toBe(true);
  // An SOS that triggers the police alone, with an id as if the backend had taken it. The sentence
  // about the safety team would now be untrue and has to go.
  act(() => void dispatch(sosActions.sosRequested({ triggerApiList: ['POLICE'] })));
  act(() => void dispatch(sosActions.setSosId('s-1')));
  expect(await rider.sees(/safety team/)).toBe(false);
});

test('a screen reader says once that the police are called, and is silent when they answer', async () => {
  open(<DiallingPolice ride={{ isRideEnded: false, passenger: 'rider' }} />);
  const isSpoken = () => screen.getByTestId('dialling-police').props['aria-live'];
  expect(isSpoken()).toBe('polite');
  // By the time the countdown shows 4 the region is no longer live, so a screen reader doesn't
  // speak over the call with each second.
  expect([await rider.sees(/police in 4/, 2000), isSpoken()]).toEqual([true, 'off']);
});

test('a phone that is put away before the police are dialled alerts the safety team, and doesn’t dial in the morning', async () => {
  open(<SafetyTools />);
  await rider.press('safety-tool-CallPolice');
  expect(await rider.sees(/police in 4/, 2000)).toBe(true);
  await act(async () => putAway());
  await pass(500);
  // Behind a locked phone no timer runs.
  jest.setSystemTime(Date.now() + 9 * 60 * 60_000);
  await act(async () => takeUp());
  // Long enough for the rest of the countdown to run out. A countdown that simply went on would
  // dial now, nine hours late.
  await pass(10_000);
  // No number was dialled, and exactly one alarm stands in for the call that couldn't be made.
  expect([dialled.get().list, mockAlarms.list().length]).toEqual([[], 1]);
  expect([await rider.sees('safety-team-alerted'), await rider.sees('safety-tool-CallPolice')]).toEqual([
    true,
    true,
  ]);
  expect(toasts().at(-1)).toBe('PoliceNotCalled');
  await rider.press('safety-tool-CallPolice');
  await rider.press('safety_call_police_now');
  // A call by the rider's own press dials at once and takes away the toast that said the police
  // had not been called.
  expect([dialled.get().list.length, store.getState().session.toastProps.visible]).toEqual([1, false]);
});

test('who puts the phone away during an SOS before the police are dialled finds that call first when they are back', async () => {
  mockAlarms.add({});
  open(<SafetyTools />);
  expect(await rider.sees('sos-active', 3000)).toBe(true);
  act(showCallingPolice);
  expect(await rider.sees(/police in 4/, 2000)).toBe(true);
  await act(async () => putAway());
  await act(async () => takeUp());
  await pass(10_000);
  // With an SOS already running the missed call isn't made up for unasked. It waits as a button,
  // and its press dials once.
  expect([dialled.get().list, await rider.sees('sos-due-call')]).toEqual([[], true]);
  await rider.press('sos-due-call');
  expect(dialled.get().list).toHaveLength(1);
});

test('the police whom a locked phone couldn’t call have one button, and their usual one once they are called', async () => {
  // Sets the state directly that a locked phone leaves behind, so the view can be checked without
  // a countdown.
  dispatch(sosActions.setIsCallDue(true));
  open(
    <SOSActivatedView
      ride={{ isRideEnded: false, passenger: 'rider' }}
      isNewDesign
      onRecordAudioClick={() => undefined}
    />,
  );
  const buttons = () => screen.getAllByText('Call police').length;
  // The button for the due call replaces the usual one. Two with the same words would make a rider
  // in need wonder which to press.
  expect([buttons(), await rider.sees('sos-due-call')]).toEqual([1, true]);
  await rider.press('sos-due-call');
  expect([buttons(), await rider.sees('sos-due-call')]).toEqual([1, false]);
});

describe('following', () => {
  // The person and the booking that the backend's friend shares. Stories that need somebody else
  // copy it with another personId and bookingId.
  const follower = { personId: 'p-1', bookingId: 'mock-friend-booking', name: 'Nila', mobileNumber: '1' };

  test('a ride outlives an outage, takes one SOS of the follower, and ends only when that is over too', async () => {
    // The phone's clock is slow, which must not make an old position look live.
    mockClock.advance(140 * 60_000);
    friend.sharesRide();
    friend.raisesSos();
    // Only the driver's position fails here, so the ride itself is known and the screen waits for
    // the position instead of giving up.
    backend.answer('POST /ride/:id/driver/location', noNetwork);
    open(<FollowRideWrapper mode="RIDE" defaultFollower={follower} />);
    expect(await rider.sees(/Waiting for the position/, 3000)).toBe(true);
    backend.answer('POST /ride/:id/driver/location');
    expect(await rider.sees(/Live location/, 10_000)).toBe(true);
    await rider.press('SafetyToolsCallPolice');
    await rider.press('SafetyToolsCallSafety');
    await pass(3000);
    // Both calls are dialled, yet a single SOS is created, for the friend's ride. The second press
    // must not raise another alarm for the same trouble.
    expect(dialled.get().list.map(({ number }) => number)).toEqual(['112', '08000000000']);
    expect(backend.bodies('POST /sos/create')).toMatchObject([
      { rideId: 'mock-friend-ride', flow: { tag: 'Police' } },
    ]);
    // The alarm belongs to the friend. Kept as the follower's own it would put their app into an
    // SOS, and the friend's ride must not count among their bookings either.
    expect([store.getState().sos.sosId, selectActiveBookingIds(store.getState())]).toEqual([undefined, []]);

    backend.answer('*', noNetwork);
    await pass(35_000);
    // After 35 seconds without a line the last position is still shown, with its age, and nothing
    // has led to the end screen. Silence is not taken for an arrival.
    expect([await rider.sees('position-age'), replaced.mock.calls]).toEqual([true, []]);
    backend.answer('*');
    friend.arrives();
    await pass(12_000);
    expect(replaced).toHaveBeenCalledWith(
      'EndInfoScreen',
      expect.objectContaining({ mainTextKey: 'Hascompletedtheirridesafely' }),
    );
  });

  test('a location ends with the backend’s own word, not with its trouble', async () => {
    friend.sharesLocation();
    open(<FollowRideWrapper mode="NONRIDE" sosId="mock-sos-001" />);
    expect(await rider.sees(/Following Nila Menon/, 3000)).toBe(true);
    // Three failures in turn: a busy backend, a 404 that carries a web page, and a 404 with the
    // backend's own code. Only the last says that the sharing is unknown. The second could come
    // from something in between, so the status alone must not end the following.
    backend.answer(
      'GET /sos/:id/tracking',
      refusal(503),
      new Response('<html>', { status: 404 }),
      refusal(404, 'SOS_NOT_FOUND'),
    );
    await pass(11_000);
    expect(replaced).not.toHaveBeenCalled();
    await pass(6000);
    expect(replaced).toHaveBeenCalledWith('EndInfoScreen', { mainTextKey: 'LocationSharingNotFound' });
  });

  /** A backend may count the sharing that goes on after an SOS as a plain one again. */
  test.each(['SosActive', 'LiveTracking'] as const)(
    'a friend who is safe stays in sight until the sharing ends, also as %s',
    async sosState => {
      friend.raisesSos();
      await settled(rememberSosFollower('mock-sos-001'));
      const follow = () => open(<FollowRideWrapper mode="NONRIDE" sosId="mock-sos-001" />);
      const listed = () => store.getState().session.sosFollowers.length;
      follow();
      expect(await rider.sees('banner_FollowRideSosOn', 3000)).toBe(true);
      // The alarm is resolved in both rows, while sosState differs. Being safe must therefore be
      // read from the status, or the LiveTracking row would lose the banner.
      mockAlarms.change('mock-sos-001', { status: 'Resolved', sosState });
      expect(await rider.sees('banner_FollowRideSosSafe', 8000)).toBe(true);
      // Leaves the screen within the hour. The friend stays listed, so the follower can return to
      // them.
      await cleanupAsync();
      expect([listed(), toasts()]).toEqual([1, []]);

      jest.setSystemTime(Date.now() + 61 * 60_000);
      follow();
      // After 61 minutes the sharing can still be watched, since the backend hasn't ended it. The
      // friend goes from the list when the screen is left this time.
      expect(await rider.sees('banner_FollowRideSosSafe', 3000)).toBe(true);
      await cleanupAsync();
      expect(listed()).toBe(0);
    },
  );

  test('a friend who needs help again is on home once, and the card leads to that alarm', async () => {
    const opened = jest.spyOn(screens, 'navigate').mockReturnValue();
    friend.raisesSos();
    await settled(rememberSosFollower('mock-sos-001'));
    noteSafe('mock-sos-001');
    // A new alarm of the same person under another id. The first has been noted as safe but is
    // still within its hour, so both are known at this point.
    const { id: sosId } = mockAlarms.add({ personId: 'mock-contact-001' });
    await settled(rememberSosFollower(sosId));
    renderInApp(<SharedRides />);
    // One card for the person, not one for each alarm, and it has to lead to the open alarm. The
    // old one would show a friend who is safe.
    expect(screen.getAllByTestId('home_shared_location_book_now')).toHaveLength(1);
    await rider.press('home_shared_location_book_now');
    expect(opened).toHaveBeenCalledWith('followRide', { mode: 'NONRIDE', sosId });

    noteSafe(sosId);
    jest.setSystemTime(Date.now() + 61 * 60_000);
    // Nothing is dispatched after the date has moved, so the selector itself has to weigh the
    // time.
    expect(selectFollowsSomebody(store.getState())).toBe(false);
  });

  test.each(['SosActive', 'LiveTracking'] as const)(
    'whoever became safe while the app was closed doesn’t stay on home, as %s',
    async sosState => {
      friend.raisesSos();
      await settled(rememberSosFollower('mock-sos-001'));
      // The change happens before the listener is mounted, so no message about it is heard. The
      // listener has to ask, and the hour then runs from there.
      mockAlarms.change('mock-sos-001', { status: 'Resolved', sosState });
      renderInApp(<SafetyListener />);
      await pass(1000);
      jest.setSystemTime(Date.now() + 61 * 60_000);
      expect(selectFollowsSomebody(store.getState())).toBe(false);
    },
  );

  test('what was shared while the app was starting or away is on home when the rider comes back, and what is over isn’t', async () => {
    // Counts the cards on home, shared locations first and shared rides second: [1, 0] is one
    // location and no ride.
    const seen = () =>
      ['home_shared_location_book_now', 'home_shared_rides_book_now'].map(
        id => screen.queryAllByTestId(id).length,
      );
    const inNeed = () => screen.queryAllByText(/needs help/).length;
    friend.raisesSos();
    await pass(500);
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    await pass(3000);
    expect([seen(), inNeed()]).toEqual([[1, 0], 1]);

    // Told of it once more on a bad line, they need help all the same, and come before
    // whoever only shares where they are.
    backend.answer('GET /sos/:id/tracking', refusal(400));
    friend.raisesSos();
    const other = {
      sosId: 'other',
      personId: 'p-9',
      sharerPersonId: 'p-2',
      personName: 'Ravi',
      phoneNumber: '2',
    };
    // Somebody who only shares where they are, added last. The order of the sharers below puts the
    // friend in need first.
    dispatch(sessionActions.addSosFollower(other));
    await pass(1000);
    const names = selectSharers(store.getState()).map(({ personName }) => personName);
    expect([names, inNeed()]).toEqual([['Nila Menon', 'Ravi'], 1]);
    // Ends the detour: the second person goes and the lookup answers again, so the counts that
    // follow concern one friend.
    dispatch(sessionActions.removeSosFollower(other.sosId));
    backend.answer('GET /sos/:id/tracking');

    // Safe and then in need again, with the count going to 0 and back to 1. Having been safe once
    // must not hide a new call for help.
    for (const [deed, count] of [
      ['isSafe', 0],
      ['raisesSos', 1],
    ] as const) {
      friend[deed]();
      await pass(1000);
      expect(inNeed()).toBe(count);
    }

    friend.isSafe();
    friend.sharesRide();
    await pass(1000);
    expect([seen(), inNeed()]).toEqual([[1, 1], 0]);
    friend.raisesSos();
    await pass(1000);
    expect(inNeed()).toBe(1);
    friend.isSafe();

    act(() => void dispatch(sessionActions.setAppState('background')));
    // Switches the phone's line and the list of followed rides together. With a line the backend
    // says that no ride is shared any more, and without one the request fails.
    const connect = async (isConnected: boolean) => {
      jest.mocked(NetInfo.fetch).mockResolvedValue({ isConnected } as NetInfo.NetInfoState);
      backend.answer('GET /follow/ride', isConnected ? [] : noNetwork);
      await act(networkInfo.refresh);
      await pass(1000);
    };
    await connect(false);
    act(() => void dispatch(sessionActions.setAppState('active')));
    await pass(20_000);
    // An unanswered request says nothing about the rides, so both cards stay for as long as there
    // is no line.
    expect(seen()).toEqual([1, 1]);
    await connect(true);
    // The empty list removes the ride's card alone. The shared location isn't part of that answer
    // and stays.
    expect(seen()).toEqual([1, 0]);
  });

  test('of several people who share a ride, the list says where each goes, and who needs help', async () => {
    friend.sharesRide();
    const other = { ...follower, personId: 'p-2', bookingId: 'other', name: 'Ravi' };
    backend.answer('GET /follow/ride', [follower, other]);
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    await rider.press('home_shared_rides_view_all');
    expect(await rider.sees(/^Nila → \w/, 3000)).toBe(true);
    friend.raisesSos();
    expect([await rider.sees(/^Nila needs help$/, 3000), await rider.sees(/^Ravi needs help$/)]).toEqual([
      true,
      false,
    ]);
  });

  test('whoever gets no messages finds the ride that was shared with them when they come back to the app', async () => {
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    await pass(1000);
    act(() => void dispatch(sessionActions.setAppState('background')));
    // Answers with the ride only once the app is in the background, and no message is sent. Coming
    // back must therefore ask for the list by itself.
    backend.answer('GET /follow/ride', [follower]);
    act(() => void dispatch(sessionActions.setAppState('active')));
    expect(await rider.sees('home_shared_rides_book_now', 3000)).toBe(true);
  });

  test('a call for help that was told five times before the app had started is looked up once', async () => {
    // Five messages about one alarm arrive before anything listens. When the listener takes them
    // up, they must become one lookup and one sharer.
    for (let i = 0; i < 5; i++) friend.raisesSos();
    await pass(500);
    renderInApp(<SafetyListener />);
    await pass(3000);
    expect(backend.calls('GET /sos/:id/tracking')).toHaveLength(1);
    expect(selectSharers(store.getState())).toHaveLength(1);
  });

  test('a shared ride stays on home when the profile is changed, or was asked for before', async () => {
    // Holds the profile that is asked for before the friend shares anything, so it can be answered
    // later with what was true at that time.
    const asked = backend.hold('GET /profile');
    const refreshed = refreshProfile();
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    await pass(500);
    // A copy from before the sharing. It is the outdated answer that the held request will
    // receive.
    const before = { ...mockRider.get() };
    friend.sharesRide();
    await pass(1000);
    // The old profile arrives after the ride has been shared and names no such ride. Taken at its
    // word it would remove the card from home.
    asked[0]?.answer(before);
    await settled(refreshed);
    const isSeenAfterRefresh = await rider.sees('home_shared_rides_book_now');
    act(() => sendProfile('HINDI'));
    expect([isSeenAfterRefresh, await rider.sees('home_shared_rides_book_now')]).toEqual([true, true]);
  });

  test('a friend who needs help stays on home when their ride ends, until they are safe, and the map isn’t called live', async () => {
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    // The order tells the story: the ride is shared, help is called for, and only then is the
    // friend let out. The end of the ride must not be taken for the end of the need.
    for (const deed of ['sharesRide', 'raisesSos', 'isLetOut'] as const) {
      friend[deed]();
      await pass(1000);
    }
    // Asks for the followers again, and the profile after that. Either answer could drop a friend
    // whose ride is over, but they still need help.
    void learnFollowers();
    await pass(1000);
    await settled(refreshProfile());
    expect(await rider.sees(/needs help/)).toBe(true);
    await cleanupAsync();

    open(<FollowRideWrapper mode="RIDE" defaultFollower={follower} />);
    expect(await rider.sees(/Their ride has ended/, 3000)).toBe(true);
    expect([await rider.sees('banner_FollowRideSosOn'), await rider.sees(/Live location/)]).toEqual([
      true,
      false,
    ]);
    friend.isSafe();
    await pass(12_000);
    // Twelve seconds are enough here, with no hour to wait as for a shared location: the ride is
    // over and the friend is safe, so nothing is left to follow.
    expect(selectFollowsSomebody(store.getState())).toBe(false);
  });

  test('a friend without a ride is taken off the list once the backend no longer names them', async () => {
    // A follower entry without a booking, of somebody the backend doesn't name. It has no ride
    // whose end could remove it, so the fresh list has to.
    changeRider.setFollowers([{ personId: 'p-2', name: 'Ravi' }]);
    void learnFollowers();
    await pass(1000);
    expect(selectFollowsSomebody(store.getState())).toBe(false);
  });

  test('home says that a friend needs help though their ride was being looked up, and though it can’t be afterwards', async () => {
    friend.sharesRide();
    const { data } = await settled(
      dispatch(followRideApi.endpoints.getFollowedBooking.initiate(follower.bookingId)),
    );
    const asked = backend.hold('POST /rideBooking/:id');
    renderInApp(
      <>
        <SafetyListener />
        <SharedRides />
      </>,
    );
    await pass(1000);
    // Copied because asked goes on growing. The copy separates the lookups sent before the alarm
    // from those sent after it.
    const before = [...asked];
    friend.raisesSos();
    await pass(1000);
    // The newer lookups are answered first, with the SOS, and the older ones last, without it. The
    // late old answer must not wipe out the call for help.
    for (const { answer } of asked.slice(before.length)) answer({ ...data, sosStatus: 'Pending' });
    for (const { answer } of before) answer({ ...data });
    await pass(500);
    expect([before.length > 0, await rider.sees(/needs help/)]).toEqual([true, true]);

    // From now on the booking can't be looked up at all. A failed lookup leaves what is known
    // about the friend as it was.
    backend.answer('POST /rideBooking/:id', refusal(500));
    void learnFollowers();
    await pass(1000);
    expect(await rider.sees(/needs help/)).toBe(true);
  });

  test.each([
    ['given back', { status: 'REALLOCATED' }, 'FollowedRideHasNextDriver'],
    [
      'taken over by a better driver',
      { status: 'CANCELLED', supersededByBookingId: 'b-2' },
      'FollowedRideHasNextDriver',
    ],
    ['cancelled', { status: 'CANCELLED' }, 'FollowedRideWasCancelled'],
  ])('a ride that is %s is said to be so', async (_, changes, mainTextKey) => {
    friend.sharesRide();
    const { data } = await settled(
      dispatch(followRideApi.endpoints.getFollowedBooking.initiate(follower.bookingId)),
    );
    // Lays the row's changes over the friend's own booking. Two rows have the status CANCELLED,
    // and supersededByBookingId alone decides whether the follower reads of a next driver or of a
    // cancelled ride.
    backend.answer('POST /rideBooking/:id', { ...data, ...changes });
    open(<FollowRideWrapper mode="RIDE" defaultFollower={follower} />);
    await pass(6000);
    expect(replaced).toHaveBeenCalledWith('EndInfoScreen', { mainTextKey });
  });

  test('a round trip that is over has ended where it began', async () => {
    friend.sharesRide();
    const { data } = await settled(
      dispatch(followRideApi.endpoints.getFollowedBooking.initiate(follower.bookingId)),
    );
    // A returnStartedAt marks the rides as being on their way back. Without it the completed
    // booking would be an ordinary one that ends at its destination.
    const rideList = data?.rideList.map(ride => ({ ...ride, returnStartedAt: ride.createdAt }));
    backend.answer('POST /rideBooking/:id', { ...data, status: 'COMPLETED', rideList });
    open(<FollowRideWrapper mode="RIDE" defaultFollower={follower} />);
    await pass(6000);
    // The first stop may be anything, but the second has to carry the title of the place where the
    // booking began.
    const places = [expect.anything(), expect.objectContaining({ area: data?.fromLocation?.title })];
    expect(replaced).toHaveBeenCalledWith(
      'EndInfoScreen',
      expect.objectContaining({ destinationStops: places }),
    );
  });
});
