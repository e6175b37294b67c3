import { Easing, ReduceMotion, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from './use-endless';

/** Runs from 0 to 1 and back for as long as the rider can see it, also with reduced motion. */
export function useEndlessProgress(durationMs: number) {
  const reduceMotion = ReduceMotion.Never;
  const timing = { duration: durationMs, easing: Easing.inOut(Easing.ease), reduceMotion };
  return useEndless(0, () => withRepeat(withTiming(1, timing), -1, true, undefined, reduceMotion));
}
