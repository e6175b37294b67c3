import { latch } from '../async/latch';

/** After this time the splash is hidden, even if the start has failed. */
const LONGEST_SPLASH_MS = 6000;

const hidden = latch();

/** Called when the first screen is known, so that home doesn't flash up before a running ride. */
export const hideSplash = hidden.open;
export const isSplashHidden = hidden.isOpen;
export const whenSplashHidden = hidden.whenOpen;

export function markSplashShown() {
  const timer = setTimeout(hideSplash, LONGEST_SPLASH_MS);
  hidden.whenOpen(() => clearTimeout(timer));
}
