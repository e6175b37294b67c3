import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { LocationObject } from '@/app/session/places';
import { getStringItem, setStringItem } from '@/app/storage/storage';
import { placeKey } from './place-record';

const MAX_ENTRIES = 10;

/** Points on the map have no id, and are told apart by where they are. */
const isSameRecord = (a: LocationObject, b: LocationObject) => placeKey(a) === placeKey(b);

/** A stored list, newest first. A new entry takes the place of those that it repeats. */
function storedList<Entry>(
  key: 'RECENT_SEARCHES' | 'SUGGESTED_LOCATIONS',
  isEntry: (stored: unknown) => boolean,
  repeats: (old: Entry, added: Entry) => boolean,
) {
  /** Null while nothing was ever stored. */
  const fetch = (): Entry[] | null => {
    const text = getStringItem(key);
    const entries = text ? safeJsonParse<unknown>(text, [], key) : null;
    return Array.isArray(entries) ? entries.filter(isEntry) : null;
  };
  return {
    fetch,
    add(entry: Entry) {
      const others = (fetch() ?? []).filter(old => !repeats(old, entry));
      setStringItem(key, JSON.stringify([entry, ...others].slice(0, MAX_ENTRIES)));
    },
  };
}

/** The places searched for last. */
export const { fetch: fetchRecents, add: setRecentSearches } = storedList<LocationObject>(
  'RECENT_SEARCHES',
  isObject,
  isSameRecord,
);

interface TripPair {
  source: LocationObject;
  destination: LocationObject;
}

/** The trips taken last. A new trip replaces those with the same start or the same destination. */
export const { fetch: fetchSaved, add: setSavedLocations } = storedList<TripPair>(
  'SUGGESTED_LOCATIONS',
  stored => isObject(stored) && isObject(stored.source) && isObject(stored.destination),
  (old, added) => isSameRecord(old.source, added.source) || isSameRecord(old.destination, added.destination),
);
