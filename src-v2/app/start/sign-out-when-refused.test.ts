/*
 * Checks the log-out middleware on the app's store, with two injected endpoints and a replaced
 * exchange in place of a backend. Each test starts signed in as asha.
 */
import { api } from '../http/api';
import { replaceExchange } from '../http/exchange';
import { selectToken, setToken } from '../rider/auth-slice';
import { getStringItem, setStringItem } from '../storage/storage';
import { dispatch, store } from '../store/store';
import { signOutWhenRefused } from './sign-out-when-refused';

jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'BASE_URL' ? 'https://backend.test' : ''),
}));
jest.useFakeTimers();

/**
 * The name `getProfileWithToken` matters: refusals are judged by endpoint, and this one's must not
 * log anyone out.
 */
const { endpoints } = api.injectEndpoints({
  endpoints: builder => ({
    getProfileWithToken: builder.query<unknown, void>({ query: () => '/profile?' }),
    bookings: builder.query<unknown, void>({ query: () => '/bookings?' }),
  }),
});
/**
 * `forceRefetch` is needed, or a cached answer could serve the second request and the refusal
 * would never arrive.
 */
const ask = (name: keyof typeof endpoints) =>
  dispatch(endpoints[name].initiate(undefined, { forceRefetch: true })) as unknown as Promise<{
    data?: unknown;
    error?: object;
  }>;

const answerWith = (status: number, data: unknown = {}) =>
  replaceExchange(async () => new Response(JSON.stringify(data), { status }));
const token = () => selectToken(store.getState());

// Called once for the whole file, since every call adds another middleware to the shared store.
signOutWhenRefused();
beforeEach(() => {
  dispatch(setToken('asha'));
});

test('a refused token logs out and takes all that is the rider’s along', async () => {
  answerWith(200, { of: 'asha' });
  await ask('bookings');
  setStringItem('QUICK_TRIP_HISTORY', '[1]');
  setStringItem('USER_LANGUAGE', 'HINDI');

  answerWith(401);
  await ask('getProfileWithToken');
  expect(token()).toBe('asha');
  await ask('bookings');
  expect(token()).toBeNull();
  // The cached bookings must go with the token, or the next rider could be shown asha's.
  expect(endpoints.bookings.select()(store.getState() as never).data).toBeUndefined();
  expect([getStringItem('QUICK_TRIP_HISTORY'), getStringItem('USER_LANGUAGE')]).toEqual([undefined, 'HINDI']);
});

test('what was asked for with an older token has no effect on who is signed in now', async () => {
  for (const status of [200, 401]) {
    let arrive: (response: Response) => void = () => undefined;
    replaceExchange(() => new Promise(resolve => (arrive = resolve)));
    dispatch(setToken('asha'));
    const late = ask('bookings');
    // Lets the request set off while asha is still signed in; only then does the token change.
    await jest.advanceTimersByTimeAsync(0);
    dispatch(setToken('ravi'));
    arrive(new Response('{"of":"asha"}', { status }));
    // Good answer or refusal, a late one ends as the same error. Its status isn't 401, so the
    // middleware leaves ravi signed in.
    await expect(late).resolves.toMatchObject({ error: { status: 'CUSTOM_ERROR' } });
    expect(token()).toBe('ravi');
  }
});
