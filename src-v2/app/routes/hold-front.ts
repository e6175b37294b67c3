import { watched } from '../async/watched';
import type { NavigatorName } from './declare-screens';

const admitted = watched<readonly NavigatorName[] | undefined>(undefined);
let putOff: (() => void) | undefined;

export const isFrontHeld = () => admitted.get() !== undefined;

/** For pages that lie over all screens and can't be closed: they step back while another screen is held in front. */
export const useIsFrontHeld = () => admitted.useValue() !== undefined;

/** Keeps the screen in front there: from now on, screens of other navigators than these wait for `releaseFront`. */
export const holdFront = (navigators: readonly NavigatorName[]) => admitted.set(navigators);

/** Opens the last screen that had to wait. */
export function releaseFront() {
  const open = putOff;
  putOff = undefined;
  admitted.set(undefined);
  open?.();
}

/** True when a screen has to wait; `openLater` is then kept in place of an earlier one. */
export function putOffIfHeld(navigator: NavigatorName, openLater: () => void): boolean {
  const navigators = admitted.get();
  if (!navigators || navigators.includes(navigator)) return false;
  putOff = openLater;
  return true;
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
