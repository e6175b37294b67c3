import { AccessibilityInfo, type View } from 'react-native';

export interface ScreenReader {
  /**
   * Tells whether the rider uses the app by other means than a finger, now and at each change: by ear, with
   * switches or with the voice. Returns a function that ends it.
   */
  watch(tell: (isOn: boolean) => void): () => void;
  /** Says a text after what is being said, or in its place. */
  announce(text: string, options?: { interrupts?: boolean }): void;
  moveFocusTo(view: View): void;
  /**
   * Moves the focus to the title of what has opened. In a browser, only if the
   * rider isn't at work in it already.
   */
  beginAt(title: View): void;
  /** Leaves a view and all in it out, or takes it in again. */
  setHidden(view: View, isHidden: boolean): void;
}

/** Missing in the kit's types. */
const serviceChanged = 'accessibilityServiceChanged' as 'screenReaderChanged';

const focus = (view: View) => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');

export const screenReader: ScreenReader = {
  watch(tell) {
    void AccessibilityInfo.isAccessibilityServiceEnabled().then(tell);
    const subscription = AccessibilityInfo.addEventListener(serviceChanged, tell);
    return () => subscription.remove();
  },
  announce: (text, options) =>
    AccessibilityInfo.announceForAccessibilityWithOptions(text, { queue: !options?.interrupts }),
  moveFocusTo: focus,
  beginAt: focus,
  setHidden: (view, isHidden) =>
    view.setNativeProps({
      accessibilityElementsHidden: isHidden,
      importantForAccessibility: isHidden ? 'no-hide-descendants' : 'yes',
    }),
};
