/*
 * Mounts the resolver hook over the app's real store and checks what a launch leaves behind: the
 * status in the slice, the text in the device's store and the logged events. The native module
 * reads and writes the variable `stored`, and `replaceExchange` supplies the backend's answer. The
 * hook reaches its result through effects and promises, so the checks come only after fake time
 * has passed.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { replaceExchange } from '@/app/http/exchange';
import { appMonitor } from '@/app/log/app-monitor';
import { logOut, setToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { dispatch, store } from '@/app/store/store';
import { nativeHost } from '@/platform/host/native-host';
import { isRememberedLoginRejected } from './probe-remembered-login';
import { selectRememberedLoginState } from './remembered-login-slice';
import { parseRememberedLogin } from './remembered-login-store';

// Jest hoists this call above the imports, so modules that read a setting while loading already
// get the fake one.
jest.mock('@/platform/settings/build-settings', () => ({
  buildSetting: (name: string) => (name === 'BASE_URL' ? 'https://backend.test' : ''),
}));

/**
 * The hook must get the same `store` that the test reads, or its dispatches would not show in the
 * checks.
 */
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={store}>{children}</Provider>;
const login = { token: 't1', mobileNumber: '9845012345' };
const profile = { id: 'p1', firstName: 'Asha', maskedMobileNumber: '984****345' };

let stored: string | undefined;
let events: string[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  stored = JSON.stringify(login);
  events = [];
  nativeHost.BlockStoreModule = {
    getItem: async () => stored,
    setItem: async (_, text) => {
      stored = text;
    },
    removeItem: async () => {
      stored = undefined;
    },
  };
  // Takes the place of the real `addEvent`, so events end here. It is set up anew before each test
  // because `restoreAllMocks` removes it afterwards.
  jest.spyOn(appMonitor, 'addEvent').mockImplementation((_, name, payload) => {
    events.push([name, payload?.stage ?? payload?.source].filter(Boolean).join(' '));
  });
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

const refusal = (status: number, errorCode?: string) => () =>
  new Response(JSON.stringify({ errorCode }), { status });
/**
 * Never settles, so the probe can end only by its own limit of 3500 ms.
 */
const noAnswer = () => new Promise<Response>(() => undefined);

// The boolean says whether the stored login survives. It is false just for the two refusals of the
// token itself; `OTHER` and silence end the offer but keep the login for a later start.
test.each([
  ['a good token', () => new Response(JSON.stringify(profile)), 'available', true, []],
  ['a refused token', refusal(401), 'none', false, ['VR_USER_REMEMBERED_LOGIN_REJECTED launch']],
  [
    'an expired one',
    refusal(403, 'TOKEN_EXPIRED'),
    'none',
    false,
    ['VR_USER_REMEMBERED_LOGIN_REJECTED launch'],
  ],
  [
    'another refusal',
    refusal(403, 'OTHER'),
    'none',
    true,
    ['VR_USER_REMEMBERED_LOGIN_UNAVAILABLE probe'],
  ],
  ['no answer in time', noAnswer, 'none', true, ['VR_USER_REMEMBERED_LOGIN_UNAVAILABLE probe']],
] as const)('at launch, %s', async (_, answer, status, isKept, expectedEvents) => {
  replaceExchange(async () => answer());
  await jest.isolateModulesAsync(async () => undefined);
  const { useRememberedLoginResolver } = require('./use-remembered-login-resolver');
  dispatch({ type: 'rememberedLogin/reset-for-test' });
  renderHook(() => useRememberedLoginResolver(), { wrapper });
  // 7000 ms covers the longest path, 3000 for the read plus 3500 for the probe. `act` lets React
  // apply the updates that the dispatch causes.
  await act(() => jest.advanceTimersByTimeAsync(7000));
  expect(selectRememberedLoginState(store.getState()).status).toBe(status);
  expect(stored !== undefined).toBe(isKept);
  expect(events).toEqual(expectedEvents);
});
