import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useOrientation } from '@/platform/motion/use-orientation';

const TURN_MS = 7500;

type Quaternion = Record<'qw' | 'qx' | 'qy' | 'qz', number>;

/** Browsers call the sensor available although it never reports. */
export function hasReported({ qw, qx, qy, qz }: Quaternion) {
  'worklet';
  return !!(qw || qx || qy || qz);
}

/** Roll minus pitch of the phone's orientation, in degrees. */
export function tiltAngle({ qw, qx, qy, qz }: Quaternion) {
  'worklet';
  const roll = Math.atan2(2 * (qw * qy + qz * qx), 1 - 2 * (qx * qx + qy * qy));
  const pitch = Math.asin(Math.max(-1, Math.min(1, 2 * (qw * qx - qy * qz))));
  return ((roll - pitch) * 180) / Math.PI;
}

/**
 * A style that turns a picture as the phone is tilted, and back and forth by itself where there is no sensor. It never
 * stands still, also with reduced motion: that is how a conductor tells a ticket from a picture of one.
 */
export function useTilt(offsetDegrees: number, shouldAnimate = true) {
  const sensor = useOrientation();
  const followsSensor = !useReducedMotion() && shouldAnimate;
  const turn = useSharedValue(0);

  useEffect(() => {
    const timing = { duration: TURN_MS, easing: Easing.inOut(Easing.ease), reduceMotion: ReduceMotion.Never };
    turn.set(withRepeat(withTiming(360, timing), -1, true, undefined, ReduceMotion.Never));
    return () => cancelAnimation(turn);
  }, [turn]);

  return useAnimatedStyle(() => {
    const orientation = sensor.get();
    const degrees =
      followsSensor && hasReported(orientation) ? tiltAngle(orientation) + offsetDegrees : turn.get();
    return { transform: [{ rotate: `${degrees}deg` }] };
  });
}
