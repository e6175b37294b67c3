import { useEffect, useId } from 'react';
import { watched } from '../async/watched';

/**
 * What can't wait is in front, by the name of each: an SOS that counts down or runs, a friend
 * who is followed, the question whether the rider is safe. Nothing leads the rider from it,
 * and a payment waits behind it.
 */
const holders = watched<readonly string[]>([]);
const behind: (() => void)[] = [];

const SOS = 'sos';

export const isFrontHeld = () => holders.get().length > 0;
export const useIsFrontHeld = () => holders.useValue().length > 0;
export const watchHeldFront = holders.watch;
export const holdFront = (holder = SOS) =>
  holders.set([...holders.get().filter(other => other !== holder), holder]);

export function releaseFront(holder = SOS) {
  holders.set(holders.get().filter(other => other !== holder));
  if (!isFrontHeld()) for (const goOn of behind.splice(0)) goOn();
}

/** Holds the front for a component while `isShown`. */
export function useHoldFront(isShown: boolean) {
  const id = useId();
  useEffect(() => {
    if (!isShown) return;
    holdFront(id);
    return () => releaseFront(id);
  }, [isShown, id]);
}

/** For what would show its result by itself, such as a purchase. */
export const whenFrontIsFree = () =>
  new Promise<void>(goOn => {
    if (isFrontHeld()) behind.push(goOn);
    else goOn();
  });

/**
 * Sheets that show a ticket's code. A gate may be reading it, so the rider isn't led
 * elsewhere until they close it.
 */
const shownCodes = watched(0);

export const isCodeShown = () => shownCodes.get() > 0;
export const useIsCodeShown = () => shownCodes.useValue() > 0;
export const watchShownCodes = shownCodes.watch;

/** Counts a code as shown until the returned function is called. */
export function noteShownCode() {
  shownCodes.set(shownCodes.get() + 1);
  return () => shownCodes.set(shownCodes.get() - 1);
}

/** Gives a function that tells whether something has come in front since that the rider mustn't be led from. */
export function watchHolders() {
  const [before, codesBefore] = [holders.get(), shownCodes.get()];
  return () => shownCodes.get() > codesBefore || holders.get().some(holder => !before.includes(holder));
}

interface WhoClears {
  /** An SOS has come over the rider, who hasn't chosen to leave anything. */
  isSos: boolean;
}
const overlays = new Set<(who: WhoClears) => void>();

/** For sheets and panels, which lie over all screens. Returns a function that ends the listening. */
export function onClearFront(close: (who: WhoClears) => void) {
  overlays.add(close);
  return () => void overlays.delete(close);
}

/**
 * Closes the open sheets and panels, and sets a payment page aside, so that the next screen can be seen and
 * pressed. For whoever is led on by a message, a link or a shortcut, whatever they have open.
 */
export function clearFront(who: WhoClears = { isSos: false }) {
  for (const close of [...overlays]) close(who);
}
