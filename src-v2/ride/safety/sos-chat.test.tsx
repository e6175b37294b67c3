/*
 * Checks the chats between the rider and a contact around an SOS: which channel a message goes
 * through, and which chat a tapped notification opens. Each test starts a mock ride and plays the
 * contact by writing straight into the mock documents. The SOS tests then raise the alarm through
 * the screen before any message is exchanged. What the rider writes is read back from the same
 * documents, so both directions are covered.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { cleanupAsync } from '@testing-library/react-native/pure';
import { readPush } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { chatKinds } from '@/chat/chat-kinds';
import { messagesPath } from '@/chat/store/chat-message';
import { mockDocuments } from '@/devtools/mock-backend/chat/mock-documents';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { selectSosId } from '@/safety/sos/sos-slice';
import { SafetyTools } from '@/safety/tools/SafetyTools';
import { handleNotificationTap } from '@/shell/notifications/tap-destinations';
import { fakeLocationService } from '@/testing/fake-location-service';
import { riderId, startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { SafetyListener } from './SafetyListener';
import { ContactChat } from './sharing/ContactChat';

const Stack = createNativeStackNavigator();
/** The last contact who has the app. */
const friend = 'mock-contact-9999944443';

afterEach(cleanupAsync);

/**
 * Brings the app to a ride in progress and returns its ids. The fake location service is set up
 * before the story starts.
 */
async function ride(story = 'safety') {
  fakeLocationService();
  await startStory(story);
  startMockRide('RIDE_IN_PROGRESS');
  const { bookingId, rideId } = scenarioEngine.getState();
  // Stops at once if the story gave no ride, and lets the ids be used as plain strings from here
  // on.
  if (!bookingId || !rideId) throw new Error('There is no ride');
  changeRider.addActiveBookingIds(bookingId);
  // Loads the booking into the store and waits for it, so that what is rendered next finds the
  // ride there.
  await settled(dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId)));
  return { bookingId, rideId };
}

test('a chat that the end of its ride has closed doesn’t open over the next one', async () => {
  const { bookingId } = await ride();
  // ContactChat opens for the contact held in the session, so setting one is enough to show it.
  dispatch(sessionActions.setCurrentEmergencyContact({ mobileNumber: '1', contactPersonId: friend }));
  renderInApp(<ContactChat bookingId={bookingId} />);
  expect(await rider.sees('chat-input')).toBe(true);
  // Unmounting first makes the second render start from the store alone, with no state left over
  // in the component.
  await cleanupAsync();
  leaveSearch('ride_rated');
  // The booking id is the same as before, so it is `leaveSearch` that has to have closed the chat.
  renderInApp(<ContactChat bookingId={bookingId} />);
  expect(await rider.sees('chat-input')).toBe(false);
});

/**
 * Raises the alarm as the rider would, by the button. The listener is mounted next to the tools,
 * and the tools stand in a navigator's screen.
 */
async function raiseSos(bookingId: string) {
  renderInApp(
    <>
      <SafetyListener />
      <Stack.Navigator>
        <Stack.Screen name="tools">{() => <SafetyTools bookingId={bookingId} />}</Stack.Screen>
      </Stack.Navigator>
    </>,
  );
  await rider.press('safety_sos_button');
  // Waits for the active stage, so the steps that follow can count on the SOS being there.
  expect(await rider.sees('sos-active', 9000)).toBe(true);
}

/** The friend writes, and the rider taps the notification. */
async function readsTapped(channel: string, channelId?: string) {
  const answer = { message: 'I am calling the police', sentBy: friend, timestamp: Date.now() };
  // The message is written before the tap, so the chat has it as soon as it opens.
  mockDocuments.write(messagesPath(channel), { answer });
  // Without a `channelId` the push names no channel, and the app has to find the chat itself. The
  // callers use both forms.
  const push = pushDataOf({ type: 'CHAT_MESSAGE', entity: { source: 'TRUSTED_CONTACT', channelId } });
  await settled(handleNotificationTap(readPush(push), 'tap_background'));
  expect(await rider.sees(/calling the police/, 3000)).toBe(true);
}

test('during an SOS in a ride, the rider and whoever follows the ride read one another', async () => {
  const { bookingId, rideId } = await ride();
  await raiseSos(bookingId);
  await rider.press('floating_menu_chat');
  await rider.type('chat-input', 'The doors are locked');
  await rider.press('chat-send-button');
  await pass(2000);
  // The channel is worked out from the friend's side, with the rider as partner. Finding the
  // rider's message there shows that both sides arrive at the same channel.
  const channel = chatKinds.follower.channel(rideId, { me: friend, partner: riderId() });
  const messages = () => Object.values(mockDocuments.read(messagesPath(channel)));
  expect(messages()).toMatchObject([{ message: 'The doors are locked' }]);

  await rider.press('close-chat-button');
  await pass(1000);
  // The chat must be closed before the tap, or the message could be seen without the notification
  // having opened anything.
  expect(await rider.sees('chat-input')).toBe(false);
  await readsTapped(channel);
});

test('a contact who was told of the SOS alone, and not of its ride, is read and answered where they write', async () => {
  const { bookingId } = await ride();
  await raiseSos(bookingId);
  const sosId = selectSosId(store.getState()) ?? '';
  // This channel hangs on the SOS and not on the ride, as the contact knows nothing of the ride.
  // The push therefore has to carry it.
  const channel = chatKinds.sosFollower.channel(sosId, { me: friend, partner: riderId() });
  await readsTapped(channel, channel);
  await rider.type('chat-input', 'Thank you');
  await rider.press('chat-send-button');
  await pass(2000);
  const written = Object.values(mockDocuments.read(messagesPath(channel))).map(({ message }) => message);
  // The friend's own message lies in this channel too, so the check asks for the reply among
  // others.
  expect(written).toContain('Thank you');
});

test('the classic SOS screen, which lists no chats, opens that of a tapped message', async () => {
  const { bookingId, rideId } = await ride('safety-classic');
  await raiseSos(bookingId);
  // The push names no channel here, so the chat has to be found through the ride even though this
  // screen has no list to open it from.
  await readsTapped(chatKinds.follower.channel(rideId, { me: friend, partner: riderId() }));
});
