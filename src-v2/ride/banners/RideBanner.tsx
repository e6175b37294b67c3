import { useAppSelector } from '@/app/store/hooks';
import { FerroxSheetHandle } from '@/design/sheet/SheetHandleBar';
import { BottomSheetTopBanner } from './BottomSheetTopBanner';
import { selectRideBanner } from './banner-type';

export const useRideBannerType = (bookingId: string) =>
  useAppSelector(state => selectRideBanner(state, bookingId));

/** The handle of a booked ride's sheet. With a banner it is `BANNER_HEIGHT` higher. */
export function RideBanner({ bookingId }: { bookingId: string }) {
  const bannerType = useRideBannerType(bookingId);
  return bannerType ? <BottomSheetTopBanner bannerType={bannerType} showHandle /> : <FerroxSheetHandle />;
}
