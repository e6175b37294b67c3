import { isTipBannerVisible, type Tip } from '../tip/use-tip';
import { pickReviewBanners } from './review-banners';

/** What shows beside the stars of this ride. */
export const useReviewBanners = ({ tip }: { tip?: Tip }) =>
  pickReviewBanners({ hasTip: !!tip && isTipBannerVisible(tip) });
