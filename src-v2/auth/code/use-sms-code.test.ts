/*
 * Checks that useSmsCode goes on listening after a message, by feeding it two messages and then
 * silence.
 */
import { act, renderHook } from '@testing-library/react-native';
import * as messages from '@/platform/sms-code/sms-code';
import { useSmsCode } from './use-sms-code';

test('the code of each message is taken, also of one that was sent again', async () => {
  const next = jest.spyOn(messages, 'waitForCodeMessage');
  next.mockResolvedValueOnce('1234 is your code').mockResolvedValueOnce('5678 is your code');
  // Never settles, so the third round of listening just waits.
  next.mockReturnValue(new Promise(() => undefined));
  const codes: string[] = [];
  renderHook(() => useSmsCode(code => codes.push(code)));
  // Lets the pending promises run before the check.
  await act(async () => undefined);
  expect(codes).toEqual(['1234', '5678']);
});
