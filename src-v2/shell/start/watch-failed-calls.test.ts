/*
 * Runs the watcher against the app's store and `api`, with the network exchange, the build
 * settings and the native host replaced. The watcher is added once for the whole file, while
 * 'asha' is signed in again before each test. A test chooses what the exchange answers, asks an
 * endpoint and then reads the token, which shows whether the failure has ended the session.
 */
import { setAdConfigUrl } from '@/app/http/ad-urls';
import { api } from '@/app/http/api';
import { replaceExchange } from '@/app/http/exchange';
import { appMonitor } from '@/app/log/app-monitor';
import { selectToken, setToken } from '@/app/rider/auth-slice';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { adConfigApi } from '@/offers/ads/server/ad-server';
import { watchFailedCalls } from './watch-failed-calls';

jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'BASE_URL' ? 'https://backend.test' : ''),
}));
/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outside variables only if
 * their names begin with `mock`.
 */
const mockHanded: Record<string, string>[] = [];
jest.mock('@/platform/host/native-host', () => ({
  nativeHost: { MainAppUtils: { updateSharedPreferences: (values: never) => mockHanded.push(values) } },
}));
jest.useFakeTimers();

/**
 * Both endpoints are replaced by bare queries under the same names. The name counts: a refusal of
 * `getProfileWithToken` is one that the watcher only logs.
 */
const { endpoints } = api.injectEndpoints({
  overrideExisting: true,
  endpoints: builder => ({
    getProfileWithToken: builder.query<unknown, void>({ query: () => '/profile?' }),
    bookings: builder.query<unknown, void>({ query: () => '/bookings?' }),
  }),
});
/**
 * `forceRefetch` sends the call even when an answer is cached. The promise resolves with `error`
 * on a failure and doesn't reject.
 */
const ask = (name: keyof typeof endpoints) =>
  dispatch(endpoints[name].initiate(undefined, { forceRefetch: true })) as unknown as Promise<{
    data?: unknown;
    error?: object;
  }>;

/**
 * Makes a new `Response` for each call, since a body can be read only once.
 */
const answerWith = (status: number, data: unknown = {}) =>
  replaceExchange(async () => new Response(JSON.stringify(data), { status }));
const token = () => selectToken(store.getState());

watchFailedCalls();
beforeEach(() => {
  dispatch(setToken('asha'));
});

test('a refused token logs out and takes all that is the rider’s along', async () => {
  answerWith(200, { of: 'asha' });
  await ask('bookings');
  setStringItem('QUICK_TRIP_HISTORY', '[1]');
  setStringItem('USER_LANGUAGE', 'HINDI');

  answerWith(401, { errorCode: 'INVALID_TOKEN', token: 'asha' });
  await ask('getProfileWithToken');
  expect(token()).toBe('asha');
  // The refusal is still logged, with the token masked.
  expect(appMonitor.history().findLast(({ category }) => category === 'QueryClient')?.text).toBe(
    '{"status":401,"data":{"errorCode":"INVALID_TOKEN","token":"***"}}',
  );
  await ask('bookings');
  expect(token()).toBeNull();
  // One entry for two refusals: the silent one handed nothing to the native side.
  expect(mockHanded).toEqual([
    {
      REGISTERATION_TOKEN: '__failed',
      CUSTOMER_ID: 'NO_CUSTOMER_ID',
      SUGGESTIONS_MAP: '__failed',
      RECENT_SEARCHES: '__failed',
      CUSTOMER_FIRST_RIDE: '__failed',
    },
  ]);
  expect(endpoints.bookings.select()(store.getState() as never).data).toBeUndefined();
  // The trip history goes with the rider, while the language stays for whoever signs in next.
  expect([getStringItem('QUICK_TRIP_HISTORY'), getStringItem('USER_LANGUAGE')]).toEqual([undefined, 'HINDI']);
});

test('what was asked for with an older token has no effect on who is signed in now', async () => {
  // A late success must be dropped just like a late refusal, so both are tried.
  for (const status of [200, 401]) {
    let arrive: (response: Response) => void = () => undefined;
    replaceExchange(() => new Promise(resolve => (arrive = resolve)));
    dispatch(setToken('asha'));
    const late = ask('bookings');
    // Lets the request reach the exchange. Until then `arrive` is the empty function, and calling
    // it would leave `late` unsettled.
    await jest.advanceTimersByTimeAsync(0);
    dispatch(setToken('ravi'));
    arrive(new Response('{"of":"asha"}', { status }));
    await expect(late).resolves.toMatchObject({ error: { status: 'CUSTOM_ERROR' } });
    expect(token()).toBe('ravi');
  }
});

test('what was refused to nobody signs out nobody who has come in since', async () => {
  let arrive: (response: Response) => void = () => undefined;
  replaceExchange(() => new Promise(resolve => (arrive = resolve)));
  dispatch(setToken(null));
  const late = ask('bookings');
  await jest.advanceTimersByTimeAsync(0);
  dispatch(setToken('ravi'));
  arrive(new Response('{}', { status: 401 }));
  await late;
  expect(token()).toBe('ravi');
});

test('an ad server that refuses the app signs nobody out', async () => {
  setAdConfigUrl('https://ads.test/config');
  answerWith(401);
  const request = { package_name: 'app', city: 'std:080', os: 'android', app_version: '1' } as const;
  // The watcher acts only on actions whose type starts with the reducer path of `api`, so this 401
  // leaves the token alone.
  const { error } = await dispatch(adConfigApi.endpoints.getAdConfig.initiate(request));
  expect([error, token()]).toMatchObject([{ status: 401 }, 'asha']);
});
