/*
 * Plays whole stories in the rendered app about logging out, or losing the session, while
 * something is still going on: a ride, an SOS, a friend's SOS or a call that waits. The mock
 * backend is switched in the middle of a story to end the session or restart a ride. Signing in
 * goes straight through authValidation, without the onboarding forms.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { storePendingRequest } from '@/app/http/connection/pending-requests';
import { navigate } from '@/app/routes/navigate';
import { setStringItem } from '@/app/storage/storage';
import { authValidation } from '@/auth/session/auth-validation';
import { mockRider } from '@/devtools/mock-backend/mock-rider';
import { pushDataOf } from '@/devtools/mock-backend/pushes/send-push';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { friend } from '@/devtools/mock-backend/safety/mock-friend';
import { phonePushes } from '@/testing/fake-notifications';
import { riderId, signedInRider, startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(180_000);
// The pure entry of the testing library doesn't clean up by itself, so each app is unmounted here
// before the next story starts.
afterEach(cleanupAsync);

/**
 * Waits up to 20 seconds for the sign, as several steps may lie between a press and what it shows.
 */
const sees = async (sign: string | RegExp) => expect(await rider.sees(sign, 20_000)).toBe(true);

async function signIn(id = 'p1') {
  const person = { id, firstName: 'Asha', maskedMobileNumber: '984****345' };
  // The mock backend has to know the same person, or its answers would contradict the sign-in that
  // follows.
  mockRider.update(person);
  await act(async () => authValidation({ token: 'mock-auth-2', person }, { channel: 'otp' }));
}

test('a ride is named before logging out, and goes on after signing in', async () => {
  await startStory('driver-on-the-way');
  turn('setDriving', false);
  await renderApp();
  await sees(/Your driver is/);
  await act(async () => navigate('profileTab_homeScreen'));
  await rider.press('log-out');
  // Anchored at both ends, so that a longer text with these words in it doesn't count as the
  // notice.
  await sees(/^Ride in progress$/);
  await rider.press('logout_confirm_button');
  await eventually(() => expect(riderId()).toBe(''));

  // The mock backend forgets a ride when its rider logs out, so the ride is started again as if it had gone
  // on.
  startMockRide('DRIVER_ASSIGNED');
  await signIn();
  await sees(/Your driver is/);
});

test('an SOS that can’t be sent since the session has ended says so, and whoever has left it can log out', async () => {
  await startStory('driver-on-the-way');
  turn('setDriving', false);
  await renderApp();
  await sees(/Your driver is/);
  await rider.press('ride_confirmed_safety');
  await rider.press('safety_sos_button');
  // The session ends only after the SOS button is pressed, so the app learns of it while the SOS
  // is under way.
  turn('endSession');
  await sees(/^Your session has ended, so your SOS can’t be sent/);
  await rider.press('safety_back');
  await act(async () => navigate('profileTab_homeScreen'));
  await rider.press('log-out');
  await sees(/^SOS is active$/);
  await rider.press('logout_confirm_button');
  await eventually(() => expect(riderId()).toBe(''));
});

test.each([
  ['opens after signing in', 'p1', true],
  ['doesn’t open for somebody else', 'p2', false],
])('a friend’s SOS that was tapped after the session had ended %s', async (_, who, isOpened) => {
  await startStory('first-start');
  // The phone remembers p1 as the rider who is expected back. The tapped SOS is kept for that
  // rider, so p2 must not see it.
  setStringItem('RIDER_TO_RETURN', 'p1');
  await renderApp();
  await sees('onboarding_get_started_transit');
  friend.sharesLocation();
  // Tapped while nobody is signed in, so the message has to wait for the sign-in below.
  phonePushes.tap(pushDataOf({ type: 'SOS_TRIGGERED', entity: { sosId: 'mock-sos-001' } }));
  await pass(1000);
  await signIn(who);
  // For p2 the whole 20 seconds have to go by before the absence counts.
  expect(await rider.sees(/Following Nila Menon/, 20_000)).toBe(isOpened);
});

test('who logs out gets no more messages here, also if what still waits finds that their session has ended', async () => {
  await signedInRider();
  setStringItem('FCM_TOKEN', 'first-token');
  await renderApp();
  // By then the app has come to rest, and no other call finds it out.
  await pass(5000);
  await act(async () => navigate('profileTab_homeScreen'));
  await rider.press('log-out');
  await sees('logout_confirm_button');
  // Ended only when the dialog is open, so that opening it can't reveal the lost session.
  turn('endSession');
  // This waiting call is what meets the ended session during the log-out.
  storePendingRequest({ endpoint: 'savedLocationPost', mutationConfig: { body: {} } }, {});
  await rider.press('logout_confirm_button');
  await pass(5000);
  // Both must hold: the rider is gone from the app, and pushes no longer reach the phone.
  expect([riderId(), phonePushes.isReached]).toEqual(['', false]);
});
