import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { RateCard } from '../../fares/RateCard';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { openRideSheet } from '../screen/open-sheet';
import { useRide } from '../use-ride';

/** The rates of the booked option; those of the booking itself where its search is gone. It leads back to the details. */
export function BookedRateCard({ bookingId }: { bookingId: string }) {
  const { booking } = useRide(bookingId);
  const option = useAppSelector(state =>
    selectSelectedPricingItems(state, selectActiveRideSearchId(state)).find(
      item => item.serviceTierName === booking?.serviceTierName,
    ),
  );
  if (!booking) return null;
  const bookedLines = (booking.estimatedFareBreakup ?? []).map(line => ({
    title: line.description,
    priceWithCurrency: line.amountWithCurrency,
  }));
  return (
    <RateCard
      serviceTier={booking.serviceTierName ?? ''}
      fareItems={option?.fareBreakup ?? bookedLines}
      isIntercityOrRental={['RENTAL', 'INTER_CITY'].includes(booking.bookingDetails.fareProductType)}
      onClose={() => openRideSheet('details')}
    />
  );
}
