/*
 * Runs `useSlideTimer` on fake time with a period of 6000 ms and counts how often it asks for the
 * next slide.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useSlideTimer } from './use-slide-timer';

/**
 * Jest lifts the mock below above the imports and lets its factory use this variable because its
 * name starts with `mock`.
 */
let mockIsStill = false;
jest.mock('react-native-reanimated', () => ({ useReducedMotion: () => mockIsStill }));

function startSlides(isStill: boolean) {
  mockIsStill = isStill;
  jest.useFakeTimers();
  const showNext = jest.fn();
  const { result } = renderHook(() => useSlideTimer(6000, showNext));
  const shownAfter = (ms: number) => {
    act(() => jest.advanceTimersByTime(ms));
    return showNext.mock.calls.length;
  };
  return { shownAfter, pause: () => act(() => result.current.pause()) };
}

test('slides change by themselves, and two seconds later after a pause', () => {
  const { shownAfter, pause } = startSlides(false);
  expect(shownAfter(12_000)).toBe(2);
  pause();
  // A pause starts the wait afresh: 2000 + 6000 = 8000 ms, so 7999 is one short.
  expect(shownAfter(7999)).toBe(2);
  expect(shownAfter(1)).toBe(3);
});

test('slides stand still for riders who want less motion', () => {
  const { shownAfter, pause } = startSlides(true);
  pause();
  expect(shownAfter(60_000)).toBe(0);
});
