import { useWindowDimensions } from 'react-native';
import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { AppState } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';

/** The pill's heights in its place, and its diameter at a side. */
const ARRIVED_WITH_BADGE = 64;
const ARRIVED_WITHOUT_BADGE = 52;
export const COMPACT_SIZE = 52;
/** How far a pill in its place is from the bottom of the screen. */
export const PILL_BOTTOM = 16;
/** What the pills of rides under way take of a screen from its bottom. */
export const selectPillRoom = (state: AppState) =>
  selectRidesUnderWay(state).length > 0 ? PILL_BOTTOM + ARRIVED_WITH_BADGE : 0;
const FULL_WIDTH = 300;
const PEEP = 44;
/** How much it grows under the finger. */
const GROWTH = 0.1;

interface Shape {
  hasBadge: boolean;
  /** In a row, the pill is narrower, so that the next one can be seen. */
  isInRow: boolean;
  /** 1 while the pill is in its place, 0 when it is parked at a side. */
  presentation: SharedValue<number>;
  drag: SharedValue<number>;
}

/** From the wide pill to a circle. */
export function usePillShape({ hasBadge, isInRow, presentation, drag }: Shape) {
  const { width: screenWidth } = useWindowDimensions();
  const fullWidth = isInRow ? Math.min(FULL_WIDTH, screenWidth - PEEP) : FULL_WIDTH;
  const fullHeight = hasBadge ? ARRIVED_WITH_BADGE : ARRIVED_WITHOUT_BADGE;
  const container = useAnimatedStyle(() => {
    const size = 1 + GROWTH * drag.get() * 0.7;
    const height = (COMPACT_SIZE + (fullHeight - COMPACT_SIZE) * presentation.get()) * size;
    const width = (COMPACT_SIZE + (fullWidth - COMPACT_SIZE) * presentation.get()) * size;
    return { width, height, borderRadius: height / 2 };
  });
  const label = useAnimatedStyle(() => ({ opacity: presentation.get() }));
  return { container, label };
}
