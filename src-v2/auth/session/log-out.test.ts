/*
 * Checks what a device keeps of a rider after a log-out, after a log-out whose answer got lost,
 * and after the backend has ended the session. The tests set what the mock backend answers, let
 * time pass and then look mainly at three things: riderId(), which is empty once nobody is signed
 * in, phonePushes.isReached, which tells whether messages still get to this phone, and the
 * snackbar texts collected in said.
 */
import { takeUnheard } from '@/app/push/push-intake';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { selectUserId } from '@/app/rider/user-selectors';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { installSnackbarHost } from '@/design/snackbar/snackbar-host';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { hostEvents } from '@/platform/host/host-events';
import { push } from '@/platform/push/push';
import { watchFailedCalls } from '@/shell/start/watch-failed-calls';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { phonePushes } from '@/testing/fake-notifications';
import { freshApp, riderId, signedInRider } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { authApi } from '../auth-endpoints';
import { authValidation } from './auth-validation';
import { leaveBy } from './leave-by';
import { signOutForGood } from './sign-out-for-good';

watchFailedCalls();

const signedInWithAddress = async () => {
  await signedInRider();
  // Without a stored address giveUpPushAddress returns at once, and isReached would tell nothing
  // about it.
  setStringItem('FCM_TOKEN', 'first-token');
};
/**
 * Stands for any call that may find the token refused. The error is swallowed, as only its effect
 * on the session matters here.
 */
const asksAnything = () => settled(refreshProfile().catch(() => {}));

test('the next rider finds and gets no messages of the one who has logged out, nor a tap or their place', async () => {
  await signedInWithAddress();
  await settled(push.show({ title: 'Your driver: I am at the gate', data: { bookingId: 'b-1' } }));
  expect(phonePushes.shown).toHaveLength(1);
  phonePushes.launchingTap = { bookingId: 'b-1' };
  setStringItem('LAST_KNOWN_LAT', '12.97');
  signOutForGood();
  await pass(0);
  expect(phonePushes).toMatchObject({ shown: [], launchingTap: undefined, isReached: false });
  expect(getStringItem('LAST_KNOWN_LAT')).toBeUndefined();
});

test('on a shared computer, signing in ends the session that another rider has begun in another tab, and no other', async () => {
  for (const [inOtherTab, ended] of [
    ['nila', ['nilas-token']],
    ['asha', []],
  ] as const) {
    // The store must hold no token, or forgetRiderOfOtherTab returns before it looks at the stored
    // one.
    freshApp();
    // The refusal concerns the other tab's token, so the new rider must still be signed in at the
    // end.
    backend.answer('POST /auth/logout', refusal(401));
    setStringItem('REGISTRATION_TOKEN', `${inOtherTab}s-token`);
    setStringItem('USER_ID', inOtherTab);
    authValidation(
      { token: 'mock-auth-9', isPersonBlocked: false, person: { id: 'asha' } },
      { channel: 'otp' },
    );
    await pass(1000);
    // "nila" differs from the "asha" who signs in, so her token is logged out. For "asha" herself
    // no call is made, since both sign-ins may share a session.
    expect(backend.sent('POST /auth/logout').map(({ headers }) => headers.get('token'))).toEqual(ended);
    expect(riderId()).toBe('mock-auth-9');
  }
});

describe('whose “Log out” got no answer', () => {
  const LOG_OUT = 'POST /auth/logout';
  const said: (string | undefined)[] = [];
  installSnackbarHost({ show: ({ message }) => said.push(message), dismiss: () => {} });
  const pressLogOut = () =>
    leaveBy(() => dispatch(authApi.endpoints.logOut.initiate()).unwrap()).catch(() => {});

  beforeEach(async () => {
    await signedInWithAddress();
    // Emptied in place, because the snackbar host keeps pushing to this same array.
    said.length = 0;
  });

  test('has logged out if the backend has done it, which any other call may tell first', async () => {
    // While the answer is held back, IS_LEAVING stays set, so the refused profile call counts as
    // the log-out and no message is shown.
    backend.hold(LOG_OUT);
    void pressLogOut();
    backend.answer('GET /profile', refusal(401));
    await asksAnything();
    expect([riderId(), phonePushes.isReached, said]).toEqual(['', false, []]);
  });

  test('has logged out also if the backend had told the profile just before', async () => {
    backend.hold(LOG_OUT);
    void pressLogOut();
    // This profile call succeeds while the log-out is still pending. isAsking keeps it from
    // clearing IS_LEAVING; otherwise the refusal that follows would pass for an expired session.
    await asksAnything();
    backend.answer('GET /profile', refusal(401));
    await asksAnything();
    expect([riderId(), phonePushes.isReached, said]).toEqual(['', false, []]);
  });

  test('has logged out as soon as the line is back, also if nothing else asks', async () => {
    callFaults.failNext(LOG_OUT, 'answerLost');
    backend.answer('GET /profile', noNetwork);
    await settled(pressLogOut());
    // Neither the log-out nor the profile got an answer, so the rider is still signed in. From
    // here on only the repeated asking that leaveBy has started can find out.
    expect([riderId(), phonePushes.isReached]).toEqual([expect.stringMatching(/./), true]);
    backend.answer('GET /profile');
    await pass(15_000);
    expect([riderId(), phonePushes.isReached, said]).toEqual(['', false, []]);
  });

  test('stays signed in if it wasn’t done, and a session that ends later is no log-out', async () => {
    callFaults.failNext(LOG_OUT, 'noNetwork');
    backend.answer('GET /profile', noNetwork);
    await settled(pressLogOut());
    backend.answer('GET /profile');
    // An answered profile clears IS_LEAVING, since the log-out call is over by now. The later
    // refusal is then an ended session: the address is kept for the rider's return, and one
    // message is shown.
    await asksAnything();
    expect(riderId()).not.toBe('');
    backend.answer('GET /profile', refusal(401));
    await asksAnything();
    expect([riderId(), phonePushes.isReached, said.length]).toEqual(['', true, 1]);
  });
});

test('a phone whose address Google doesn’t take back at a log-out gives it up later', async () => {
  const renew = jest.spyOn(push, 'renewToken');
  await signedInWithAddress();
  phonePushes.isGoogleSilent = true;
  signOutForGood();
  await pass(60 * 60_000);
  // The pauses double from 10 seconds up to 10 minutes, so tries that fail at once come after 0,
  // 10, 30, 70, 150, 310 and 630 seconds and then every 600: eleven within the hour.
  expect(renew.mock.calls.length).toBeGreaterThan(5);
  expect(renew.mock.calls.length).toBeLessThanOrEqual(12);
  phonePushes.isGoogleSilent = false;
  expect(phonePushes.isReached).toBe(true);
  // As long as the longest pause, so the next try falls within it.
  await pass(10 * 60_000);
  expect(phonePushes.isReached).toBe(false);
  // Set back by hand: one more renewal would turn it false again, so this shows that the tries end
  // after a success.
  phonePushes.isReached = true;
  await pass(60_000);
  expect(phonePushes.isReached).toBe(true);
});

test.each([
  ['finds what came since, and goes on getting it', 'the same rider', 1, true],
  ['neither finds nor gets it', 'somebody else', 0, false],
])('who signs in after the backend has ended a session %s: %s', async (_, who, found, isReached) => {
  await signedInWithAddress();
  // Read before the session ends, because the user data is cleared with it.
  const id = selectUserId(store.getState());
  backend.answer('GET /profile', refusal(401));
  await asksAnything();
  hostEvents.emit('onFCMReceived', { notification_type: 'SOS_TRIGGERED' });
  const person = { id: who === 'the same rider' ? id : 'nila' };
  authValidation({ token: 'mock-auth-9', isPersonBlocked: false, person }, { channel: 'otp' });
  await pass(1000);
  expect(takeUnheard(['SOS_TRIGGERED'], 60_000)).toHaveLength(found);
  expect(phonePushes.isReached).toBe(isReached);
});
