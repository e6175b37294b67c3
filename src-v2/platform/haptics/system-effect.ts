import { type AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

/**
 * Plays one of the device's own effects, unless the rider has turned touch
 * feedback off. Fails where it has none.
 */
export const playSystemEffect = (effect: `${AndroidHaptics}`) =>
  performAndroidHapticsAsync(effect as AndroidHaptics);
