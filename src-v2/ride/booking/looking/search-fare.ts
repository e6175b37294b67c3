import { selectIsPetRide } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { priceToShow } from '../../search/options/price-display';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectTripTypeSelection } from '../../search/record/search-selectors';
import { fareText } from '../../search/sheet/fare-text';

/** What the ride costs, whichever of the options comes, with the tip. */
export function selectFareText(state: AppState, items: readonly PricingItem[], tip = 0): string {
  const wishes = { isPetRide: selectIsPetRide(state), tripType: selectTripTypeSelection(state) };
  const prices = items.map(item => priceToShow(item, wishes));
  const currency = items[0]?.estimatedFareWithCurrency.currency;
  if (!currency) return '';
  const lowest = Math.min(...prices.map(({ discountedCost }) => discountedCost)) + tip;
  const highest = Math.max(...prices.map(({ discountedToCost }) => discountedToCost)) + tip;
  return fareText(lowest, highest, currency);
}
