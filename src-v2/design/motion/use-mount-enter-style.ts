/*
 * Runs one shared value to 1 after mount and derives both opacity and offset from it. With reduced
 * motion it is 1 from the first render, so the view is in place at once.
 */
import { useEffect, useState } from 'react';
import {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  type WithSpringConfig,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

interface MountEnterOptions {
  delay?: number;
  duration?: number;
  fromTranslateY?: number;
  spring?: WithSpringConfig;
}

/** A style that fades a view in when it appears, and lets it slide to its place. */
export function useMountEnterStyle(options: MountEnterOptions = {}) {
  const isStill = useReducedMotion();
  // Kept from the first render, so a new options object in a later one doesn't start the entrance
  // again.
  const [{ delay = 0, duration = 300, fromTranslateY = 0, spring }] = useState(options);
  const progress = useSharedValue(isStill ? 1 : 0);

  useEffect(() => {
    if (isStill) {
      progress.set(1);
      return;
    }
    const entrance = spring
      ? withSpring(1, spring)
      : withTiming(1, { duration, easing: Easing.out(Easing.cubic) });
    progress.set(withDelay(delay, entrance));
  }, [isStill, delay, duration, spring, progress]);

  // A spring can pass 1: at 1.1 the opacity stays 1, while a `fromTranslateY` of 20 gives an
  // offset of -2.
  return useAnimatedStyle(() => ({
    opacity: Math.min(1, progress.get()),
    transform: [{ translateY: (1 - progress.get()) * fromTranslateY }],
  }));
}
