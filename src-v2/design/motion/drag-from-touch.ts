import type { SharedValue } from 'react-native-reanimated';

/**
 * Measures a sideways drag from where the finger touched the screen. The gesture itself counts from
 * where it was recognised: of a quick drag, which a busy phone reports as one single movement,
 * nothing would be left. The gesture needs `maxPointers(1)`: the place of a second finger would count
 * as a way that the first one has gone.
 */
interface DragFromTouch {
  touchedAt: number;
  /** How far the finger had gone when the gesture was recognised. */
  beforeStart: number;
}

export const untouched: DragFromTouch = { touchedAt: 0, beforeStart: 0 };

/** For the gesture's `onBegin`. */
export function noteTouch(drag: SharedValue<DragFromTouch>, { absoluteX }: { absoluteX: number }) {
  'worklet';
  drag.set({ touchedAt: absoluteX, beforeStart: 0 });
}

/** For its `onStart`. */
export function noteStart(drag: SharedValue<DragFromTouch>, { absoluteX }: { absoluteX: number }) {
  'worklet';
  const { touchedAt } = drag.get();
  drag.set({ touchedAt, beforeStart: absoluteX - touchedAt });
}

/** For `onUpdate` and `onEnd`: how far the finger has gone, negative to the left. */
export function dragged(drag: SharedValue<DragFromTouch>, { translationX }: { translationX: number }) {
  'worklet';
  return drag.get().beforeStart + translationX;
}
