/*
 * Puts a row for sharing the trip into the ride's sheet while the ride is under way and the config
 * allows it. Pressing it only opens the 'liveTracking' sheet; nothing is sent from here.
 */
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { defineTexts } from '@/i18n/define-texts';
import { openRideSheet } from '../../shared/open-sheet';
import { OfferRow } from './OfferRow';

const texts = defineTexts({
  shareYourTrip: 'Share your ride',
  Sharealivetrackinglinkwithanyone: 'Share a live tracking link with anyone',
  share: 'Share',
});

const ShareTripCard = ({ onShare }: { onShare(): void }) => (
  <OfferRow
    testID="share-trip-card"
    icon={<LineIcon name="share" size={20} />}
    titleKey={texts.shareYourTrip}
    hintKey={texts.Sharealivetrackinglinkwithanyone}
    action={{ testID: 'fb9cd397-cad0-4bba-b549-d81e2e41d130', textKey: texts.share, onPress: onShare }}
  />
);

/** Sharing for a rider on board. Before that, the floating menu offers it. */
export function ShareTripSlot({ bookingId }: { bookingId: string }) {
  const { ride } = useRide(bookingId);
  const { enableShareRide } = useAppSelector(selectAppConfig).flowConfig;
  // As long as no ride is known the status is undefined, which also ends here. A ride that is over
  // loses the row too, as its status is no longer 'INPROGRESS'.
  if (!enableShareRide || ride?.status !== 'INPROGRESS') return null;
  return <ShareTripCard onShare={() => openRideSheet('liveTracking')} />;
}
