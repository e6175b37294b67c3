import type { Display } from './display';

/** A page has no say in the screen's brightness or in screenshots. */
export const display: Display = {
  canBrighten: false,
  setBrightness: async () => {},
  resetBrightness: async () => {},
  setCaptureBlocked: async () => {},
};
