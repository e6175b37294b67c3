/** Leaves room for the knob and the labels at both ends. */
export const SLIDER_INSET = 22;

/** Where one of `count` points lies on a slider. */
export function positionOf(index: number, count: number, width: number) {
  'worklet';
  const span = Math.max(0, width - 2 * SLIDER_INSET);
  return SLIDER_INSET + (count > 1 ? (index / (count - 1)) * span : 0);
}

/** The point that a position snaps to; halfway between two it is the later one. */
export function nearestIndex(x: number, count: number, width: number) {
  'worklet';
  const span = width - 2 * SLIDER_INSET;
  if (!Number.isFinite(x) || span <= 0) return 0;
  return Math.round(Math.min(Math.max((x - SLIDER_INSET) / span, 0), 1) * (count - 1));
}
