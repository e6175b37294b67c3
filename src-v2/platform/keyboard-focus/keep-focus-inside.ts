import type { View } from 'react-native';
import { screenReader } from '../screen-reader/screen-reader';

/** The phone ignores a change of focus until the view is on the screen, which takes this long. */
const SHOWN_MS = 300;

/**
 * Moves the screen reader into what has opened: to its title, if it has one. A phone
 * gives the focus back by itself.
 */
export function keepFocusInside(view: View, titleOf: () => View | null = () => null): () => void {
  const timer = setTimeout(() => screenReader.moveFocusTo(titleOf() ?? view), SHOWN_MS);
  return () => clearTimeout(timer);
}
