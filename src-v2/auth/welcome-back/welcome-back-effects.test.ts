/*
 * Checks that a return after 30 seconds or more asks about the remembered login, and that only a
 * rejection leads to the login screen. Navigation is mocked and the app-state listener captured,
 * so the test plays the phone's part itself.
 */
import { act } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { decodeProfileRes, type ProfileRes } from '@/api/entities/rider/profile';
import { dispatch } from '@/app/store/store';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { rememberedLoginResolved } from '../remembered-login/remembered-login-slice';
import { useWelcomeBackEffects } from './use-welcome-back-effects';

/**
 * Jest lifts jest.mock above the imports, and its factory may use outer variables only if their
 * names start with "mock".
 */
const mockNavigation = { dispatch: jest.fn(), getState: () => ({ key: 'onboarding' }) };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => mockNavigation,
  useRoute: () => ({ key: 'welcome-back' }),
}));

let changeAppState: (state: AppStateStatus) => void = () => undefined;

beforeEach(() => {
  freshApp();
  mockNavigation.dispatch.mockClear();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    changeAppState = listener;
    return { remove: () => undefined };
  });
});

// A 401 settles the matter with one question. A 500 is asked three times in all and leaves the
// rider where they are.
test.each([
  [29, 401, 0, false],
  [30, 401, 1, true],
  [30, 500, 3, false],
])(
  'away for %i s, then an answer of %i: %i questions, led to signing in: %s',
  async (seconds, status, questions, isLedOn) => {
    backend.answer('*', refusal(status));
    const profile = decodeProfileRes.read({}) as ProfileRes;
    dispatch(rememberedLoginResolved({ token: 't1', mobileNumber: '9845012345', profile }));
    renderHookInApp(useWelcomeBackEffects);

    await act(async () => {
      changeAppState('inactive');
      await jest.advanceTimersByTimeAsync(seconds * 1000);
      // Must not restart the clock that inactive has started, or 30 seconds away would count as
      // none.
      changeAppState('background');
      changeAppState('active');
      // Leaves time for the repeated questions after a 500.
      await jest.advanceTimersByTimeAsync(4000);
    });
    expect(backend.sent()).toHaveLength(questions);
    const params = { emailEnabledLogin: false, prefillMobileNumber: '9845012345', sessionExpired: true };
    const replacement = expect.objectContaining({
      payload: { name: 'LoginScreen', params },
      source: 'welcome-back',
      target: 'onboarding',
    });
    expect(mockNavigation.dispatch.mock.calls).toEqual(isLedOn ? [[replacement]] : []);
  },
);
