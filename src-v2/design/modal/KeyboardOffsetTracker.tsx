import { useKeyboardHandler } from 'react-native-keyboard-controller';
import type { SharedValue } from 'react-native-reanimated';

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
