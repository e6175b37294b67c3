/*
 * Drives the hook with a fake clock, one millisecond short of the delay and then past it.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useDebounce } from './use-debounce';

test('a value arrives once it has stayed the same for the delay, and every change starts the wait anew', () => {
  jest.useFakeTimers();
  const { result, rerender, unmount } = renderHook(
    ({ value }: { value: string }) => useDebounce(300, value),
    {
      initialProps: { value: 'a' },
    },
  );
  const wait = (ms: number) => act(() => jest.advanceTimersByTime(ms));
  expect(result.current).toBe('a');
  rerender({ value: 'ab' });
  wait(299);
  rerender({ value: 'abc' });
  // Here 598 ms have passed since `ab`, but only 299 since `abc`, so one more is needed.
  wait(299);
  expect(result.current).toBe('a');
  wait(1);
  expect(result.current).toBe('abc');
  rerender({ value: 'x' });
  unmount();
  // Unmounting must clear the timer that `x` has started.
  expect(jest.getTimerCount()).toBe(0);
});
