import { useWindowDimensions } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { getEstimatesSnapPoints, visibleListHeight } from './estimates-sheet-stops';

/** The room that the sheet's handle takes. */
const HANDLE_HEIGHT = 24;

/** Keeps the sheet's contents as high as the part of the sheet on screen, so that their end is always in sight. */
export function useEstimatesSheet() {
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedPosition } = useAnimatedContextValues();
  const highest = getEstimatesSnapPoints(height, top)[2];
  const topStop = height - highest;

  return useAnimatedStyle(() => ({
    height: visibleListHeight(highest - HANDLE_HEIGHT, sheetAnimatedPosition.get(), topStop),
  }));
}
