import { selectRider } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { toSearchSeedPreferences } from '../../preferences/preference-rules';
import { selectRidePreferences } from '../../preferences/preferences-slice';
import { selectSearchPreferences } from '../preferences/active-preferences';
import { offerKeyOf } from '../pricing/pricing-item';
import { chosenAmongFares } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';

/** What the rider had chosen in the search before this one, when that was for the same trip. */
export function chosenBefore(state: AppState, tripKey: string): string[] {
  const before = selectRider(state).searchIdBeforeRequest;
  if (!before) return [];
  const search = selectSearch(state, before);
  return search.tripKey === tripKey ? chosenAmongFares(search).map(offerKeyOf) : [];
}

/**
 * A new search starts with the standing preferences. One that renews fares keeps
 * those, and the offer, on screen.
 */
export function searchSeedOf(state: AppState) {
  const renewed = state.session.retrySearch ? selectRider(state).searchIdBeforeRequest : undefined;
  if (!renewed) return toSearchSeedPreferences(selectRidePreferences(state));
  const { selectedOfferId, appliedCouponState } = selectSearch(state, renewed);
  const preferences = toSearchSeedPreferences(selectSearchPreferences(state, renewed));
  return { ...preferences, selectedOfferId, appliedCouponState };
}
