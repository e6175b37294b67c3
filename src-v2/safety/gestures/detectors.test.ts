/*
 * Feeds made-up accelerometer readings to the two detectors and checks whether any reading sets
 * them off. Each case places jolts at chosen times on an otherwise still signal.
 */
import { backTapDetector, shakeDetector } from './detectors';

type Jolts = Record<number, { x?: number; z?: number }>;

/** Three seconds of an upright phone at 50 readings a second, with jolts at the given milliseconds. */
const readings = (jolts: Jolts) =>
  Array.from({ length: 150 }, (_, i) => ({ x: 0, y: 1, z: 0, ...jolts[i * 20], at: i * 20 }));
/**
 * Times must be multiples of 20 below 3000, since readings() looks jolts up by i * 20 and would
 * pass over others.
 */
const at = (times: number[], jolt: Jolts[number]): Jolts =>
  Object.fromEntries(times.map(time => [time, jolt]));

// With y at 1, an x of 3 gives a force of 3.16, above the threshold of 2.5; the run's 1.8 gives
// only 2.06.
test.each([
  ['three swings', at([200, 600, 1000], { x: 3 }), true],
  ['three swings too far apart', at([200, 1400, 2600], { x: 3 }), false],
  ['one fall, felt by three readings', at([200, 220, 240], { x: 6 }), false],
  ['a run', at([200, 600, 1000, 1400], { x: 1.8 }), false],
])('a shake: %s', (_, jolts, isShake) => {
  const detect = shakeDetector({ requiredShakeCount: 3, shakeThresholdGravity: 2.5 });
  expect(readings(jolts).some(detect)).toBe(isShake);
});

test.each([
  ['three knocks', at([200, 500, 800], { z: 1 }), true],
  ['three slow knocks', at([200, 900, 1600], { z: 1 }), false],
  ['typing', at([200, 400, 600, 800], { z: 0.3 }), false],
  ['potholes', at([200, 500, 800], { x: 0.8, z: 1 }), false],
  ['a rattling road', { ...at([200, 500, 800], { z: 1 }), ...at([340, 640], { x: 0.4 }) }, false],
])('back taps: %s', (_, jolts, isGesture) => {
  expect(readings(jolts).some(backTapDetector(3))).toBe(isGesture);
});
