import { riderProfile } from '@/api/samples/account';
import { setBaseUrl } from '@/app/http/base-url';
import { storePendingRequest } from '@/app/http/connection/pending-requests';
import { replaceExchange } from '@/app/http/exchange';
import { setToken } from '@/app/rider/auth-slice';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { authValidation } from '@/auth/session/auth-validation';
import { selectLanguage } from '@/i18n/effective-language';
import { syncProfile } from './sync-profile';

jest.useFakeTimers();
setBaseUrl('https://backend.test');
const ANSWER_MS = 500;
let known: string;
beforeEach(() => {
  known = 'ENGLISH';
  replaceExchange(async request => {
    const { language } = JSON.parse((await request.text()) || '{}');
    if (request.method === 'GET') return new Response(JSON.stringify({ ...riderProfile, language: known }));
    await new Promise(resolve => setTimeout(resolve, ANSWER_MS));
    known = language ?? known;
    return new Response('{"result":"Success"}');
  });
});

test.each([
  [
    'at sign-in',
    () => {
      dispatch(sessionActions.setUserLanguage('HINDI'));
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
  const synced = syncProfile();
  await jest.advanceTimersByTimeAsync(5 * ANSWER_MS);
  await synced;
  expect(selectLanguage(store.getState())).toBe('HINDI');
});
