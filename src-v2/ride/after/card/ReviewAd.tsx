import { AD_VIEW_UNIT_IDS } from '@/offers/ads/ad-units';
import { CityAdImage } from '@/offers/ads/city/CityAdImage';

/** The ad on the review card. Without an ad it takes no room, not even a gap. */
export const ReviewAd = () => (
  <CityAdImage
    viewUnitId={AD_VIEW_UNIT_IDS.REVIEW_FEEDBACK_BANNER}
    imageSource="reviewFeedback"
    useAnimatedView
    testID="review-offer-image"
  />
);
