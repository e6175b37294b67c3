/*
 * Checks when `LottieWithFallback` shows the app's drawing and when the animation file. Both sides
 * are replaced by empty components, so the tests read which of them are mounted and call the
 * player's callbacks by hand to play a load or a failure.
 */
import { act, screen } from '@testing-library/react-native/pure';
import type { ComponentType } from 'react';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { Confetti } from './Confetti';
import { LottieWithFallback } from './LottieWithFallback';
import { ScanBusCode } from './ScanBusCode';
import { SeenAnimation } from './SeenAnimation';

// Only `confetti` has an ending here, which gives `lottie/confetti.json`; `scan` has no packaged
// file.
jest.mock('@/platform/files/packaged-text', () => ({
  readPackagedText: async () => '{"confetti":".json"}',
}));
jest.mock('./SeenAnimation', () => ({ SeenAnimation: () => null }));
jest.mock('./Confetti', () => ({ Confetti: () => null }));
jest.mock('./ScanBusCode', () => ({ ScanBusCode: () => null }));

/**
 * The result follows the order of this list, not that on the screen, and the expected arrays rely
 * on it.
 */
const shown = () =>
  [Confetti, ScanBusCode, SeenAnimation].filter(part => screen.UNSAFE_queryByType(part as ComponentType));
const player = () => screen.UNSAFE_getByType(SeenAnimation).props;

beforeEach(freshApp);

test('an animation that came with the edition takes the place of the app’s drawing once it has loaded', async () => {
  renderInApp(<LottieWithFallback name="confetti" autoPlay />);
  await pass(100);
  expect([shown(), player().source]).toEqual([[Confetti, SeenAnimation], 'lottie/confetti.json']);
  act(() => player().onAnimationLoaded());
  expect(shown()).toEqual([SeenAnimation]);
  // A failure counts even after a successful load, and brings the drawing back.
  act(() => player().onAnimationFailure('broken'));
  expect(shown()).toEqual([Confetti]);
});

test('without one, the drawing stays', async () => {
  renderInApp(<LottieWithFallback name="scan" autoPlay />);
  await pass(100);
  expect(shown()).toEqual([ScanBusCode]);
});

test('a file that takes the place of an animation has a player of its own', async () => {
  const { rerender } = renderInApp(<LottieWithFallback name="confetti" autoPlay />);
  await pass(100);
  const before = screen.UNSAFE_getByType(SeenAnimation);
  rerender(<LottieWithFallback name="confetti" source={{ uri: 'file:///city.json' }} autoPlay />);
  expect(player().source).toEqual({ uri: 'file:///city.json' });
  // Another instance proves a new mount; an updated player would be the same one with new props.
  expect(screen.UNSAFE_getByType(SeenAnimation)).not.toBe(before);
});
