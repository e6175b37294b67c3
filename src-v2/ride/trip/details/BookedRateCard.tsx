/*
 * Chooses between two cards for a booking's rates. While the store still yields the booked option,
 * OptionRateCard works from that and the search id; otherwise RateCard is filled from the fare
 * lines, tier name and product type kept on the booking itself.
 */
import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectIsRoundTripWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { OptionRateCard } from '../../fares/OptionRateCard';
import { RateCard } from '../../fares/RateCard';
import { fareLinesOf, selectBookedOption } from '../../fares/waiting-terms';

/** The rates of the booked option, or of the booking if its search is gone. */
export function BookedRateCard({ bookingId, onClose }: { bookingId: string; onClose(): void }) {
  const { booking } = useRide(bookingId);
  const option = useAppSelector(state => selectBookedOption(state, booking));
  const searchId = useAppSelector(state => selectActiveRideSearchId(state, bookingId));
  const isRoundTrip = useAppSelector(state => selectIsRoundTripWithId(state, bookingId));
  if (!booking) return null;
  // What both cards need alike. A ride booked at 09:00 for 18:00 passes 18:00 as its pickup time;
  // one without a scheduled time passes the moment it was booked.
  const terms = {
    isPetRide: !!booking.isPetRide,
    pickupTime: booking.rideScheduledTime ?? booking.createdAt,
    onClose,
  };
  if (option) return <OptionRateCard {...terms} item={option} searchId={searchId} />;
  return (
    <RateCard
      {...terms}
      serviceTier={booking.serviceTierName ?? ''}
      fareItems={fareLinesOf(booking)}
      isRoundTrip={isRoundTrip}
      isIntercityOrRental={['RENTAL', 'INTER_CITY'].includes(booking.bookingDetails.fareProductType)}
    />
  );
}
