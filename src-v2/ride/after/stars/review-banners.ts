const REGULAR_STAR_SIZE = 42;
const LARGE_STAR_SIZE = 48;

export interface ReviewBanners {
  /** Shows the walk to the destination, in addition to the `secondary` banner. */
  showWalk: boolean;
  secondary: 'cashback' | 'tip' | 'ad' | null;
  starSize: number;
}

interface BannerSources {
  hasWalk?: boolean;
  hasCashback?: boolean;
  hasTip?: boolean;
  hasAd?: boolean;
}

function secondaryBanner({ hasCashback, hasTip, hasAd }: BannerSources) {
  if (hasCashback) return 'cashback';
  if (hasTip) return 'tip';
  return hasAd ? 'ad' : null;
}

/** What shows beside the stars, and how much room that leaves for them. */
export function pickReviewBanners(sources: BannerSources): ReviewBanners {
  const showWalk = !!sources.hasWalk;
  const secondary = secondaryBanner(sources);
  return { showWalk, secondary, starSize: showWalk || secondary ? REGULAR_STAR_SIZE : LARGE_STAR_SIZE };
}
