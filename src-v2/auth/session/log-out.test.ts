import { refreshProfile } from '@/app/rider/refresh-profile';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { installSnackbarHost } from '@/design/snackbar/snackbar-host';
import { callFaults } from '@/devtools/mock-backend/call-faults';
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

test('the next rider finds and gets no messages of the one who has logged out, nor a tap or their place', async () => {
  await signedInRider();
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
    freshApp();
    backend.answer('POST /auth/logout', refusal(401));
    setStringItem('REGISTRATION_TOKEN', `${inOtherTab}s-token`);
    setStringItem('USER_ID', inOtherTab);
    authValidation(
      { token: 'mock-auth-9', isPersonBlocked: false, person: { id: 'asha' } },
      { channel: 'otp' },
    );
    await pass(1000);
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
  const asksAnything = () => settled(refreshProfile().catch(() => {}));

  beforeEach(async () => {
    await signedInRider();
    said.length = 0;
  });

  test.each(['is on its way', 'is lost'])(
    'has logged out if the backend has done it while the answer %s',
    async fate => {
      if (fate === 'is lost') {
        callFaults.failNext(LOG_OUT, 'answerLost');
        backend.answer('GET /profile', noNetwork);
        await settled(pressLogOut());
        backend.answer('GET /profile');
      } else {
        backend.hold(LOG_OUT);
        void pressLogOut();
        backend.answer('GET /profile', refusal(401));
      }
      expect([riderId(), phonePushes.isReached]).toEqual([expect.stringMatching(/./), true]);
      await asksAnything();
      expect([riderId(), phonePushes.isReached, said]).toEqual(['', false, []]);
    },
  );

  test('stays signed in if it wasn’t done, and a session that ends later is no log-out', async () => {
    callFaults.failNext(LOG_OUT, 'noNetwork');
    backend.answer('GET /profile', noNetwork);
    await settled(pressLogOut());
    backend.answer('GET /profile');
    await asksAnything();
    expect(riderId()).not.toBe('');
    backend.answer('GET /profile', refusal(401));
    await asksAnything();
    expect([riderId(), phonePushes.isReached, said.length]).toEqual(['', true, 1]);
  });
});
