import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { offerChoiceFor } from '@/offers/fares/offer-fares';
import { bringsPet, type PricingItem } from '../search/pricing/pricing-item';
import { selectSearch, selectTripTypeSelection } from '../search/record/search-selectors';
import { selectTimeAhead } from '../search/time/use-schedule-ride';
import { RateCard } from './RateCard';

interface OptionRateCardProps {
  item: PricingItem;
  /** The search that the option is from; by default the one on screen. */
  searchId?: string | null;
  /** By default what the rider has chosen now. For a booked ride, what was booked. */
  isPetRide?: boolean;
  /** ISO time, for a booked ride. */
  pickupTime?: string;
  onClose(): void;
}

/** The rate card of a search's option, with the rider's choices in that search. */
export function OptionRateCard({ item, searchId, isPetRide, pickupTime, onClose }: OptionRateCardProps) {
  const isPetWanted = useAppSelector(selectIsPetRide);
  const timeAhead = useAppSelector(selectTimeAhead);
  const selectedTripType = useAppSelector(state => selectTripTypeSelection(state, searchId));
  const selectedOfferId = useAppSelector(state => offerChoiceFor(item, selectSearch(state, searchId)));
  const { businessDiscountInfo, personalDiscountInfo, offerInfo, isRoundTrip } = item;
  return (
    <RateCard
      serviceTier={item.serviceTierName ?? ''}
      fareItems={item.fareBreakup}
      isIntercityOrRental={item.tripCategory === 'InterCity' || item.tripCategory === 'Rental'}
      isPetRide={isPetRide ?? bringsPet(item, isPetWanted)}
      pickupTime={pickupTime ?? timeAhead}
      businessDiscountInfo={businessDiscountInfo}
      personalDiscountInfo={personalDiscountInfo}
      offerInfo={offerInfo}
      isRoundTrip={isRoundTrip}
      selectedTripType={selectedTripType}
      selectedOfferId={selectedOfferId}
      onClose={onClose}
    />
  );
}
