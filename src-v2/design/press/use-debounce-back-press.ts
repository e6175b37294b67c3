import { useEffect, useEffectEvent } from 'react';
import { addBackPressHandler } from '@/platform/back-button/back-button';

/**
 * Takes part in presses of the device's back button while the component is there. The handler says whether it took the
 * press. Presses that follow a taken one within the delay are swallowed.
 */
export function useDebounceBackPress(handler: () => boolean, delay = 1000) {
  const onPress = useEffectEvent(handler);
  useEffect(() => {
    let takenAt = Number.NEGATIVE_INFINITY;
    return addBackPressHandler(() => {
      const now = performance.now();
      if (now - takenAt < delay) return true;
      const isTaken = onPress();
      if (isTaken) takenAt = now;
      return isTaken;
    });
  }, [delay]);
}
