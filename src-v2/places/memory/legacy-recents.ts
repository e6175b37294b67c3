import { safeJsonParse } from '@/app/log/safe-json-parse';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { getStringItem, setStringItem } from '@/app/storage/storage';

const MAX_RECENTS = 10;

/** The places searched for last, newest first; null while there never was one. */
export function fetchRecents(): LocationObject[] | null {
  const stored = getStringItem('RECENT_SEARCHES');
  const places = stored ? safeJsonParse<unknown>(stored, [], 'RECENT_SEARCHES') : null;
  return Array.isArray(places) ? places : null;
}

/** Puts a place in front of the recent ones. */
export function setRecentSearches(place: LocationObject) {
  const others = (fetchRecents() ?? []).filter(other => !isSamePlace(other, place));
  setStringItem('RECENT_SEARCHES', JSON.stringify([place, ...others].slice(0, MAX_RECENTS)));
}
