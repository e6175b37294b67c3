import { AccessibilityInfo, type View } from 'react-native';

export interface ScreenReader {
  /** Tells whether it is on, now and at each change. Returns a function that ends it. */
  watch(tell: (isOn: boolean) => void): () => void;
  /** Says a text after what is being said, or in its place. */
  announce(text: string, options?: { interrupts?: boolean }): void;
  moveFocusTo(view: View): void;
  /** Leaves a view and all in it out, or takes it in again. */
  setHidden(view: View, isHidden: boolean): void;
}

export const screenReader: ScreenReader = {
  watch(tell) {
    void AccessibilityInfo.isScreenReaderEnabled().then(tell);
    const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', tell);
    return () => subscription.remove();
  },
  announce: (text, options) =>
    AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: !options?.interrupts }),
  moveFocusTo: view => AccessibilityInfo.sendAccessibilityEvent(view, 'focus'),
  setHidden: (view, isHidden) =>
    view.setNativeProps({
      accessibilityElementsHidden: isHidden,
      importantForAccessibility: isHidden ? 'no-hide-descendants' : 'yes',
    }),
};
