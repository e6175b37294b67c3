import { useEffect } from 'react';
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { syncFavourites } from '../memory/sync-favourites';
import { savedPlaceApi } from './saved-place-endpoints';

const none: SavedReqLocationAPIEntity[] = [];

/** Fetches the rider's saved places anew. A failure leaves those that the phone knows. */
export async function refetchSavedLocations() {
  const id = selectToken(store.getState());
  const request = dispatch(
    savedPlaceApi.endpoints.savedLocations.initiate(undefined, { forceRefetch: true }),
  );
  const saved = await answerOf(request).catch(() => undefined);
  if (!saved || selectToken(store.getState()) !== id) return;
  dispatch(userActions.setSavedLocations({ id, payload: saved }));
  syncFavourites(saved);
}

/** The rider's saved places: home, work and named favourites. */
export const useSavedLocations = () => useAppSelector(selectSavedLocations) ?? none;

/** Keeps the saved places fresh; for the screen on which the rider starts. */
export function useFreshSavedLocations() {
  useEffect(() => void refetchSavedLocations(), []);
  return useSavedLocations();
}
