import { act, renderHook } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { AppState, type AppStateStatus } from 'react-native';
import { Provider } from 'react-redux';
import { decodeProfileRes, type ProfileRes } from '@/api/entities/rider/profile';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { dispatch, store } from '@/app/store/store';
import { rememberedLoginResolved } from '../remembered-login/remembered-login-slice';
import { useWelcomeBackEffects } from './use-welcome-back-effects';

const mockNavigation = { dispatch: jest.fn() };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => mockNavigation,
}));

const wrapper = ({ children }: { children?: ReactNode }) => createElement(Provider, { store, children });
let changeAppState: (state: AppStateStatus) => void = () => undefined;

beforeEach(() => {
  jest.useFakeTimers();
  setBaseUrl('https://backend.test');
  mockNavigation.dispatch.mockClear();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener;
    return { remove: () => undefined };
  });
});
afterEach(() => jest.useRealTimers());

test.each([
  [29, 401, 0, false],
  [30, 401, 1, true],
  [30, 500, 3, false],
])(
  'away for %i s, then an answer of %i: %i questions, led to signing in: %s',
  async (seconds, status, questions, isLedOn) => {
    let asked = 0;
    replaceExchange(async () => {
      asked++;
      return new Response('{}', { status });
    });
    const profile = decodeProfileRes.read({}) as ProfileRes;
    dispatch(rememberedLoginResolved({ token: 't1', mobileNumber: '9845012345', profile }));
    renderHook(useWelcomeBackEffects, { wrapper });

    await act(async () => {
      changeAppState('inactive');
      await jest.advanceTimersByTimeAsync(seconds * 1000);
      changeAppState('background');
      changeAppState('active');
      await jest.advanceTimersByTimeAsync(4000);
    });
    expect(asked).toBe(questions);
    const params = { emailEnabledLogin: false, prefillMobileNumber: '9845012345', sessionExpired: true };
    const replacement = expect.objectContaining({ payload: { name: 'LoginScreen', params } });
    expect(mockNavigation.dispatch.mock.calls).toEqual(isLedOn ? [[replacement]] : []);
  },
);
