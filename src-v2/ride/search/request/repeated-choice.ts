import { selectRider } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { offerKeyOf } from '../pricing/pricing-item';
import { selectSearch, selectSelectedPricingItems } from '../record/search-selectors';

/** What the rider had chosen in the search before this one, when that was for the same trip. */
export function chosenBefore(state: AppState, tripKey: string): string[] {
  const before = selectRider(state).searchIdBeforeRequest;
  if (!before || selectSearch(state, before).tripKey !== tripKey) return [];
  return selectSelectedPricingItems(state, before).map(offerKeyOf);
}
