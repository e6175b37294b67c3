import { riderProfile } from '@/api/samples/account';
import { storePendingRequest } from '@/app/http/connection/pending-requests';
import { setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { sessionActions } from '@/app/session/session-slice';
import { deleteItem, getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { tellProfile } from '@/auth/language/tell-profile';
import { authValidation } from '@/auth/session/auth-validation';
import { selectLanguage } from '@/i18n/effective-language';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { pass, settled } from '@/testing/time';
import { syncProfile } from './sync-profile';

const ANSWER_MS = 500;

beforeEach(() => {
  freshApp();
  let known = 'ENGLISH';
  backend.answer('GET /profile', () => ({ ...riderProfile, language: known }));
  backend.delay('POST /profile', ANSWER_MS);
  backend.answer('POST /profile', ({ body }) => {
    known = body.language ?? known;
    return { result: 'Success' };
  });
});

test('a language chosen while the profile is on its way stays chosen', async () => {
  dispatch(setToken('t3'));
  await settled(syncProfile());
  backend.delay('GET /profile', ANSWER_MS);
  const sync = syncProfile();
  await pass(ANSWER_MS / 2);
  tellProfile('HINDI');
  await settled(sync);
  expect(selectLanguage(store.getState())).toBe('HINDI');
});

test.each([
  [
    'at sign-in',
    () => {
      dispatch(sessionActions.setUserLanguage('HINDI'));
      dispatch(sessionActions.setUserHasSetLanguage(true));
      authValidation({ token: 't1', person: { id: 'p1', firstName: 'Asha' } }, { channel: 'otp' });
    },
  ],
  [
    'without a connection',
    () => {
      dispatch(setToken('t2'));
      storePendingRequest({ endpoint: 'updateProfile', mutationConfig: { language: 'HINDI' } }, {});
    },
  ],
])('a language chosen %s is told before the profile is asked for', async (_, choose) => {
  choose();
  await settled(syncProfile());
  expect(selectLanguage(store.getState())).toBe('HINDI');
});

test('a first ride that waits for its rating isn’t taken for an earlier one', async () => {
  deleteItem('CUSTOMER_FIRST_RIDE');
  dispatch(setToken('t4'));
  backend.answer('GET /profile', { ...riderProfile, hasTakenRide: true });
  dispatch(userActions.addActiveBookingIds({ id: 't4', payload: 'booking-1' }));
  await settled(syncProfile());
  expect(getStringItem('CUSTOMER_FIRST_RIDE')).toBeFalsy();
  dispatch(userActions.removeActiveBookingId({ id: 't4', payload: 'booking-1' }));
  await settled(syncProfile());
  expect(getStringItem('CUSTOMER_FIRST_RIDE')).toBe('true');
});
