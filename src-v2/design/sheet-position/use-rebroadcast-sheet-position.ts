import { useEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';

const NUDGE = 0.001;

/** Makes every style that follows the position compute again, so that a view is placed while its sheet rests. */
export function useRebroadcastSheetPosition(position: SharedValue<number>) {
  useEffect(() => {
    const now = position.get();
    if (now >= 1) position.set(now + NUDGE);
  }, [position]);
}
