import type { LocationObject } from '@/app/session/places';
import { setRecentSearches } from './legacy-recents';

/** Remembers a place that the rider chose in the search. */
export function recordSearchSelection(place: LocationObject) {
  setRecentSearches({ ...place, tag: 'RECENTS' });
}
