import { AccessibilityInfo, type View } from 'react-native';

/** Moves the screen reader into what has opened. A phone gives the focus back by itself. */
export function keepFocusInside(view: View): () => void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
  return () => undefined;
}
