import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { useReducedMotion } from 'react-native-reanimated';

/**
 * The slide in view, which moves on by itself: not while another screen is in front, nor for riders who want
 * less motion. After a swipe it waits its whole time again.
 */
export function useAutoAdvance(count: number, everyMs: number) {
  const [index, setIndex] = useState(0);
  const isFocused = useIsFocused();
  const isStill = useReducedMotion();
  const shown = index < count ? index : 0;
  const isMoving = isFocused && !isStill && count > 1;
  useEffect(() => {
    if (!isMoving) return undefined;
    const timer = setTimeout(() => setIndex((shown + 1) % count), everyMs);
    return () => clearTimeout(timer);
  }, [isMoving, shown, count, everyMs]);
  return [shown, setIndex] as const;
}
