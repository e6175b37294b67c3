import type { BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { useEffect, useRef, useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** A sheet keeps its contents from scrolling until it has come to rest. */
const SETTLING_MS = 300;

/**
 * Gives the ref for a sheet's scroll view, which is at its top again whenever the sheet is lowered. Pulled
 * up, it scrolls to `revealedY` where that is given.
 */
export function useScrollWithSheet(sheetAnimatedIndex: SharedValue<number>, revealedY?: number) {
  const scrollView = useRef<BottomSheetScrollViewMethods>(null);
  const [isUp, setIsUp] = useState(false);
  useAnimatedReaction(
    () => sheetAnimatedIndex.get() > 0.99,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsUp, now);
    },
  );
  const target = isUp ? revealedY : 0;
  useEffect(() => {
    if (target === undefined) return undefined;
    const timer = setTimeout(() => scrollView.current?.scrollTo({ y: target }), SETTLING_MS);
    return () => clearTimeout(timer);
  }, [target]);
  return scrollView;
}
