import { selectBookingId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useWalkNavigation } from '../../booking/walk/use-walk-navigation';
import { isTipBannerVisible, type Tip } from '../tip/use-tip';
import { pickReviewBanners } from './review-banners';

/** What shows beside the stars of this ride. */
export function useReviewBanners({ bookingId, tip }: { bookingId: string; tip?: Tip }) {
  // Earlier rides get stars too, and the walk isn't theirs.
  const isJustOver = useAppSelector(selectBookingId) === bookingId;
  const { fromDrop } = useWalkNavigation('booked');
  return pickReviewBanners({ hasWalk: isJustOver && !!fromDrop, hasTip: !!tip && isTipBannerVisible(tip) });
}
