import { useBottomSheet, useBottomSheetInternal } from '@gorhom/bottom-sheet';
import { useAnimatedReaction, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { EstimatesSnap, visibleListHeight } from './estimates-sheet-stops';

/**
 * Opens the sheet on its list, or on its only stop, and keeps its contents as high as the part of it on screen, so that
 * the way to book is always in sight.
 */
export function useEstimatesSheet() {
  const { snapToIndex } = useBottomSheet();
  const { animatedDetentsState, animatedLayoutState, animatedPosition } = useBottomSheetInternal();

  const open = (stops: number) => snapToIndex(stops > EstimatesSnap.List ? EstimatesSnap.List : 0);
  const openedWith = useSharedValue(0);
  useAnimatedReaction(
    // A browser gives a hidden screen no height, and its sheet has nowhere to open to until the screen is back.
    () => (animatedLayoutState.get().containerHeight > 0 ? animatedDetentsState.get().detents?.length : 0),
    count => {
      if (!count || count === openedWith.get()) return;
      openedWith.set(count);
      scheduleOnRN(open, count);
    },
  );

  return useAnimatedStyle(() => {
    const { containerHeight, handleHeight } = animatedLayoutState.get();
    const topStop = animatedDetentsState.get().detents?.at(-1);
    if (topStop === undefined || topStop < 0 || containerHeight <= 0) return { flex: 1 };
    const fullHeight = containerHeight - topStop - Math.max(0, handleHeight);
    // Browsers keep a style that is gone in the next one, so `flex` stays and the height is a limit.
    return { flex: 1, maxHeight: visibleListHeight(fullHeight, animatedPosition.get(), topStop) };
  });
}
