export const TOGGLE_INK = '#14171F';
/** A saving on a dark ground. */
export const TOGGLE_ACCENT = '#FDCB6B';
/** A saving on a light ground, and the walk on the map. */
export const WALK_ACCENT = '#8A5A00';
