/*
 * Leaves a walk's search with one action that names the search to return to and carries the
 * rider's own places.
 */
import { logEvent } from '@/app/analytics/log-event';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { walkReverted } from '../record/ride-search-actions';
import { selectSearch } from '../record/search-selectors';
import { selectOwnPickup, selectOwnStops } from './walk-selectors';

/** Goes back to the rider's own places and their search. Without a walk it does nothing. */
export function revertWalk() {
  const state = store.getState();
  const searchId = selectSearchId(state);
  const { suggestedPickupRevertTo: revertTo } = selectSearch(state);
  // Only a search reached through a walk has one to go back to. Whether the ride is being booked
  // isn't checked here, so callers do that first, as `takeOwnPickup` does.
  if (!searchId || !revertTo) return;
  logEvent('VR_SUGGESTED_PICKUP_REVERTED', { search_id: searchId, revert_to: revertTo });
  dispatch(
    walkReverted({
      userToken: selectToken(state),
      searchId,
      revertTo,
      ...selectOwnPickup(state),
      searchedStops: selectOwnStops(state),
    }),
  );
}
