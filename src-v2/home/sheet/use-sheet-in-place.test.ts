/*
 * Holds the sheet's shared values still under fake timers and judges the hook by its calls to a
 * mocked `snapToIndex`. Focus comes from one mutable object that the mocked `useIsFocused` reads
 * at render, so a test that changes it has to rerender before the hook notices.
 */
import { makeMutable } from 'react-native-reanimated';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useSheetInPlace } from './use-sheet-in-place';

/**
 * Jest lifts `jest.mock` above this line and lets its factory refer to an outer variable only if
 * the name begins with `mock`.
 */
const mockScreen = { isFocused: true };
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => mockScreen.isFocused,
}));

beforeEach(() => {
  jest.useFakeTimers();
  mockScreen.isFocused = true;
});

function restingAt({ index, position, isWholeScreen = false }: Record<string, number | boolean>) {
  const snapToIndex = jest.fn();
  const sheet = { current: { snapToIndex } as never };
  const at = {
    index: makeMutable(Number(index)),
    position: makeMutable(Number(position)),
    isWholeScreen: !!isWholeScreen,
  };
  const { rerender } = renderHookInApp(() => useSheetInPlace(sheet, 'LookingForRides', at));
  return { snapToIndex, rerender };
}

test.each([
  ['at one of its heights', { index: 1, position: 200 }, false],
  ['between two of them', { index: 0.4, position: 200 }, true],
  ['at the top, where a hidden screen put it', { index: 0, position: 0 }, true],
  ['at the top, as high as the screen', { index: 0, position: 0, isWholeScreen: true }, false],
])('a sheet that rests %s', async (_, at, isMoved) => {
  const { snapToIndex } = restingAt(at);
  // The first look only records the position. The second, 150 ms and two frames later, finds it
  // unchanged and may act.
  await pass(1000);
  // Without a call `calls[0]` is undefined, so this also checks that a sheet in place is left
  // alone.
  expect(snapToIndex.mock.calls[0]).toEqual(isMoved ? [0] : undefined);
});

test('is looked at when its screen comes back', async () => {
  mockScreen.isFocused = false;
  const { snapToIndex, rerender } = restingAt({ index: 0, position: 0 });
  await pass(10_000);
  expect(snapToIndex).not.toHaveBeenCalled();
  mockScreen.isFocused = true;
  rerender({});
  await pass(1000);
  expect(snapToIndex).toHaveBeenCalledWith(0);
});
