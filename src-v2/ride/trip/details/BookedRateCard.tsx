import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { RateCard } from '../../fares/RateCard';
import { openRideSheet } from '../screen/open-sheet';
import { fareLinesOf, selectBookedOption } from '../stage/waiting-terms';

/** The rates of the booked option, or of the booking if its search is gone. Closing leads to the details. */
export function BookedRateCard({ bookingId }: { bookingId: string }) {
  const { booking } = useRide(bookingId);
  const option = useAppSelector(state => selectBookedOption(state, booking));
  if (!booking) return null;
  const isIntercityOrRentals = ['RENTAL', 'INTER_CITY'].includes(booking.bookingDetails.fareProductType);
  return (
    <RateCard
      serviceTier={booking.serviceTierName ?? ''}
      fareItems={option?.fareBreakup ?? fareLinesOf(booking)}
      isIntercityOrRental={isIntercityOrRentals}
      onClose={() => openRideSheet('details')}
    />
  );
}
