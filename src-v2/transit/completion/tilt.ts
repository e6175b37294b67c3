/*
 * Turns the phone's orientation into transforms for the completion screens. A reading is a derived
 * value that is undefined when there is nothing to follow, and each transform answers that with a
 * resting pose. The transforms are worklets so that animated styles can call them on the UI
 * thread.
 */
import { Extrapolation, interpolate, useDerivedValue, useReducedMotion } from 'react-native-reanimated';
import { hasReported } from '@/design/motion/use-tilt';
import { useOrientation } from '@/platform/motion/use-orientation';

/**
 * One component of the phone's orientation. Nothing without a sensor, or where the rider wants less motion.
 */
export function useTiltReading(component: 'qx' | 'qy', intervalMs?: number) {
  const sensor = useOrientation(intervalMs);
  const isStill = useReducedMotion();
  return useDerivedValue(() => {
    const orientation = sensor.get();
    return !isStill && hasReported(orientation) && Number.isFinite(orientation[component])
      ? orientation[component]
      : undefined;
  });
}

type Reading = number | undefined;

/** Maps a sideways tilt, leaving out the trembling of a hand. */
function sideways(qy: number, atLeft: number, atRight: number) {
  'worklet';
  // Between these limits the result is proportional: with 35 and -35, a tilt of 0.1 gives -17.5.
  // Beyond 0.2 either way it stays at the end value.
  return Math.abs(qy) <= 0.01
    ? 0
    : interpolate(qy, [-0.2, 0, 0.2], [atLeft, 0, atRight], Extrapolation.CLAMP);
}

export function wavesTransform(qy: Reading) {
  'worklet';
  // The enlargement hides the edges while sliding. At a width of 400, a scale of 1.2 adds 40 on
  // each side, more than the largest shift of 35.
  return [
    { translateX: qy === undefined ? 0 : sideways(qy, 35, -35) },
    { scale: qy === undefined ? 1 : 1.2 },
  ];
}

export function titleTransform(qx: Reading) {
  'worklet';
  const translateY = interpolate(
    qx ?? 0,
    [-0.5, -0.2, 0, 0.2, 0.5],
    [20, 10, 0, -10, -20],
    Extrapolation.CLAMP,
  );
  return [{ translateY }, { scale: qx === undefined ? 1 : 1.15 }];
}

export function maskTransform(qy: Reading) {
  'worklet';
  // Turns to one side only: a tilt of -0.1 gives -2 degrees, and any positive tilt gives 0.
  return [
    { translateY: qy === undefined ? 165 : 135 },
    { translateX: -105 },
    { rotate: `${sideways(qy ?? 0, -4, 0)}deg` },
  ];
}

export function vehicleTransform(qy: Reading) {
  'worklet';
  // The picture is mirrored whenever there is a reading, even at zero tilt.
  return [{ translateX: sideways(qy ?? 0, -8, 8) }, { scaleX: qy === undefined ? 1 : -1 }];
}
