import { selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { selectIsPetRide } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { selectDoFaresFitTrip } from '../../lifecycle/resume-search';
import { fareOfCard } from '../../search/options/price-display';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectSearch, selectSelectedPricingItems } from '../../search/record/search-selectors';

/** The fare with the tip: that of the booking, or else the span of the options that drivers can take. */
function selectFareText(state: AppState, items: readonly PricingItem[], tip = 0): string {
  const booked = selectBookingDetailsWithId(
    state,
    selectAwaitedBookingId(state),
  )?.estimatedTotalFareWithCurrency;
  if (booked) return formatCurrencyWithSymbol(booked.amount, booked.currency);
  return selectOfferedFareText(state, items, tip);
}

/**
 * The span of the options that drivers can take, with the tip. They are of the search on
 * screen, unless another one is named.
 */
export function selectOfferedFareText(
  state: AppState,
  items: readonly PricingItem[],
  tip = 0,
  searchId?: string,
): string {
  const { tripTypeSelection: tripType, selectedOfferId, appliedCouponState } = selectSearch(state, searchId);
  const offers = { countsOffers: true, selectedOfferId, appliedCouponState };
  const basis = { isPetRide: selectIsPetRide(state), tripType, ...offers };
  return fareOfCard(items, basis, tip, selectSelectedPricingItems(state, searchId)[0]).fare;
}

/**
 * The fare of some options with a tip: for the fare row, and to stand behind the label of a button. Both are
 * empty once the trip has changed, since nobody knows yet what the next driver's ride costs.
 */
export function useRideFareCalculation(items: readonly PricingItem[], customerTip?: number) {
  const fareDisplay = useAppSelector(state => selectFareText(state, items, customerTip));
  // A booking that waits for its next driver gives way to what the button asks for.
  const asked = useAppSelector(state => selectOfferedFareText(state, items, customerTip));
  if (!useAppSelector(selectDoFaresFitTrip)) return { fareDisplay: '', priceString: '' };
  return { fareDisplay, priceString: items.length > 0 ? ` @ ${asked}` : '' };
}
