import { useAnimatedStyle, useReducedMotion } from 'react-native-reanimated';
import { useOrientation } from '@/platform/motion/use-orientation';
import { useEndlessProgress } from './use-endless-progress';

const TURN_MS = 7500;

type Quaternion = Record<'qw' | 'qx' | 'qy' | 'qz', number>;

/** Whether the sensor has sent a value. Browsers call it available even if it never sends one. */
export function hasReported({ qw, qx, qy, qz }: Quaternion) {
  'worklet';
  return !!(qw || qx || qy || qz);
}

/** Roll minus pitch of the phone's orientation, in degrees. */
function tiltAngle({ qw, qx, qy, qz }: Quaternion) {
  'worklet';
  const roll = Math.atan2(2 * (qw * qy + qz * qx), 1 - 2 * (qx * qx + qy * qy));
  const pitch = Math.asin(Math.max(-1, Math.min(1, 2 * (qw * qx - qy * qz))));
  return ((roll - pitch) * 180) / Math.PI;
}

/**
 * A style that turns a picture as the phone is tilted, and back and forth by itself where there
 * is no sensor. It never stands still, also with reduced motion: that is how a conductor tells
 * a ticket from a picture of one.
 */
export function useTilt(offsetDegrees: number, shouldAnimate = true) {
  const sensor = useOrientation();
  const followsSensor = !useReducedMotion() && shouldAnimate;
  const turn = useEndlessProgress(TURN_MS);

  return useAnimatedStyle(() => {
    const orientation = sensor.get();
    const degrees =
      followsSensor && hasReported(orientation) ? tiltAngle(orientation) + offsetDegrees : 360 * turn.get();
    return { transform: [{ rotate: `${degrees}deg` }] };
  });
}
