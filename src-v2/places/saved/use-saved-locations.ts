import { useEffect } from 'react';
import type { SavedReqLocationAPIEntity } from '@/api/entities/saved-places';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { locationMemoryActions } from '../memory/memory-slice';
import { savedPlaceApi } from './saved-place-endpoints';

/** Fetches the rider's saved places anew. A failure leaves those that the phone knows. */
export async function refetchSavedLocations() {
  const { data } = await dispatch(
    savedPlaceApi.endpoints.savedLocations.initiate(undefined, { forceRefetch: true, subscribe: false }),
  );
  if (!data) return;
  const id = selectToken(store.getState());
  dispatch(userActions.setSavedLocations({ id, payload: data }));
  const payload = { favourites: data, now: new Date().toISOString() };
  dispatch(locationMemoryActions.syncFavouriteList({ id, payload }));
}

/** The rider's saved places: home, work and named favourites. */
export function useSavedLocations() {
  return useAppSelector(selectSavedLocations) as SavedReqLocationAPIEntity[];
}

/** Keeps the saved places fresh; for the screen on which the rider starts. */
export function useFreshSavedLocations() {
  useEffect(() => void refetchSavedLocations(), []);
  return useSavedLocations();
}
