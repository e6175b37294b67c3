import { selectIsCallOpen, wishTakenBack } from '@/app/http/once/open-calls-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { type AppState, dispatch } from '@/app/store/store';
import { selectLookingForRides } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { selectIsUnheard } from '../../lifecycle/driver-search/phase';
import { isFixedFare } from '../../search/pricing/pricing-item';
import { type Boost, chosenItems } from '../../search/record/search-record';
import {
  selectCustomerTip,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import type { Selection } from './ask-for-ride';

/**
 * What the rider wants to be booked: the chosen options, or a boost of them. Nothing if their fares are gone.
 */
export function selectWanted(state: AppState, boost?: Boost): Selection | undefined {
  const [first, ...others] = boost
    ? chosenItems(selectSearch(state).pricingItems, boost.itemIds)
    : selectSelectedPricingItems(state);
  if (!first) return undefined;
  const tip = boost ? boost.tip : selectCustomerTip(state);
  return {
    searchId: selectSearchId(state),
    items: [first, ...others],
    customerTip: isFixedFare(first) ? undefined : tip,
    isBoost: !!boost,
  };
}

const callFor = ({ items: [{ id, tripMode }] }: Selection) =>
  isFixedFare({ tripMode })
    ? (`rideSearchQuotesQuoteIdConfirmPost /rideSearch/quotes/${id}/confirm` as const)
    : (`postSelect2 /estimate/${id}/select2` as const);

/**
 * What was asked for last for the search on screen: a boost that nobody has
 * answered yet, or the chosen options.
 */
export const selectAskedLast = (state: AppState) => selectWanted(state, selectSearch(state).pendingBoost);

/**
 * The request of the search on screen to which no answer came. Nothing for a search that was begun elsewhere.
 */
export function selectOpenRequest(state: AppState): Selection | undefined {
  const asked = selectIsUnheard(state) ? selectAskedLast(state) : undefined;
  const isOpen =
    !!asked && (selectLookingForRides(state).isGivenUp || selectIsCallOpen(state, callFor(asked)));
  return isOpen ? asked : undefined;
}

/** The rider gives it up: it isn't made again, also after a restart. */
export const takeBack = (request: Selection) => void dispatch(wishTakenBack(callFor(request)));
