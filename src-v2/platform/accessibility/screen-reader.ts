import { AccessibilityInfo } from 'react-native';

/** Tells whether a screen reader is on, now and at each change. Returns a function that ends it. */
export function watchScreenReader(tell: (isOn: boolean) => void): () => void {
  void AccessibilityInfo.isScreenReaderEnabled().then(tell);
  const subscription = AccessibilityInfo.addEventListener('screenReaderChanged', tell);
  return () => subscription.remove();
}
