/*
 * Gathers from hooks what could stand beside the stars of a ride and leaves the choice and the
 * star size to `pickReviewBanners`.
 */
import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { useCityAdAvailable } from '@/offers/ads/city/city-ad-source';
import { useWalkNavigation } from '../../booking/walk/use-walk-navigation';
import { isTipBannerVisible, type Tip } from '../tip/use-tip-handling';
import { pickReviewBanners } from './review-banners';

interface RatedRide {
  bookingId: string;
  tip?: Tip;
  hasCashback: boolean;
}

/** What shows beside the stars of this ride. */
export function useReviewBanners({ bookingId, tip, hasCashback }: RatedRide) {
  const { fromDrop } = useWalkNavigation(bookingId);
  const hasAd = useCityAdAvailable('reviewFeedback', AD_VIEW_UNIT_IDS.REVIEW_FEEDBACK_BANNER);
  // A ride without tip handling counts as having no tip banner, and the `&&` keeps
  // `isTipBannerVisible` from being called without a tip.
  const hasTip = !!tip && isTipBannerVisible(tip);
  return pickReviewBanners({ hasWalk: !!fromDrop, hasCashback, hasTip, hasAd });
}
