/*
 * Writes a chosen place to the older recent searches first, whether served or not, and then to the
 * location memory, where errors are left to `quietly`.
 */
import { quietly } from '@/app/async/quietly';
import { selectToken } from '@/app/rider/auth-slice';
import type { LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { setRecentSearches } from './legacy-lists';
import { locationMemoryActions } from './memory-slice';
import { locationToPlaceInput } from './place-record';

/** Remembers a place that the rider chose. The location memory takes it only if it is served. */
export function recordSearchSelection(chosen: LocationObject) {
  const location: LocationObject = { ...chosen, tag: 'RECENTS' };
  setRecentSearches(location);
  void quietly('locationMemory: could not record a search selection', () => {
    // A place without numeric coordinates gives undefined here too, so the memory gets neither
    // unserved places nor ones without a point.
    const place = location.serviceable ? locationToPlaceInput(location) : undefined;
    if (!place) return;
    const payload = { place, now: new Date().toISOString() };
    dispatch(locationMemoryActions.recordRecentSearch({ id: selectToken(store.getState()), payload }));
  });
}
