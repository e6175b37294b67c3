import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import type { FareBasis } from '../options/price-display';
import type { SearchRecord } from '../record/search-record';

/** What the fares of a search depend on. Offers lower the fares on the cards in the Ferrox design only. */
export function useFareBasis(search: SearchRecord): FareBasis {
  const {
    tripTypeSelection: tripType,
    selectedOfferId,
    appliedCouponState,
    suggestedPickupOriginalPrices: pricesBeforeWalk,
  } = search;
  const isPetRide = useAppSelector(selectIsPetRide);
  const countsOffers = useAppSelector(state => selectAppConfig(state).uiConfig.estimatesVariant === 'ferrox');
  return { isPetRide, tripType, countsOffers, selectedOfferId, appliedCouponState, pricesBeforeWalk };
}
