/*
 * Drives the keyboard hook without a keyboard. The mocked handler hook copies the hook's handlers
 * into a shared object, and the mocked scheduler calls its function at once, so the test can end a
 * movement by hand and read the outcome straight away.
 */
import { renderHook } from '@testing-library/react-native';
import { act } from 'react';
import { useKeyBoardMovement } from './use-keyboard-movement';

/**
 * Jest lifts mock factories above the imports and lets them use outer variables only if their
 * names start with "mock".
 */
const mockHandlers = { onEnd: (_: { progress: number }) => undefined };
jest.mock('@/platform/keyboard/keyboard-controller', () => ({
  useKeyboardHandler: (handlers: object) => Object.assign(mockHandlers, handlers),
}));
jest.mock('react-native-worklets', () => ({
  ...jest.requireActual('react-native-worklets'),
  scheduleOnRN: (run: (...args: unknown[]) => void, ...args: unknown[]) => run(...args),
}));

test('a sheet opens again when the keyboard has closed, and not while it moves', () => {
  const expand = jest.fn();
  const { result } = renderHook(() => useKeyBoardMovement({ current: { expand } }));
  const end = (progress: number) => {
    act(() => void mockHandlers.onEnd({ progress }));
    return [result.current.isVisible.get(), expand.mock.calls.length];
  };
  // Ends at 0.4 and 0.6 change nothing; only the final 0 hides and expands.
  expect([0.4, 1, 0.6, 0].map(end)).toEqual([
    [false, 0],
    [true, 0],
    [true, 0],
    [false, 1],
  ]);
});
