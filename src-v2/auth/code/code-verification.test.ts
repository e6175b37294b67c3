/*
 * Tests the state machine behind code entry without any network. setUp renders useCodeVerification
 * with send and verify functions that stay pending until the test answers them, so each test
 * decides what happens while a request is open. The recorded steps show which requests were
 * started and in which order; fake timers drive the countdown. The table at the end tests
 * codeAfterChange by itself.
 */
import { act, cleanup } from '@testing-library/react-native/pure';
import { renderHookInApp } from '@/testing/render';
import { codeAfterChange } from './code-text';
import { useCodeVerification } from './use-code-verification';

beforeEach(() => jest.useFakeTimers());
// The "pure" entry of the testing library does not unmount by itself. The hook is unmounted first,
// while the fake timers it was using are still in place.
afterEach(() => {
  cleanup();
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** A backend whose answers come when the test says so. */
function setUp(isSent = false) {
  // A step is "send" or the code being checked. Its answer function rejects with an Error and
  // resolves with anything else, inside act so that the hook's updates are applied before the test
  // goes on.
  const calls: { step: string; answer: (outcome?: Error | 'verified') => Promise<void> }[] = [];
  const ask = (step: string) =>
    new Promise<void | 'verified'>((resolve, reject) => {
      const answer = (outcome?: Error | 'verified') =>
        act(async () => (outcome instanceof Error ? reject(outcome) : resolve(outcome)));
      calls.push({ step, answer });
    });
  const hook = renderHookInApp(
    ({ channel }: { channel: string }) =>
      useCodeVerification({
        channel,
        isSent,
        resendAfterSeconds: 30,
        send: () => ask('send'),
        // Only send passes "verified" on; a check succeeds simply by not failing, so its result is
        // dropped.
        verify: async code => void (await ask(code)),
        explain: error => ({ text: (error as Error).message }),
      }),
    { channel: 'a@example.com' },
  );
  return { ...hook, calls };
}

test('a complete code is verified once, however often the button is pressed; a refused one is cleared, and one without an answer stays', async () => {
  const { result, calls } = setUp(true);
  // Completing the code starts a check by itself, and verify follows before the hook has rendered
  // again. Only one request may come of it.
  await act(async () => {
    result.current.changeCode('1234');
    result.current.verify();
  });
  await act(async () => result.current.verify());
  expect(calls.map(({ step }) => step)).toEqual(['1234']);

  await calls[0]?.answer(new Error('wrong'));
  expect(result.current).toMatchObject({ status: 'sent', code: '', error: { text: 'wrong' } });
  await act(async () => result.current.changeCode('5678'));
  // FETCH_ERROR is the status RTK Query gives when no response came. Nobody has judged the code
  // then, so 5678 stays for another try, while the refused 1234 was cleared.
  await calls[1]?.answer(Object.assign(new Error('offline'), { status: 'FETCH_ERROR' }));
  expect(result.current).toMatchObject({ status: 'sent', code: '5678', error: { text: 'offline' } });
  await act(async () => result.current.verify());
  await calls[2]?.answer();
  expect(result.current).toMatchObject({ status: 'verified', error: undefined });
});

test('another code can be sent after the wait; a known channel needs none', async () => {
  const { result, calls } = setUp();
  await act(async () => result.current.send());
  await calls[0]?.answer();
  expect(result.current).toMatchObject({ status: 'sent', secondsToResend: 30 });
  // Ignored, as the 30 seconds have only begun: the number of calls stays at one.
  await act(async () => result.current.send());
  expect(calls).toHaveLength(1);

  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(result.current.secondsToResend).toBe(0);
  await act(async () => result.current.send());
  await calls[1]?.answer('verified');
  expect(result.current).toMatchObject({ status: 'verified', secondsToResend: 0 });
});

test('the wait goes on while the rider looks for the code in another app, where timers rest', async () => {
  const { result } = setUp(true);
  expect(result.current.secondsToResend).toBe(30);
  // The clock jumps ahead 40 seconds while the timers run for just one. Counting ticks would leave
  // 29 seconds; reckoning from the clock gives 0.
  const returnedAt = performance.now() + 40_000;
  jest.spyOn(performance, 'now').mockImplementation(() => returnedAt);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current.secondsToResend).toBe(0);
});

test('a code that is complete while another is on its way waits for the button', async () => {
  const { result, calls } = setUp(true);
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  await act(async () => result.current.send());
  await act(async () => result.current.changeCode('1234'));
  expect(result.current.status).toBe('sending');
  await calls[0]?.answer();
  await act(async () => result.current.verify());
  expect(calls.map(({ step }) => step)).toEqual(['send', '1234']);

  // The wait is over here, but 1234 is still being checked, so send must not replace that status.
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  await act(async () => result.current.send());
  expect(result.current.status).toBe('verifying');
});

test('a code that arrives while an older one is tried is tried next', async () => {
  const { result, calls } = setUp(true);
  await act(async () => result.current.changeCode('1234'));
  await act(async () => result.current.changeCode('5678'));
  // The refusal concerns 1234, which is no longer in the field. It neither clears 5678 nor shows
  // an error, but lets the next check start.
  await calls[0]?.answer(new Error('wrong'));
  expect(calls.map(({ step }) => step)).toEqual(['1234', '5678']);
  expect(result.current).toMatchObject({ status: 'verifying', code: '5678', error: undefined });
  await calls[1]?.answer();
  expect(result.current.status).toBe('verified');
});

test('an edited address starts anew, and what is answered for the old one is dropped', async () => {
  const { result, rerender, calls } = setUp();
  await act(async () => result.current.send());
  rerender({ channel: 'b@example.com' });
  // This answer belongs to the first address; taking it would mark the second one as verified.
  await calls[0]?.answer('verified');
  expect(result.current).toMatchObject({ status: 'idle', code: '', secondsToResend: 0 });
  await act(async () => result.current.send());
  // The new address has no wait to sit out, so its code is requested at once.
  expect(calls).toHaveLength(2);
});

// Each row is the field's text, the code before and the code expected. "123456" is longer than
// four, so its last four digits count, giving 3456. "12345" begins with the code already there, so
// 1234 stays and does not become 2345.
test.each([
  ['12', '1', '12'],
  ['12x', '12', '12'],
  ['123456', '', '3456'],
  ['Code 4711', '', '4711'],
  ['12345', '1234', '1234'],
])('typing %s after %s gives %s', (text, before, expected) =>
  expect(codeAfterChange(text, before)).toBe(expected),
);
