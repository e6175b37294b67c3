/*
 * Plays the rider's contact with the driver against a mocked backend, voice line and document
 * store: calls both ways, the chat, the notice about sharing a number, and special assistance.
 * Most tests begin with waitForDriver, then act through the rider's presses and the story's turns,
 * and check the screen, the store and the mocks' own records. The voice line, the store and the
 * toasts are shared state, so each test has to be unmounted and settled before the next one
 * starts.
 */
import { act, cleanupAsync, screen, within } from '@testing-library/react-native/pure';
import { changeRider } from '@/app/rider/change-rider';
import {
  selectBookingId,
  selectShareNumberNoticeRideIds,
  selectUserProfile,
} from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { loggingOutUser } from '@/auth/session/log-out';
import { bookingActions } from '@/booking/store/booking-slice';
import { chatActions, selectChatSessionWithId } from '@/chat/store/chat-slice';
import { line, mockVoiceClient } from '@/devtools/mock-backend/calls/mock-voice';
import { mockDocuments } from '@/devtools/mock-backend/chat/mock-documents';
import { microphonePermission } from '@/platform/permissions/media-permissions';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { activateSos } from '@/safety/sos/countdown';
import { backend, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { RideBanner } from '../../banners/RideBanner';
import { selectOpenSheet } from '../../shared/open-sheet';
import { formatCallDuration } from '../call/in-app/CallStatus';
import { registerForCalls } from '../call/in-app/ride-calls';
import { isShareNumberNoticeScheduled } from '../consent/notice-schedule';

const SETTINGS = 'PUT /profile/updateEmergencySettings';
/**
 * A function, so that each check reads the registrations as they are then.
 */
const callers = () => Object.values(line.registrations);

/**
 * Brings the app to a ride whose driver is on the way. What `arrange` sets up lands after the
 * story has started and before the first render, so it already holds for requests sent while the
 * app comes up. It returns once the floating menu shows and exactly one caller is registered,
 * since calls need that registration.
 */
async function waitForDriver(arrange?: () => void) {
  await startStory('driver-on-the-way');
  arrange?.();
  await renderApp();
  expect(await rider.sees('floating-menu', 20_000)).toBe(true);
  await eventually(() => expect(callers()).toHaveLength(1));
  await pass(2000);
}

/**
 * Needs the floating menu on screen. The wait at the end gives the call time to connect or to
 * fail.
 */
async function callInApp() {
  await rider.press('floating_menu_call');
  await rider.press('call_driver_in_app');
  await pass(4000);
}

jest.setTimeout(180_000);
// The `pure` entry of the testing library doesn't unmount by itself, so it is done here. The mocks
// are restored last, because what unmounting sets off may still reach them during the two seconds.
afterEach(async () => {
  await cleanupAsync();
  await pass(2000);
  jest.restoreAllMocks();
});

test('a call is muted, held, put on the speaker, minimised, brought back and ended', async () => {
  await waitForDriver();
  const connect = jest.spyOn(mockVoiceClient, 'connect');
  // Fails only the first attempt; the second callInApp reaches the mock's own connect.
  connect.mockRejectedValueOnce(new Error('No route'));
  await callInApp();
  expect(await rider.sees(/The call didn’t go through/)).toBe(true);

  await callInApp();
  expect(connect.mock.lastCall?.[1]).toMatchObject({ user: 'CUSTOMER', CallerName: 'Driver' });
  // Minimising comes last, as it takes away the screen that holds the other buttons.
  for (const key of ['call_mute', 'call_hold', 'call_speaker', 'call_minimise']) await rider.press(key);
  expect(line).toMatchObject({
    call: { state: 'connected', isMuted: true, isOnHold: true },
    audioDevice: 'speaker',
  });
  // The screen is gone while the line is still connected: minimising must not hang up.
  expect(await rider.sees('call-screen')).toBe(false);

  // With a call under way the same menu button leads back to it, so the hang-up button can be
  // pressed next.
  await rider.press('floating_menu_call');
  await rider.press('call_hangup');
  await pass(2000);
  // Speaker and mute must not outlast the call, or the next one would start with them.
  expect(line).toMatchObject({ call: { state: 'disconnected' }, audioDevice: 'earpiece' });
  expect(store.getState().voiceCall).toMatchObject({ callState: 'idle', isMuted: false });
});

test('the driver’s call can be refused, given up or taken, and logout leaves no call and no listener', async () => {
  await waitForDriver();
  const said = jest.spyOn(screenReader, 'announce');
  // Three ways for a ringing call to end unanswered: the rider refuses, the driver gives up, or
  // the rider accepts while the microphone is blocked. The blocked answer is given once, so the
  // call accepted after the loop connects.
  const endings = [
    () => rider.press('call_reject'),
    () => rider.turn('driverHangsUp'),
    async () => {
      jest.spyOn(microphonePermission, 'check').mockResolvedValueOnce('blocked');
      await rider.press('call_accept');
    },
  ];
  for (const end of endings) {
    await rider.turn('driverCalls');
    expect(await rider.sees('call_accept')).toBe(true);
    await end();
    expect(await rider.sees('call-screen')).toBe(false);
  }
  // One announcement for each of the three calls, counted before the fourth one rings.
  expect(said.mock.calls.filter(([text]) => text === 'Your driver is calling')).toHaveLength(endings.length);
  // Only the call that nobody has answered.
  expect(toasts().filter(key => key === 'MissedCall')).toHaveLength(1);
  await rider.turn('driverCalls');
  await rider.press('call_accept');
  expect(line.call?.state).toBe('connected');

  // Shows that a chat is being listened to before logout; otherwise the empty list below would
  // prove nothing.
  expect(mockDocuments.listenedPaths()).toHaveLength(1);
  act(() => loggingOutUser(dispatch));
  await pass(1000);
  expect([line.call?.state, callers(), mockDocuments.listenedPaths()]).toEqual(['disconnected', [], []]);
});

test('a call from the driver covers no SOS: it rings beside it, and comes to the front once that is over', async () => {
  await waitForDriver();
  act(() => activateSos('shake', { isRideEnded: false, passenger: 'rider' }));
  await pass(500);
  await rider.turn('driverCalls');
  // Read as a pair: the full call screen first, the small call beside the SOS second. Exactly one
  // of them may show, so the pair flips from false, true to true, false.
  const shown = async () => [await rider.sees('call-screen'), await rider.sees('at-hand-call')];
  expect(await shown()).toEqual([false, true]);
  expect(screen.getByTestId('at-hand-call')).toHaveTextContent('Your driver is calling');
  await rider.press('safety_cancel_sos');
  await rider.press('safety_back');
  await eventually(async () => expect(await shown()).toEqual([true, false]));
});

test('each ride registers under its own driver, also when the last one’s token comes late', async () => {
  await startStory('home');
  // Holds the token requests open, so that the test decides the order of their answers.
  const tokens = backend.hold('GET /call/twillio/accessToken');
  registerForCalls('first', 'Imran');
  const end = registerForCalls('second', 'Anitha');
  await pass(100);
  // Answers the second ride first and the first ride last. Each token is its own ride's id, so a
  // late 'first' taking over would show up in the registrations.
  for (const held of [...tokens].reverse()) held.answer(new Response(`"${held.query.bapRideId}"`));
  await pass(100);
  expect(line.registrations).toEqual({ second: 'Anitha' });
  // Ending the second ride has to leave nothing behind, the overtaken first one included.
  end();
  await pass(100);
  expect(line.registrations).toEqual({});
});

test('a tapped push opens the chat, another ride’s push can’t move it, and the trip’s start closes it', async () => {
  await waitForDriver();
  // Kept from before the push, to show afterwards that the chat still listens to the same driver's
  // channel.
  const paths = mockDocuments.listenedPaths();
  // Names another booking and channel. Tapping it may open the current ride's chat, but its
  // channelId must not reach startChat.
  const push = { type: 'CHAT_MESSAGE', entityIds: 'earlier-booking', entity: { channelId: 'earlier' } };
  await rider.turn('sendPush', push);
  await rider.turn('tapPush', push);
  expect(await rider.sees('chat-card', 5000)).toBe(true);
  expect(mockDocuments.listenedPaths()).toEqual(paths);
  // Who is writing learns that the driver is there.
  await rider.turn('setPhase', 'DRIVER_ARRIVED');
  // Looks only inside the chat's own state line, so the same words elsewhere on the screen don't
  // count, and finds that line anew on each try.
  const news = () => within(screen.getByTestId('chat-ride-state'));
  await eventually(() => expect(news().getByText('Your driver has arrived')).toBeTruthy());
  await rider.turn('driverWrites');
  expect(await rider.sees('chat-message-receive', 5000)).toBe(true);

  await rider.turn('setPhase', 'RIDE_IN_PROGRESS');
  await eventually(() => expect(selectOpenSheet(store.getState())).toBeUndefined());
  expect(screen.queryByTestId('floating-menu')).toBeNull();
  // The rider has read it in the open chat.
  expect(await rider.sees('chat-bar', 2000)).toBe(false);
  await rider.turn('setPhase', 'RIDE_COMPLETED');
  await eventually(() => expect(callers()).toEqual([]));
});

test('the chat closes when its driver leaves in silence: nobody would read what is written', async () => {
  await waitForDriver();
  await rider.press('chat-entry-button');
  expect(await rider.sees('chat-card', 5000)).toBe(true);
  const bookingId = selectBookingId(store.getState());
  // Sets only the flag, with no push or message, so the chat has to close from the store's change
  // alone.
  act(() => void dispatch(bookingActions.setIsSilentReallocation({ id: bookingId, payload: true })));
  await eventually(() => expect(selectOpenSheet(store.getState())).toBeUndefined());
  expect(toasts()).toContain('ConnectingYouToYourDriver');
});

// Each row holds the end of the test's name, the backend's answers in order, and how many rides
// are then noted as told. The empty list sets no special answer.
test.each([
  ['is saved', [], 1],
  ['is refused', [refusal(500)], 0],
])('a rider who never chose is opted in once, and told only if that %s', async (_, answers, rides) => {
  await waitForDriver(() => backend.answer(SETTINGS, ...answers));
  // Compares the whole list of requests, so a second attempt after the refusal would fail the test
  // too.
  expect(backend.bodies(SETTINGS)).toEqual([{ consentToShareMobileNumber: true }]);
  expect(selectShareNumberNoticeRideIds(store.getState())).toHaveLength(rides);
  expect(screen.queryAllByTestId('share_number_notice_manage')).toHaveLength(rides);
});

// In the first row rides 0 and 1 are told in a row; then two are skipped before each of three
// more, which gives 4, 7 and 10. In the third, -3 counts as no rides in a row, so the first gap
// starts at once and 2 and 5 are told.
test.each([
  [2, 3, 2, [0, 1, 4, 7, 10]],
  [1, 2, 0, [0, 1, 2]],
  [-3, 2, 2, [2, 5]],
  [0, 0, 0, []],
])(
  '%i rides in a row, then %i with gaps of %i, tell of the number on %j',
  (consecutiveRides, spacedRides, gapRides, told) => {
    // Runs from -1 to 18, so a ride that isn't found in a list, index -1, is covered and must
    // never be told.
    const indexes = Array.from({ length: 20 }, (_, i) => i - 1);
    expect(
      indexes.filter(i => isShareNumberNoticeScheduled(i, { consecutiveRides, spacedRides, gapRides })),
    ).toEqual(told);
  },
);

test('a call shows hours only once it has lasted one', () => {
  // 3725 seconds are one hour, two minutes and five seconds; 65 stay without an hours part.
  expect([65, 3725].map(formatCallDuration)).toEqual(['01:05', '01:02:05']);
});

test('nobody tells the driver of a rider’s special assistance, so the rider is led to say it', async () => {
  await waitForDriver();
  const profile = selectUserProfile(store.getState());
  act(() => {
    // Both are needed for this case: the profile says that there is a disability, the special
    // assistance says which.
    if (profile) changeRider.setProfile({ ...profile, hasDisability: true });
    changeRider.setSpecialAssistance({ id: '2', description: 'Hearing Impairment (Deaf/Mute)' });
  });
  const bookingId = selectBookingId(store.getState()) ?? '';
  // Tests have no sheet that would show its banner.
  renderInApp(<RideBanner bookingId={bookingId} />);
  expect(await rider.sees(/^Special assistance: On • Deaf$/)).toBe(true);
  await rider.press('top_banner');
  const { draft, currentUser: sentBy } = selectChatSessionWithId(store.getState(), bookingId);
  expect([draft, selectOpenSheet(store.getState())]).toEqual([
    expect.stringContaining('I’m deaf or hard of hearing'),
    'chat',
  ]);
  // Puts the drafted wish into the chat as an unsent message of the session's own user. That alone
  // takes the banner away, without waiting for delivery.
  const payload = { id: 'wish', record: { message: draft, sentBy, timestamp: 1 } };
  act(() => void dispatch(chatActions.addUnsent({ id: bookingId, payload })));
  expect(await rider.sees('top_banner')).toBe(false);
});
