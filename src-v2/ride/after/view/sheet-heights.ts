import { RatingScreenType } from '../../trip/ride-record';

interface Screen {
  height: number;
  /** What the screen itself covers at its lower edge. */
  bottom: number;
}

const LOWEST = 240;
const ROOM_FOR_FARE = 120;

/** The heights of the sheet: low for the stars alone, high for the questions that follow them. */
export function reviewSnapPoints(step: RatingScreenType, rating: number, { height, bottom }: Screen) {
  if (step === RatingScreenType.Review) {
    const half = 0.5 * height + bottom;
    const low = Math.min(half, Math.max(LOWEST + bottom, half - ROOM_FOR_FARE));
    return [low - 1, low];
  }
  return [0.4 * height, (rating < 3 ? 0.74 : 0.76) * height + bottom];
}
