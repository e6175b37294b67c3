import type { Reading } from '@/platform/motion/accelerometer';

/** One swing of the arm stays above the threshold for several readings. */
const ONE_SWING_MS = 250;

interface ShakeConfig {
  requiredShakeCount?: number;
  shakeResetInterval?: number;
  shakeThresholdGravity?: number;
}

/** Returns a function that takes each reading, and gives the count of shakes once there are enough. */
export function shakeDetector({
  requiredShakeCount = 1,
  shakeResetInterval = 1000,
  shakeThresholdGravity = 2.5,
}: ShakeConfig) {
  let count = 0;
  let lastAt = Number.NEGATIVE_INFINITY;
  return ({ x, y, z, at }: Reading): number | undefined => {
    if (Math.hypot(x, y, z) < shakeThresholdGravity || at - lastAt < ONE_SWING_MS) return undefined;
    count = at - lastAt > shakeResetInterval ? 1 : count + 1;
    lastAt = at;
    return count >= requiredShakeCount ? count : undefined;
  };
}

const TAP_JOLT = 0.7;
/** These limits tell a tap from a pothole, which jolts the phone in all directions and for longer. */
const SIDEWAYS_SHARE = 0.35;
const CALM_JOLT = 0.2;
const TAP_RINGS_MS = 100;
const LONGEST_GAP_MS = 500;

/**
 * Takes readings and gives true at the last of `count` knocks on the phone's back, with calm between them.
 */
export function backTapDetector(count: number) {
  let before: Reading | undefined;
  let taps = 0;
  let tappedAt = Number.NEGATIVE_INFINITY;
  let unrestAt = Number.NEGATIVE_INFINITY;
  return (reading: Reading): boolean => {
    const { x, y, z } = before ?? reading;
    before = reading;
    if (reading.at - tappedAt < TAP_RINGS_MS) return false;
    const jolt = Math.abs(reading.z - z);
    const sideways = Math.hypot(reading.x - x, reading.y - y);
    const isTap =
      jolt >= TAP_JOLT && sideways < jolt * SIDEWAYS_SHARE && reading.at - unrestAt > TAP_RINGS_MS;
    if (!isTap) {
      if (Math.max(jolt, sideways) > CALM_JOLT) [taps, unrestAt] = [0, reading.at];
      return false;
    }
    taps = reading.at - tappedAt > LONGEST_GAP_MS ? 1 : taps + 1;
    tappedAt = reading.at;
    if (taps < count) return false;
    taps = 0;
    return true;
  };
}
