import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

/** Runs from 0 to 1 and back for as long as its owner is shown, also with reduced motion. */
export function useEndlessProgress(durationMs: number) {
  const progress = useSharedValue(0);
  useEffect(() => {
    const timing = {
      duration: durationMs,
      easing: Easing.inOut(Easing.ease),
      reduceMotion: ReduceMotion.Never,
    };
    progress.set(withRepeat(withTiming(1, timing), -1, true, undefined, ReduceMotion.Never));
    return () => cancelAnimation(progress);
  }, [progress, durationMs]);
  return progress;
}
