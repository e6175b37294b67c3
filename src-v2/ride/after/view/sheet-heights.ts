import { RatingScreenType } from '../../trip/ride-record';

interface Screen {
  height: number;
  bottom: number;
}

/** The heights of the sheet: low for the stars alone, high for the questions that follow them. */
export function reviewSnapPoints(step: RatingScreenType, rating: number, { height, bottom }: Screen) {
  if (step === RatingScreenType.Review) {
    const low = 0.41 * height + bottom;
    return [low - 1, low];
  }
  return [0.4 * height, (rating < 3 ? 0.74 : 0.76) * height + bottom];
}
