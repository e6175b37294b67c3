import { act } from '@testing-library/react-native';
import { COUNTRIES } from '@/config/countries';
import { backend } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useLoginFlow } from './use-login-flow';

const mockNavigation = { isFocused: () => true, navigate: jest.fn() };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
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
  await act(async () => result.current.onAction({ type: 'NUMBER_CHANGED', text: '9845012346' }));
  expect(result.current.isSending).toBe(false);
  await send();
  for (const { answer } of asked) answer({ authId: 'a1' });
  await pass(10);
  expect(mockNavigation.navigate.mock.calls).toEqual([
    ['OTPVerification', expect.objectContaining({ authId: 'a1', phoneNumber: '9845012346', email: '' })],
  ]);
});

it('a country to which no code can go is told as soon as it is chosen, and its neighbour is free of that', async () => {
  const { result } = renderHookInApp(() => useLoginFlow({}));
  const choose = (code: string) => {
    const country = COUNTRIES.find(each => each.code === code);
    if (country) act(() => result.current.onAction({ type: 'COUNTRY_CHOSEN', country }));
    return result.current.error;
  };
  expect([choose('GB'), choose('IN')]).toEqual([{ textKey: 'OtpLoginNotAvailableForCountry' }, undefined]);
});
