/*
 * Writes the keyboard's heights to the caller's shared value on the UI thread, as a component so
 * that `AnimatedModal` can mount the hook conditionally.
 */
import type { SharedValue } from 'react-native-reanimated';
import { useKeyboardHandler } from '@/platform/keyboard/keyboard-controller';

/** Keeps a value equal to the keyboard's height. */
export function KeyboardOffsetTracker({ height }: { height: SharedValue<number> }) {
  useKeyboardHandler({
    onMove: event => {
      'worklet';
      height.set(event.height);
    },
    onEnd: event => {
      'worklet';
      height.set(event.height);
    },
  });
  return null;
}
