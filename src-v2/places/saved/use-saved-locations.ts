import { useEffect } from 'react';
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { answerOf } from '@/app/http/answer-of';
import { changeRider } from '@/app/rider/change-rider';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectFavouriteSavedLocations, selectIsLocationMemoryEnabled } from '../memory/memory-selectors';
import { syncFavourites } from '../memory/sync-favourites';
import { savedLocationListApi } from './saved-place-endpoints';

export function storeSavedLocations(saved: SavedReqLocationAPIEntity[]) {
  changeRider.setSavedLocations(saved);
  syncFavourites(saved);
}

/** Fetches and stores the rider's saved places. */
export async function fetchSavedLocations() {
  const { savedLocations } = savedLocationListApi.endpoints;
  // A request that is under way would be reused, and may tell the list from before a change.
  await dispatch(savedLocationListApi.util.getRunningQueryThunk('savedLocations', undefined));
  const request = dispatch(savedLocations.initiate(undefined, { forceRefetch: true }));
  const saved = await answerOf(request);
  storeSavedLocations(saved);
  return saved;
}

/** The same, but a failure gives nothing, and leaves those that the phone knows. */
export const refetchSavedLocations = () => fetchSavedLocations().catch(() => undefined);

/** For a place that lacks them beside others, of which the first one asks for all. */
export function fetchSavedLocationsOnce() {
  if (!dispatch(savedLocationListApi.util.getRunningQueryThunk('savedLocations', undefined)))
    void refetchSavedLocations();
}

const selectChosenList = (state: AppState) =>
  (selectIsLocationMemoryEnabled(state, 'favourites')
    ? selectFavouriteSavedLocations(state)
    : selectSavedLocations(state)) ?? undefined;

/** A row of places draws so many. The list of favourites and the search have them all. */
export const MOST_PLACES_IN_ROW = 20;

const isLacking = () => !selectChosenList(store.getState());

/**
 * The rider's saved places: home, work and named favourites. They are absent, and
 * fetched, until they came once.
 */
export function useSavedLocations() {
  const savedLocations = useAppSelector(selectChosenList);
  const { currentData } = savedLocationListApi.endpoints.savedLocations.useQuery(undefined, {
    skip: !!savedLocations,
    refetchOnMountOrArgChange: true,
  });
  useEffect(() => {
    if (currentData && isLacking()) storeSavedLocations(currentData);
  }, [currentData]);
  return savedLocations;
}

/**
 * Keeps the saved places fresh, for a home and the screen that adds one: they may
 * have changed on another device.
 */
export const useFreshSavedLocations = () => useAskOnReturn(async () => isLacking() || fetchSavedLocations());
