import { useState } from 'react';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { fetchRecents } from './legacy-lists';
import { selectIsLocationMemoryEnabled, selectRecentSearches } from './memory-selectors';
import { useLocationMemoryEnabled } from './use-location-memory-enabled';

type Recents = readonly LocationObject[] | null;
const orNull = (places: readonly LocationObject[]): Recents => (places.length > 0 ? places : null);

/** Without their distances, which were measured from where the rider stood then. */
const fetchOlderList = (): Recents =>
  fetchRecents()?.map(place => ({ ...place, distanceFromCurrentLocation: undefined })) ?? null;

/**
 * The places searched for, newest first; null while there are none. Editions without a memory
 * of places have the older list.
 */
export function recentSearches(): Recents {
  const state = store.getState();
  return selectIsLocationMemoryEnabled(state, 'recentSearches')
    ? orNull(selectRecentSearches(state))
    : fetchOlderList();
}

const useMemoryRecentSearches = () => orNull(useAppSelector(selectRecentSearches));

/** The same for a screen that shows them all the time. The older list is read when the screen opens. */
export function useRecentSearchesSnapshot(): Recents {
  const [stored] = useState(fetchOlderList);
  const remembered = useMemoryRecentSearches();
  return useLocationMemoryEnabled('recentSearches') ? remembered : stored;
}
