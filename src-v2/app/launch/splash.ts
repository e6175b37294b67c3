import { latch } from '../async/latch';

/** Nothing may keep the rider from the app for longer, whatever fails on the way. */
const LONGEST_SPLASH_MS = 6000;

const hidden = latch();

/** Called when it is known where the rider belongs, so that home doesn't flash up before a running ride. */
export const hideSplash = hidden.open;
export const isSplashHidden = hidden.isOpen;
export const whenSplashHidden = hidden.whenOpen;

export function markSplashShown() {
  const timer = setTimeout(hideSplash, LONGEST_SPLASH_MS);
  hidden.whenOpen(() => clearTimeout(timer));
}
