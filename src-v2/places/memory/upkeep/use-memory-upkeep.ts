/*
 * Runs the background work of the location memory as a row of small hooks under one parent. Each
 * reads the sign-in token and a marker from the store, and its effect does nothing without a token
 * or once the marker shows that the work is done. What the effects dispatch goes into the store,
 * and the markers that come back from there decide whether they run again.
 */
import { useEffect, useRef } from 'react';
import { quietly } from '@/app/async/quietly';
import { untilThrough } from '@/app/http/connection/line';
import { selectToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations, selectSavedLocations } from '@/app/rider/user-selectors';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { fetchSavedLocationsOnce } from '../../saved/use-saved-locations';
import { fetchRecents } from '../legacy-lists';
import {
  selectFavouritesSyncedAt,
  selectLastResetKey,
  selectRecentsImportedAt,
  selectRidesImportedAt,
} from '../memory-selectors';
import { locationMemoryActions } from '../memory-slice';
import { locationToPlaceInput } from '../place-record';
import { syncFavourites } from '../sync-favourites';
import { cachePastRides, importRides, mayCacheTrips } from './import-rides';
import { useCacheDebugEvent } from './use-cache-debug-event';

const useMemoryConfig = () => useAppSelector(selectAppConfig).flowConfig.locationMemoryConfig;

/**
 * An empty or missing key asks for nothing. With the last key 'a', the key 'b' resets and 'a' does
 * not; with no last key, any non-empty key resets. The type guard lets the caller pass the key on
 * as a string.
 */
const shouldReset = (key: string | undefined, lastResetKey?: string): key is string =>
  !!key && key !== lastResetKey;

/**
 * A place that cannot be turned into an input becomes an empty array, which flatMap drops, so one
 * bad entry does not stop the rest.
 */
const toImportablePlaces = (places: readonly LocationObject[]) =>
  places.flatMap(place => locationToPlaceInput(place) ?? []);

/** Empties the memory once for each new key of the edition. */
function useLocationMemoryReset() {
  const id = useAppSelector(selectToken);
  const { resetLocationMemoryCacheKey: key } = useMemoryConfig();
  const lastResetKey = useAppSelector(selectLastResetKey);
  useEffect(() => {
    if (id && shouldReset(key, lastResetKey)) {
      dispatch(locationMemoryActions.resetLocationMemory({ id, payload: { key } }));
    }
  }, [id, key, lastResetKey]);
}

function useLegacyRecentsImport() {
  const id = useAppSelector(selectToken);
  const recentsImportedAt = useAppSelector(selectRecentsImportedAt);
  useEffect(() => {
    if (!id || recentsImportedAt) return;
    // Without a stored list the import is still dispatched, with no places in it.
    const places = toImportablePlaces(fetchRecents() ?? []);
    const payload = { places, now: new Date().toISOString() };
    dispatch(locationMemoryActions.importLegacyRecents({ id, payload }));
  }, [id, recentsImportedAt]);
}

function useRideHistoryImport() {
  const id = useAppSelector(selectToken);
  const { enabled } = useMemoryConfig();
  const ridesImportedAt = useAppSelector(selectRidesImportedAt);
  const kept = useAppSelector(selectCachedDestinations);
  // One boolean for the three conditions keeps the effect from restarting when a value changes but
  // the answer does not.
  const isLacking = enabled && !!id && !ridesImportedAt;
  // biome-ignore lint/correctness/useExhaustiveDependencies: an import that failed is tried again with new trips
  useEffect(() => {
    if (!isLacking) return;
    // Belongs to this run of the effect alone. The cleanup turns it off, and the callback given to
    // untilThrough then reports that this run is no longer wanted, while a newer run has a flag of
    // its own.
    let isWanted = true;
    void quietly('The past rides were not imported:', () => untilThrough(importRides, () => isWanted));
    return () => {
      isWanted = false;
    };
  }, [isLacking, kept]);
}

function useSuggestionsCacheFill() {
  const id = useAppSelector(selectToken);
  const isDue = useAppSelector(mayCacheTrips);
  useEffect(() => {
    if (id && isDue) void cachePastRides();
  }, [id, isDue]);
}

function useFavouritesSync() {
  const id = useAppSelector(selectToken);
  const { enabled } = useMemoryConfig();
  const favouritesSyncedAt = useAppSelector(selectFavouritesSyncedAt);
  // The token already dealt with. It allows one attempt for each sign-in while mounted, even if
  // the time of the sync stays empty.
  const handled = useRef<string>(undefined);
  useEffect(() => {
    if (!enabled || !id || favouritesSyncedAt || handled.current === id) return;
    // Set only after the checks above, so a sign-in that finds the feature off still gets its
    // attempt when the feature is turned on.
    handled.current = id;
    // Read once from the store, so later edits to the favourites do not start this again. An empty
    // list is truthy and is synced; only a missing one leads to a fetch.
    const saved = selectSavedLocations(store.getState());
    if (saved) syncFavourites(saved);
    else fetchSavedLocationsOnce();
  }, [enabled, id, favouritesSyncedAt]);
}

/**
 * Keeps the memory of places in order while the signed-in app is shown, and fills
 * a new one from what was known.
 */
export function useMemoryUpkeep() {
  // React runs the effects of a component in the order of its hooks. With the reset first, an
  // import due in the same pass is dispatched after the memory is emptied and is not wiped by it.
  useLocationMemoryReset();
  useLegacyRecentsImport();
  useRideHistoryImport();
  useSuggestionsCacheFill();
  useFavouritesSync();
  useCacheDebugEvent();
}
