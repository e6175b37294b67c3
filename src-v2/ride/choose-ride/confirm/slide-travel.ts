/** The width of the knob. */
export const INNER_CONTAINER_WIDTH = 76;
export const COLLAPSED_WIDTH = 55;

const DRAG_MARGIN = 4;
const REST_MARGIN = 2;

/** The lengths of a track, and where on it things happen. */
export const slideLengths = (trackWidth: number) => ({
  trackWidth,
  furthestDrag: trackWidth - INNER_CONTAINER_WIDTH - DRAG_MARGIN,
  completedOffset: trackWidth - INNER_CONTAINER_WIDTH - REST_MARGIN,
  /** The finger has to have gone further than this when it lets go. */
  completesBeyond: trackWidth / 3,
  /** Where the label has faded out. */
  labelGone: trackWidth / 2,
});

type SlideEnd = 'complete' | 'spring-back' | 'expired';

/** What becomes of a slide that the rider lets go. */
export const slideEnd = (travel: number, trackWidth: number, areFaresValid: boolean): SlideEnd => {
  if (!areFaresValid) return 'expired';
  return travel > slideLengths(trackWidth).completesBeyond ? 'complete' : 'spring-back';
};
