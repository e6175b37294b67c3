import { restoreSystemBrightnessAsync, setBrightnessAsync } from 'expo-brightness';
import { allowScreenCaptureAsync, preventScreenCaptureAsync } from 'expo-screen-capture';

export interface Display {
  canBrighten: boolean;
  /** From 0 to 1, for this app alone. */
  setBrightness(level: number): Promise<void>;
  /** Hands the brightness back to the system. */
  resetBrightness(): Promise<void>;
  /** Keeps screenshots and recordings from showing the app. */
  setCaptureBlocked(isBlocked: boolean): Promise<void>;
}

export const display: Display = {
  canBrighten: true,
  setBrightness: setBrightnessAsync,
  resetBrightness: restoreSystemBrightnessAsync,
  setCaptureBlocked: isBlocked => (isBlocked ? preventScreenCaptureAsync() : allowScreenCaptureAsync()),
};
