import { useWindowDimensions } from 'react-native';
import { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { AppState } from '@/app/store/store';
import { selectRidesUnderWay, selectWaitingRides } from '@/booking/rides';

/**
 * The pill's heights in its place, and its diameter at a side. With a badge it holds
 * a code, or the car that waits.
 */
const ARRIVED_WITH_BADGE = 112;
const WITH_CODE = 64;
const ARRIVED_WITHOUT_BADGE = 52;
export const COMPACT_SIZE = 52;
/** How far a pill in its place is from the bottom of the screen. */
export const PILL_BOTTOM = 16;

export const selectIsDriverWaiting = (state: AppState) => selectWaitingRides(state).length > 0;

/** What the pills of rides under way take of a screen from its bottom. */
export function selectPillRoom(state: AppState) {
  if (selectIsDriverWaiting(state)) return PILL_BOTTOM + ARRIVED_WITH_BADGE;
  return selectRidesUnderWay(state).length > 0 ? PILL_BOTTOM + WITH_CODE : 0;
}
const FULL_WIDTH = 300;
const WAITING_WIDTH = 400;
const SIDES = 32;
const PEEP = 44;
const ROUNDEST = 32;
export const PILL_PADDING = { start: 20, end: 10 };
export const DOT_SIZE = 12;
export const PILL_GAP = 12;
/** How much it grows under the finger. */
const GROWTH = 0.1;

interface Shape {
  content: 'car' | 'code' | 'words';
  /** In a row, the pill is narrower, so that the next one can be seen. */
  isInRow: boolean;
  /** 1 while the pill is in its place, 0 when it is parked at a side. */
  presentation: SharedValue<number>;
  drag: SharedValue<number>;
}

/** From the wide pill to a circle. */
export function usePillShape({ content, isInRow, presentation, drag }: Shape) {
  const { width: screenWidth } = useWindowDimensions();
  const wished = content === 'car' && !isInRow ? WAITING_WIDTH : FULL_WIDTH;
  const fullWidth = Math.min(wished, screenWidth - (isInRow ? PEEP : SIDES));
  const fullHeight = { car: ARRIVED_WITH_BADGE, code: WITH_CODE, words: ARRIVED_WITHOUT_BADGE }[content];
  const container = useAnimatedStyle(() => {
    const size = 1 + GROWTH * drag.get() * 0.7;
    const height = (COMPACT_SIZE + (fullHeight - COMPACT_SIZE) * presentation.get()) * size;
    const width = (COMPACT_SIZE + (fullWidth - COMPACT_SIZE) * presentation.get()) * size;
    return { width, height, borderRadius: Math.min(height / 2, ROUNDEST) };
  });
  const beside = PILL_PADDING.start + PILL_PADDING.end + (content === 'car' ? 0 : DOT_SIZE + PILL_GAP);
  // It keeps its width at a side, where it can't be seen: else its words would be fitted to the circle.
  const label = [{ width: fullWidth - beside }, useAnimatedStyle(() => ({ opacity: presentation.get() }))];
  // In the wide pill, the car's plate stands in the place of the dot.
  const dot = useAnimatedStyle(() => ({ opacity: content === 'car' ? 1 - presentation.get() : 1 }));
  return { container, label, dot };
}
