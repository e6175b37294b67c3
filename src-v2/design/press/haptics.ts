import {
  ImpactFeedbackStyle,
  impactAsync,
  NotificationFeedbackType,
  notificationAsync,
  selectionAsync,
} from 'expo-haptics';

const patterns = {
  selection: selectionAsync,
  impactLight: () => impactAsync(ImpactFeedbackStyle.Light),
  impactMedium: () => impactAsync(ImpactFeedbackStyle.Medium),
  impactHeavy: () => impactAsync(ImpactFeedbackStyle.Heavy),
  notificationSuccess: () => notificationAsync(NotificationFeedbackType.Success),
  notificationWarning: () => notificationAsync(NotificationFeedbackType.Warning),
};
export type HapticPattern = keyof typeof patterns;

/** A device without haptics stays still. */
const play = (pattern: HapticPattern) => void patterns[pattern]().catch(() => undefined);

/** Plays a pattern; a selection is felt as a light impact. */
export const hapticEffect = (pattern: HapticPattern) =>
  play(pattern === 'selection' ? 'impactLight' : pattern);

export const useHaptic =
  (pattern: HapticPattern = 'selection') =>
  () =>
    play(pattern);
