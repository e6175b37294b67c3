import { useBottomSheet, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { store } from '@/app/store/store';
import { selectAreWalkOptionsOpen } from '../walk/walk-selectors';
import { EstimatesSnap, visibleListHeight } from './estimates-sheet-stops';

/**
 * Opens the sheet on its list, or on its only stop, and keeps its contents as high as the part of it on
 * screen, so that the way to book is always in sight.
 */
export function useEstimatesSheet() {
  const { snapToIndex } = useBottomSheet();
  const { animatedDetentsState } = useBottomSheetInternal();

  const open = (stops: number) => {
    const showsList = stops > EstimatesSnap.List && !selectAreWalkOptionsOpen(store.getState());
    snapToIndex(showsList ? EstimatesSnap.List : EstimatesSnap.Map);
  };
  useAnimatedReaction(
    // Waits for the sheet's stops, without which it would open at the very top. There are none while a
    // browser hides the screen, since a hidden screen has no height.
    () => {
      const { detents, closedDetentPosition = 0 } = animatedDetentsState.get();
      return closedDetentPosition > 0 ? detents?.length : 0;
    },
    (count, before) => {
      if (count && count !== before) scheduleOnRN(open, count);
    },
  );

  return useVisiblePart();
}

/** The style that keeps a sheet's contents as high as the part of it on screen. */
export function useVisiblePart() {
  const { animatedDetentsState, animatedLayoutState, animatedPosition } = useBottomSheetInternal();
  return useAnimatedStyle(() => {
    const { containerHeight, handleHeight } = animatedLayoutState.get();
    const topStop = animatedDetentsState.get().detents?.at(-1);
    if (topStop === undefined || topStop < 0 || containerHeight <= 0) return { flex: 1 };
    const fullHeight = containerHeight - topStop - Math.max(0, handleHeight);
    // Browsers keep a property that the next style lacks. So `flex` is always set, and `maxHeight` limits.
    return { flex: 1, maxHeight: visibleListHeight(fullHeight, animatedPosition.get(), topStop) };
  });
}
