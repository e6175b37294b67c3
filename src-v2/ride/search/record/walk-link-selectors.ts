import { selectActiveRideSearchId, selectBookingId, selectSearchId } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import type { Suggestion } from './search-record';
import { selectSearch } from './search-selectors';

/** On a walked search: the search that the rider made before the walk. */
export const selectSuggestedPickupRevertTo = (state: AppState, searchId: string | null = null) =>
  selectSearch(state, searchId).suggestedPickupRevertTo;

/** The record that holds the suggestions: that of the rider's own search, also during a walk. */
export const selectOwner = (state: AppState, searchId: string | null = null) =>
  selectSearch(state, selectSuggestedPickupRevertTo(state, searchId) ?? searchId);

/**
 * The search of the walk in force, asked of either search. Once the ride is booked, the ride's search counts.
 */
export function selectWalkedSearchId(state: AppState, searchId: string | null = null): string | null {
  const id = selectSearchId(state, searchId) ?? selectActiveRideSearchId(state, selectBookingId(state));
  if (!id) return null;
  if (selectSuggestedPickupRevertTo(state, id)) return id;
  return Object.keys(state.search).find(other => selectSuggestedPickupRevertTo(state, other) === id) ?? null;
}

/** The walk that was taken last, or else the one that the backend suggests. */
export function selectActiveSuggestion(state: AppState, searchId: string | null = null): Suggestion | null {
  const { suggestedSelectedKey: key, ...owner } = selectOwner(state, searchId);
  return key ? (owner.suggestedAlternativeEstimates[key] ?? null) : owner.suggestedEstimates;
}

export const selectSuggestedAddresses = (state: AppState, searchId: string | null = null) =>
  selectSearch(state, searchId).suggestedAddresses;

export const selectActiveSuggestedAddresses = (state: AppState, searchId: string | null = null) =>
  selectOwner(state, searchId).suggestedAddresses;
