/** Longer than the app waits for the answers that a press needs, one after the other. */
const MEANT_FOR_MS = 2 * 60_000;

/**
 * Gives a function that tells whether the rider has pressed a moment ago, and so still means it. Behind a
 * locked phone no timer runs: a call that got no answer in the evening may fail only in the morning, and what
 * was to follow it, such as a booking, is wanted no more.
 */
export function watchPress() {
  const pressedAt = Date.now();
  return () => Date.now() - pressedAt < MEANT_FOR_MS;
}

let presses = 0;

/** For the controls in `design/press/`, which all presses go through, and the device's back button. */
export const notePress = () => {
  presses += 1;
};

/** Gives a function that tells whether the rider has pressed anything since. */
export function watchNextPress() {
  const before = presses;
  return () => presses > before;
}
