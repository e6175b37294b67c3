/*
 * Stamps the backend's whole list with the current time and dispatches it under the rider's token;
 * an empty list is passed on like any other.
 */
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { locationMemoryActions } from './memory-slice';

/** Makes the memory's favourites those that the backend has. */
export function syncFavourites(favourites: readonly SavedReqLocationAPIEntity[]) {
  const payload = { favourites, now: new Date().toISOString() };
  dispatch(locationMemoryActions.syncFavouriteList({ id: selectToken(store.getState()), payload }));
}
