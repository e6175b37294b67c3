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

/** Sheets that show a ticket's code. A gate may be reading it, so the rider isn't led elsewhere until they close it. */
const shownCodes = watched(0);

export const isCodeShown = () => shownCodes.get() > 0;
export const useIsCodeShown = () => shownCodes.useValue() > 0;
export const watchShownCodes = shownCodes.watch;

/** Counts a code as shown until the returned function is called. */
export function noteShownCode() {
  shownCodes.set(shownCodes.get() + 1);
  return () => shownCodes.set(shownCodes.get() - 1);
}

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
