/*
 * Tests the focus stack with a limit of two: what it drops, what it skips and where it ends up
 * when no view is left.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { View } from 'react-native';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { useAccessibilityFocus } from './use-accessibility-focus';

/**
 * Replaced so that no real focus moves and the order of the targets can be read from the calls.
 */
const moveFocusTo = jest.spyOn(screenReader, 'moveFocusTo').mockReturnValue();
/**
 * Plain texts stand for views, as they are just passed along and compared.
 */
const refTo = (view: unknown) => ({ current: view as View | null });

test('the focus goes back to the newest view that is still there', () => {
  jest.useFakeTimers();
  const main = refTo('main');
  const [gone, kept, late] = [refTo('gone'), refTo('kept'), refTo('late')];
  const { result } = renderHook(() => useAccessibilityFocus({ mainContentRef: main, maxStackSize: 2 }));
  act(() => {
    result.current.pushToFocusStack(gone, 'a');
    result.current.pushToFocusStack(kept, 'b');
    result.current.pushToFocusStack(late, 'c');
  });
  // The third push exceeds the limit and drops the oldest entry, "a".
  expect(['a', 'b', 'c'].map(result.current.isActive)).toEqual([false, true, true]);

  // With `late` gone, the first restore goes to `kept`. With that gone too, the second falls back
  // to the main content.
  late.current = null;
  act(() => result.current.restoreFocus());
  kept.current = null;
  act(() => result.current.restoreFocus());
  jest.runAllTimers();
  expect([moveFocusTo.mock.calls, result.current.focusStack]).toEqual([[['kept'], ['main']], []]);
  jest.useRealTimers();
});
