import type { View } from 'react-native';
import { screenReader } from '../screen-reader/screen-reader';

/** Moves the screen reader into what has opened. A phone gives the focus back by itself. */
export function keepFocusInside(view: View): () => void {
  screenReader.moveFocusTo(view);
  return () => undefined;
}
