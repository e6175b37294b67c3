import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { OptionRateCard } from '../../fares/OptionRateCard';
import { RateCard } from '../../fares/RateCard';
import { fareLinesOf, selectBookedOption } from '../../fares/waiting-terms';
import { openRideSheet } from '../../shared/open-sheet';

/** The rates of the booked option, or of the booking if its search is gone. Closing leads to the details. */
export function BookedRateCard({ bookingId }: { bookingId: string }) {
  const { booking } = useRide(bookingId);
  const option = useAppSelector(state => selectBookedOption(state, booking));
  const searchId = useAppSelector(state => selectActiveRideSearchId(state, bookingId));
  if (!booking) return null;
  const terms = {
    isPetRide: !!booking.isPetRide,
    pickupTime: booking.rideScheduledTime ?? booking.createdAt,
    onClose: () => openRideSheet('details'),
  };
  if (option) return <OptionRateCard {...terms} item={option} searchId={searchId} />;
  return (
    <RateCard
      {...terms}
      serviceTier={booking.serviceTierName ?? ''}
      fareItems={fareLinesOf(booking)}
      isIntercityOrRental={['RENTAL', 'INTER_CITY'].includes(booking.bookingDetails.fareProductType)}
    />
  );
}
