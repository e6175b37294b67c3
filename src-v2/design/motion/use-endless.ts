import { useEffect, useEffectEvent } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { useIsVisible } from '@/app/session/use-is-visible';

/**
 * A value that moves without end, from `from` on and for as long as the rider can see it. Behind another
 * screen or app, and while `isMoving` is false, it rests where it began.
 */
export function useEndless(from: number, movement: () => number, isMoving = true) {
  const isOn = useIsVisible() && isMoving;
  const value = useSharedValue(from);
  const begin = useEffectEvent(() => value.set(movement()));
  useEffect(() => {
    if (!isOn) return;
    begin();
    return () => value.set(from);
  }, [isOn, value, from]);
  return value;
}
