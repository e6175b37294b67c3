import { RatingScreenType } from '@/booking/ride-record';

interface ReviewSheet {
  step: RatingScreenType;
  rating: number;
  screenHeight: number;
  /** What the screen itself covers at its lower edge. */
  bottom: number;
  hasTip: boolean;
  /** How much of the screen's top stays free while the sheet shows only the stars. */
  keptFree?: number;
  /** The card holds little more than the stars. */
  isShort?: boolean;
}

export const SMALL_SCREEN = 700;
const GAP = 12;

function heightOfStars({ screenHeight, bottom, hasTip, keptFree, isShort }: ReviewSheet) {
  const isSmall = screenHeight < SMALL_SCREEN;
  const usual = screenHeight * (hasTip && isSmall ? 0.41 : 0.5) + (hasTip ? bottom : 0);
  // Small screens ignore `keptFree`, so that the stars have room.
  const capped =
    keptFree && !isSmall ? Math.min(usual, Math.max(usual - 140, screenHeight - keptFree - GAP)) : usual;
  return isShort ? Math.min(capped, Math.max(240 + bottom, capped - 120)) : capped;
}

/** The heights of the sheet: one for the stars alone, two for the questions that follow them. */
export function reviewSnapPoints(sheet: ReviewSheet): [number, number] {
  const { step, rating, screenHeight, bottom } = sheet;
  if (step === RatingScreenType.Feedback)
    return [0.4 * screenHeight, (rating < 3 ? 0.74 : 0.76) * screenHeight + bottom];
  const height = heightOfStars(sheet);
  return [height - 1, height];
}
