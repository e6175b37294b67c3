import { watched } from '../async/watched';

/** An SOS that counts down or runs is in front. Nothing leads the rider from it, and a payment waits behind it. */
const held = watched(false);
const behind: (() => void)[] = [];

export const isFrontHeld = held.get;
export const useIsFrontHeld = held.useValue;
export const holdFront = () => held.set(true);

export function releaseFront() {
  held.set(false);
  for (const goOn of behind.splice(0)) goOn();
}

/** For what would show its result by itself, such as a purchase. */
export const whenFrontIsFree = () =>
  new Promise<void>(goOn => {
    if (held.get()) behind.push(goOn);
    else goOn();
  });

const overlays = new Set<() => void>();

/** For sheets and panels, which lie over all screens. Returns a function that ends the listening. */
export function onClearFront(close: () => void) {
  overlays.add(close);
  return () => void overlays.delete(close);
}

/** Closes the open sheets and panels, so that the next screen can be seen and pressed. */
export function clearFront() {
  for (const close of [...overlays]) close();
}
