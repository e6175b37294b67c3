/*
 * Follows the keyboard with worklets that pass its height and progress to the JS side, where two
 * shared values are set. Visibility changes only when a movement ends, and a reaction then copies
 * it into React state for components that render by it.
 */
import { type RefObject, useState } from 'react';
import { useAnimatedReaction, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useKeyboardHandler } from '@/platform/keyboard/keyboard-controller';

const FRAME = 16;

/** Where the keyboard stands. A sheet that it covered is opened again when it goes. */
export function useKeyBoardMovement(sheetRef?: RefObject<{ expand: () => void } | null>) {
  const keyboardY = useSharedValue(0);
  const isVisible = useSharedValue(false);
  const [isVisibleState, setIsVisibleState] = useState(false);

  // Negative, so that a view shifted by it moves up: a height of 300 gives -300.
  const follow = (height: number) => keyboardY.set(withTiming(-height, { duration: FRAME }));
  const settle = (progress: number) => {
    // A movement that ends between 0 and 1 matches neither case and leaves visibility as it was.
    if (progress === 0) {
      isVisible.set(false);
      sheetRef?.current?.expand();
    } else if (progress === 1) {
      isVisible.set(true);
    }
  };
  useKeyboardHandler({
    onMove: ({ height }) => {
      'worklet';
      // Handlers run on the UI thread, while the sheet's ref and React state belong to the JS
      // thread.
      scheduleOnRN(follow, height);
    },
    onEnd: ({ progress }) => {
      'worklet';
      scheduleOnRN(settle, progress);
    },
  });
  useAnimatedReaction(
    () => isVisible.get(),
    (isNow, before) => {
      // The first run has no earlier value, so it passes the initial false on once.
      if (isNow !== before) scheduleOnRN(setIsVisibleState, isNow);
    },
  );
  return { keyboardY, isVisible, isVisibleState };
}
