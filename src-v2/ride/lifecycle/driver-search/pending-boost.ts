import { dispatch, store } from '@/app/store/store';
import { liveActivity } from '@/booking/live-activity';
import { newId } from '@/platform/ids/new-id';
import { TripMode } from '../../search/pricing/pricing-item';
import type { Boost } from '../../search/record/search-record';
import { selectSearch } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { endSearch } from './end-search';
import { lookingForRidesActions } from './looking-for-rides-slice';
import { selectMayBeFound } from './phase';
import { buildSearchSeed } from './search-seed';

/** Tells a boost of this run of the app from one that a restart has cut short. */
const runId = newId();

/**
 * Notes how far a boost has come: `isSent` once the drivers asked before are called off.
 * Without a boost, none is under way.
 */
export const notePendingBoost = (id: string | null, boost: Boost | undefined, isSent = false) =>
  void dispatch(searchActions.setPendingBoost({ id, payload: boost && { ...boost, isSent, runId } }));

/**
 * Called when the backend asks drivers for this search. A boost is sent only after the earlier drivers were
 * called off, so a boost that got no answer must have arrived.
 */
export function acceptPendingBoost(searchId: string | null) {
  if (!selectSearch(store.getState(), searchId).pendingBoost?.isSent) return;
  dispatch(searchActions.boostAccepted({ id: searchId, payload: undefined }));
  dispatch(lookingForRidesActions.searchStarted(buildSearchSeed(store.getState())));
  dispatch(lookingForRidesActions.searchBoosted());
  liveActivity.updateSearch();
}

/**
 * Called when the backend asks no drivers. If the app was closed between the two calls of a boost, the retry
 * sheet offers that boost again. One that was sent has its request, which the search takes up.
 */
export function offerLostBoost() {
  const state = store.getState();
  const { pendingBoost: lost } = selectSearch(state);
  if (!lost || lost.isSent || lost.runId === runId || !selectMayBeFound(state)) return;
  endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  dispatch(lookingForRidesActions.boostRestored(lost));
}
