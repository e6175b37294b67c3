/*
 * Offers three shared values that follow the keyboard. When a movement starts, `height` and
 * `progress` spring to the values of that event, while `relativeProgress` takes over each step of
 * the movement as it is.
 */
import { useState } from 'react';
import { useSharedValue, withSpring } from 'react-native-reanimated';
import { KeyboardController, useKeyboardHandler } from '@/platform/keyboard/keyboard-controller';

const stiff = { damping: 500, stiffness: 1000, mass: 3, overshootClamping: true, energyThreshold: 0.0003 };

/** The keyboard's height and how far it is open, smoothed, for views that rise with it. */
export function useAppKeyboardAnimation() {
  // Read once: a view that appears while the keyboard is open begins at its height instead of
  // rising from 0.
  const [start] = useState(() =>
    KeyboardController.isVisible()
      ? { height: KeyboardController.state().height, progress: 1 }
      : { height: 0, progress: 0 },
  );
  const height = useSharedValue(start.height);
  const progress = useSharedValue(start.progress);
  const relativeProgress = useSharedValue(start.progress);

  useKeyboardHandler({
    onStart: event => {
      'worklet';
      progress.set(withSpring(event.progress, stiff));
      height.set(withSpring(event.height, stiff));
    },
    onMove: event => {
      'worklet';
      relativeProgress.set(event.progress);
    },
  });
  return { height, progress, relativeProgress };
}
