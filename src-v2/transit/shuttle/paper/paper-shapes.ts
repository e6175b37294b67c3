export const TEAR_LINE_DOT_RADIUS = 2;
const DOT_PITCH = 21;

/** The middles of the dots, from the left. */
export const tearLineDots = (width: number) =>
  steps(Math.floor((width - 2 * TEAR_LINE_DOT_RADIUS) / DOT_PITCH) + 1, TEAR_LINE_DOT_RADIUS, DOT_PITCH);

const FIRST_LABEL = 24;
const LABEL_STEP = 135;

export const brandRailOffsets = (height: number) =>
  steps(Math.ceil((height - FIRST_LABEL) / LABEL_STEP), FIRST_LABEL, LABEL_STEP);

export const MARK_HEIGHT = 5.5;
const FIRST_MARK = 30;
const MARK_STEP = 26;

/** Every mark ends above the ticket's own end. */
export const edgeMarkOffsets = (height: number) =>
  steps(Math.floor((height - FIRST_MARK - MARK_HEIGHT) / MARK_STEP) + 1, FIRST_MARK, MARK_STEP);

function steps(count: number, first: number, step: number) {
  return Array.from({ length: Math.max(0, count) }, (_, i) => first + i * step);
}
