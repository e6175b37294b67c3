import { act, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { Provider } from 'react-redux';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { store } from '@/app/store/store';
import { useLoginFlow } from './use-login-flow';

const mockNavigation = { isFocused: () => true, navigate: jest.fn() };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => mockNavigation,
}));
jest.useFakeTimers();
setBaseUrl('https://backend.test');

it('a code leads on only while the number stands that it was sent to', async () => {
  const arrive: (() => void)[] = [];
  replaceExchange(() => new Promise(resolve => arrive.push(() => resolve(new Response('{"authId":"a1"}')))));
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;
  const { result } = renderHook(() => useLoginFlow({ prefillMobileNumber: '9845012345' }), { wrapper });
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
  await act(async () => {
    for (const answer of arrive) answer();
    await jest.advanceTimersByTimeAsync(10);
  });
  expect(mockNavigation.navigate.mock.calls).toEqual([
    ['OTPVerification', expect.objectContaining({ authId: 'a1', phoneNumber: '9845012346', email: '' })],
  ]);
});
