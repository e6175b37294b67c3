import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { type SharedValue, useAnimatedStyle, withTiming } from 'react-native-reanimated';

const SETTLING_MS = 800;
const FADE_MS = 150;
const atOnce = {
  duration: 1,
  easing() {
    'worklet';
    return 1;
  },
};

/**
 * Places a sheet without animation while its screen has only just appeared, since its contents may still
 * grow.
 */
export function useSheetArrival() {
  const isFocused = useIsFocused();
  const [isSettled, setIsSettled] = useState(false);
  const [hasBeenAway, setHasBeenAway] = useState(false);
  useEffect(() => {
    if (!isFocused) {
      setIsSettled(false);
      setHasBeenAway(true);
      return undefined;
    }
    const timer = setTimeout(() => setIsSettled(true), SETTLING_MS);
    return () => clearTimeout(timer);
  }, [isFocused]);
  return { animationConfigs: isFocused && isSettled ? undefined : atOnce, hasBeenAway };
}

/**
 * A browser gives a hidden screen no height, which puts its sheet at the top. When the screen comes back, the
 * sheet shows only once it stands where it was, instead of floating there.
 */
export function useSheetAtRest(position: SharedValue<number>, isWholeScreen: boolean) {
  const { animationConfigs, hasBeenAway } = useSheetArrival();
  return {
    animationConfigs,
    shownAtRest: useAnimatedStyle(() => {
      const isInPlace = isWholeScreen || position.get() > 0;
      if (!isInPlace) return { opacity: 0 };
      return { opacity: hasBeenAway ? withTiming(1, { duration: FADE_MS }) : 1 };
    }),
  };
}
