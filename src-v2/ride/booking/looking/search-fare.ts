import { selectBookingId } from '@/app/rider/user-selectors';
import { selectIsPetRide } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { priceToShow } from '../../search/options/price-display';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectTripTypeSelection } from '../../search/record/search-selectors';
import { fareText } from '../../search/sheet/fare-text';
import { selectBookingDetailsWithId } from '../store/booking-selectors';

/** What the ride costs with the tip: as booked, or else whichever of the options comes. */
export function selectFareText(state: AppState, items: readonly PricingItem[], tip = 0): string {
  const booked = selectBookingDetailsWithId(state, selectBookingId(state))?.estimatedTotalFareWithCurrency;
  if (booked) return formatCurrencyWithSymbol(booked.amount, booked.currency);
  const wishes = { isPetRide: selectIsPetRide(state), tripType: selectTripTypeSelection(state) };
  const prices = items.map(item => priceToShow(item, wishes));
  const currency = items[0]?.estimatedFareWithCurrency.currency;
  if (!currency) return '';
  const lowest = Math.min(...prices.map(({ discountedCost }) => discountedCost)) + tip;
  const highest = Math.max(...prices.map(({ discountedToCost }) => discountedToCost)) + tip;
  return fareText(lowest, highest, currency);
}
