import { selectBookingId } from '@/app/rider/user-selectors';
import { selectIsPetRide } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { fareOfCard } from '../../search/options/price-display';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectSearch } from '../../search/record/search-selectors';
import { selectBookingDetailsWithId } from '../store/booking-selectors';

/** What the ride costs with the tip: as booked, or else whichever of the options comes. */
export function selectFareText(state: AppState, items: readonly PricingItem[], tip = 0): string {
  const booked = selectBookingDetailsWithId(state, selectBookingId(state))?.estimatedTotalFareWithCurrency;
  if (booked) return formatCurrencyWithSymbol(booked.amount, booked.currency);
  const { tripTypeSelection: tripType, selectedOfferId } = selectSearch(state);
  const wishes = { isPetRide: selectIsPetRide(state), tripType, countsOffers: true, selectedOfferId };
  return fareOfCard(items, wishes, tip).fare;
}
