import { selectUserId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { loggingOutUser } from '@/auth/session/log-out';
import { pass } from './time';

/** The same rider comes back after the backend has ended their session. */
export async function signInAnew() {
  const person = { id: selectUserId(store.getState()) ?? '' };
  loggingOutUser(dispatch);
  await pass(1);
  authValidation({ token: 'mock-auth-2', isPersonBlocked: false, person }, { channel: 'otp' });
}
