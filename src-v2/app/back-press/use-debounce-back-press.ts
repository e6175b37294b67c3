import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { addBackPressHandler } from '@/platform/back-button/back-button';

/**
 * Takes part in presses of the device's back button while the component is there and its screen is
 * the one in front. The handler says whether it took the press. Presses that follow a taken one
 * within the delay are swallowed.
 */
export function useDebounceBackPress(handler: () => boolean, delay = 1000) {
  const navigation = use(NavigationContext);
  const onPress = useEffectEvent(handler);
  // Screens stay mounted behind others. What is drawn above all screens has no navigation.
  const isInFront = useEffectEvent(() => navigation?.isFocused() ?? true);
  useEffect(() => {
    let takenAt = Number.NEGATIVE_INFINITY;
    return addBackPressHandler(() => {
      if (!isInFront()) return false;
      const now = performance.now();
      if (now - takenAt < delay) return true;
      const isTaken = onPress();
      if (isTaken) takenAt = now;
      return isTaken;
    });
  }, [delay]);
}
