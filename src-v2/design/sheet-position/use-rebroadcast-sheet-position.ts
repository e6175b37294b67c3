import { useEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';

const NUDGE = 0.001;

/**
 * Changes the position very slightly when a view appears. The styles that follow the position are computed
 * only when it changes, so the view would be misplaced as long as its sheet rests.
 */
export function useRebroadcastSheetPosition(position: SharedValue<number>) {
  useEffect(() => {
    const now = position.get();
    if (now >= 1) position.set(now + NUDGE);
  }, [position]);
}
