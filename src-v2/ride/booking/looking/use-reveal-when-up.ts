import type { BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { useEffect, useRef, useState } from 'react';
import { useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';

/** A sheet keeps its contents from scrolling until it has come to rest. */
const SETTLING_MS = 300;

/** Gives the ref for a sheet's scroll view, which scrolls to `y` while the sheet is at its upper height. */
export function useRevealWhenUp(y: number) {
  const scrollView = useRef<BottomSheetScrollViewMethods>(null);
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const [isUp, setIsUp] = useState(false);
  useAnimatedReaction(
    () => sheetAnimatedIndex.get() > 0.99,
    (now, before) => {
      if (now !== before) scheduleOnRN(setIsUp, now);
    },
  );
  const target = isUp ? y : 0;
  useEffect(() => {
    const timer = setTimeout(() => scrollView.current?.scrollTo({ y: target }), SETTLING_MS);
    return () => clearTimeout(timer);
  }, [target]);
  return scrollView;
}
