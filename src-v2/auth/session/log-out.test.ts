import { getStringItem, setStringItem } from '@/app/storage/storage';
import { push } from '@/platform/push/push';
import { watchFailedCalls } from '@/shell/start/watch-failed-calls';
import { backend, refusal } from '@/testing/backend';
import { phonePushes } from '@/testing/fake-notifications';
import { freshApp, riderId, signedInRider } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { authValidation } from './auth-validation';
import { signOutForGood } from './sign-out-for-good';

test('the next rider finds and gets no messages of the one who has logged out, nor a tap or their place', async () => {
  await signedInRider();
  await settled(push.show({ title: 'Your driver: I am at the gate', data: { bookingId: 'b-1' } }));
  expect(phonePushes.shown).toHaveLength(1);
  phonePushes.launchingTap = { bookingId: 'b-1' };
  setStringItem('LAST_KNOWN_LAT', '12.97');
  await settled(signOutForGood());
  expect(phonePushes).toMatchObject({ shown: [], launchingTap: undefined, isReached: false });
  expect(getStringItem('LAST_KNOWN_LAT')).toBeUndefined();
});

test('on a shared computer, signing in ends the session that another rider has begun in another tab, and no other', async () => {
  watchFailedCalls();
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
