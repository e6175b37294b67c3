import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';
import { playSystemEffect } from '@/platform/haptics/system-effect';

/** Each pattern as an effect of the device, and as a vibration. */
const patterns = {
  selection: ['clock-tick', selectionAsync],
  impactLight: ['virtual-key', () => impactAsync(ImpactFeedbackStyle.Light)],
  impactMedium: ['context-click', () => impactAsync(ImpactFeedbackStyle.Medium)],
  impactHeavy: ['long-press', () => impactAsync(ImpactFeedbackStyle.Heavy)],
  notificationSuccess: ['confirm', () => notificationAsync(NotificationFeedbackType.Success)],
  notificationWarning: ['reject', () => notificationAsync(NotificationFeedbackType.Warning)],
} as const;
export type HapticPattern = keyof typeof patterns;

interface HapticOptions {
  /** Vibrates where the device lacks the effect. */
  enableVibrateFallback?: boolean;
  /** Plays even if the rider has turned touch feedback off. */
  ignoreSystemSettings?: boolean;
}

async function play(pattern: HapticPattern, options: HapticOptions = {}) {
  const { enableVibrateFallback = true, ignoreSystemSettings = false } = options;
  const [effect, vibrate] = patterns[pattern];
  try {
    if (ignoreSystemSettings) await vibrate();
    else await playSystemEffect(effect).catch(() => (enableVibrateFallback ? vibrate() : undefined));
  } catch {
    // A device without haptics stays still.
  }
}

/** Plays a pattern; a selection is felt as a light impact. */
export const hapticEffect = (pattern: HapticPattern, options?: HapticOptions) =>
  void play(pattern === 'selection' ? 'impactLight' : pattern, options);

export const useHaptic =
  (pattern: HapticPattern = 'selection', options?: HapticOptions) =>
  () =>
    void play(pattern, options);
