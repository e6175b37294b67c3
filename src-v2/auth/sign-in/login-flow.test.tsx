/*
 * Runs the login hook inside a fresh app with fake timers, a backend whose answers can be held
 * back, and a navigation object that records where the hook leads. The tests drive the hook
 * through onAction and read its returned state, just as a screen would. They cover late answers
 * for an abandoned number, a country that no code can reach, and how long an earlier number is
 * offered again.
 */
import { act } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { COUNTRIES } from '@/config/countries';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { codeLeft, codeSent } from '../code/sent-code-slice';
import { useLoginFlow } from './use-login-flow';

/**
 * Jest lifts jest.mock above the other statements and lets its factory use outer variables only if
 * their names begin with "mock". As isFocused is true throughout, only a newer run can make an
 * answer unwanted here.
 */
const mockNavigation = { isFocused: () => true, navigate: jest.fn() };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  // Read inside the function, so the constant is only needed once a hook asks for it, after it has
  // been set.
  useNavigation: () => mockNavigation,
}));
beforeEach(freshApp);

it('a code leads on only while the number stands that it was sent to', async () => {
  const asked = backend.hold('POST /auth');
  const { result } = renderHookInApp(() => useLoginFlow({ prefillMobileNumber: '9845012345' }));
  const send = () =>
    act(async () => {
      result.current.onAction({ type: 'SEND_CODE_CLICKED' });
      await jest.advanceTimersByTimeAsync(0);
    });
  await send();
  expect(result.current.isSending).toBe(true);
  // The edit ends the first run and frees the button; without that, the second send would be
  // ignored as a repeated tap.
  await act(async () => result.current.onAction({ type: 'NUMBER_CHANGED', text: '9845012346' }));
  expect(result.current.isSending).toBe(false);
  await send();
  // Both requests are answered now, with the same id, so only the phone number tells which run led
  // on.
  for (const { answer } of asked) answer({ authId: 'a1' });
  await pass(10);
  expect(mockNavigation.navigate.mock.calls).toEqual([
    ['OTPVerification', expect.objectContaining({ authId: 'a1', phoneNumber: '9845012346', email: '' })],
  ]);
});

it('that no code can go to a country is told when one is asked for, and its neighbour is free of that', async () => {
  dispatch(sessionActions.setAppName('corvane'));
  const { result } = renderHookInApp(() => useLoginFlow({ prefillMobileNumber: '7400123456' }));
  const choose = (code: string) => {
    const country = COUNTRIES.find(each => each.code === code);
    if (country) act(() => result.current.onAction({ type: 'COUNTRY_CHOSEN', country }));
    return result.current.error;
  };
  expect(choose('GB')).toBeUndefined();
  act(() => result.current.onAction({ type: 'SEND_CODE_CLICKED' }));
  // The number must be a whole British one for this error to appear, as the digits are checked
  // before the channel.
  expect(result.current.error).toEqual({ textKey: 'OtpLoginNotAvailableForCountry' });
  expect(choose('NL')).toBeUndefined();
});

it('the number stays in the form for who comes back from the code, and not for the next person', async () => {
  dispatch(codeSent({ authId: 'a1', email: '', phoneNumber: '9845012345', mobileCountryCode: '+91' }));
  dispatch(codeLeft());
  // Each call mounts the hook anew, because the earlier number is read only when its state is
  // first set.
  const digits = () => renderHookInApp(() => useLoginFlow({})).result.current.digits;
  await pass(9 * 60_000);
  expect(digits()).toBe('9845012345');
  // This makes ten minutes in all since the code was left: at nine the number was still offered,
  // now the form starts empty.
  await pass(60_000);
  expect(digits()).toBe('');
});
