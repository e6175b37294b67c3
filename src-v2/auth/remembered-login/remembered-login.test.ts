/*
 * Drives `resolveRememberedLogin` through a launch with the device's store and the backend faked.
 * The store is one variable, `stored`, behind the native module, and the backend is whatever
 * answer a test passes to `launch`. Fake timers let the time limits run out at once. The tests
 * then compare the result, the logged events and what is left in `stored`, since a rejected token
 * must be erased and an unanswered question must not erase it.
 */
import { replaceExchange } from '@/app/http/exchange';
import { appMonitor } from '@/app/log/app-monitor';
import { logOut } from '@/app/rider/auth-slice';
import { dispatch } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { parseRememberedLogin, saveRememberedLogin } from './remembered-login-store';
import { resolveRememberedLogin } from './use-remembered-login-resolver';

jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'BASE_URL' ? 'https://backend.test' : ''),
}));

const login = { token: 't1', mobileNumber: '9845012345' };
let stored: string | undefined;
let isStoreSilent = false;
const events: string[] = [];
appMonitor.subscribe(({ kind, text, payload }) => {
  if (kind === 'event') events.push([text, payload.stage ?? payload.source].filter(Boolean).join(' '));
});

beforeEach(() => {
  jest.useFakeTimers();
  stored = JSON.stringify(login);
  isStoreSilent = false;
  // Emptied in place, because the subscriber above is registered once and keeps pushing into this
  // same array.
  events.length = 0;
  nativeHost.BlockStoreModule = {
    // The silent store never settles, so only the read limit of 3000 ms ends the wait.
    getItem: async () => (isStoreSilent ? new Promise<never>(() => undefined) : stored),
    setItem: async (_, text) => {
      stored = text;
    },
    removeItem: async () => {
      stored = undefined;
    },
  };
});
afterEach(() => jest.useRealTimers());

async function launch(answer: () => Response | Promise<Response>, signal = new AbortController().signal) {
  replaceExchange(async () => answer());
  const resolving = resolveRememberedLogin(signal);
  // 8000 ms outlasts both limits in a row, 3000 for the read and 3500 for the probe. Awaiting
  // `resolving` before this would hang in the silent cases, as nothing else moves the fake clock.
  await jest.advanceTimersByTimeAsync(8000);
  return resolving;
}

const refusal = (status: number, errorCode?: string) => () =>
  new Response(JSON.stringify({ errorCode }), { status });
const profile = () => new Response(JSON.stringify({ id: 'p1', firstName: 'Asha' }));

const rejected = 'VR_USER_REMEMBERED_LOGIN_REJECTED launch';
const unavailable = 'VR_USER_REMEMBERED_LOGIN_UNAVAILABLE probe';

// 401 counts by its status alone, while 403 and 404 need a listed error code. With 500 even
// `TOKEN_EXPIRED` is no refusal of the token.
test.each([
  [401, undefined, rejected],
  [403, 'TOKEN_EXPIRED', rejected],
  [404, 'PERSON_NOT_FOUND', rejected],
  [403, 'OTHER', unavailable],
  [500, 'TOKEN_EXPIRED', unavailable],
])(
  'a refusal with %s %s ends the offer, and only one of the token forgets it',
  async (status, code, event) => {
    await expect(launch(refusal(status, code))).resolves.toBeNull();
    expect(events).toEqual([event]);
    expect(stored === undefined).toBe(event === rejected);
  },
);

test('a good token brings its rider back; silence of the backend or the store does not, and forgets nothing', async () => {
  await expect(launch(profile)).resolves.toMatchObject({ ...login, profile: { firstName: 'Asha' } });
  await expect(launch(() => new Promise<never>(() => undefined))).resolves.toBeNull();
  isStoreSilent = true;
  await expect(launch(profile)).resolves.toBeNull();
  expect(events).toEqual([unavailable, 'VR_USER_REMEMBERED_LOGIN_UNAVAILABLE read']);
  expect(stored).toBeDefined();
});

test('a rider who has signed in meanwhile is not disturbed', async () => {
  const abandoned = new AbortController();
  // The abort falls inside the request, after the check that follows the read. Without the second
  // check, after the probe, the 401 would log a rejection and erase the login.
  const answer = () => {
    abandoned.abort();
    return refusal(401)();
  };
  await expect(launch(answer, abandoned.signal)).resolves.toBeNull();
  expect([events, stored]).toEqual([[], JSON.stringify(login)]);
});

test('logging out forgets the login', async () => {
  await saveRememberedLogin({ token: 't2', mobileNumber: null });
  expect(stored).toBe('{"token":"t2","mobileNumber":null}');
  dispatch(logOut());
  // The `logOut` listener doesn't wait for the removal, so pending promises get their turn first.
  await jest.advanceTimersByTimeAsync(0);
  expect(stored).toBeUndefined();
});

// A token keeps its spaces, but one made only of spaces counts as missing. An array or a plain
// string is valid JSON without a `token`, and a bare `t` is not JSON, so it falls back to null.
test.each([
  ['{"token":" t ","mobileNumber":7}', { token: ' t ', mobileNumber: null }],
  ['{"token":"t","mobileNumber":""}', { token: 't', mobileNumber: null }],
  ['{"token":"  "}', null],
  ['["t"]', null],
  ['"t"', null],
  ['t', null],
])('%s is read as %j', (text, expected) => expect(parseRememberedLogin(text)).toEqual(expected));
