/**
 * Expo's way also asks how numbers are written, which takes a browser longer than drawing the first screen.
 */
export const getDeviceLanguageCode = (): string | undefined =>
  navigator.language?.split('-')[0]?.toLowerCase();
