/*
 * Gives typed access to the key-value store: the kind that the tables state for a key decides at
 * compile time which functions take it. Lists and records are stored as JSON text, and damaged
 * text reads as undefined or as the caller's fallback. Loading the module also tells the store
 * which keys are caches and where to report a failed save.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import { logger } from '../log/logger';
import { safeJsonParse } from '../log/safe-json-parse';
import { fitted } from './fitted';
import { entryOf, type KeyFor, type StorageKey } from './stored-keys';

keyValueStore.whenFull({
  // A key that the tables don't know has no entry, so it doesn't count as a cache.
  isCache: key => entryOf(key)?.[2] === 'cache',
  onUnsaved: (key, error) => logger.warn(`[Storage] ${key} is kept in memory only:`, error),
});

/**
 * JSON keys are allowed too, for callers that handle the raw text themselves.
 */
type TextKey = KeyFor<'text' | 'json'>;

export const getStringItem = (key: TextKey) => keyValueStore.getString(key);
export const setStringItem = (key: TextKey, value: string) => keyValueStore.set(key, value);

/** A stored list or record in the shape of `fallback`, which stands in for whatever is missing or damaged. */
export const getJsonItem = <T>(key: KeyFor<'json'>, fallback: T): T =>
  fitted(safeJsonParse<unknown>(keyValueStore.getString(key), undefined, key), fallback);
export const setJsonItem = (key: KeyFor<'json'>, value: unknown) =>
  keyValueStore.set(key, JSON.stringify(value));

export function getNumberItem(key: KeyFor<'number'>): number | undefined {
  const stored = keyValueStore.getNumber(key);
  // NaN reads as absent, while 0 is returned as it is.
  return Number.isNaN(stored) ? undefined : stored;
}
export const setNumberItem = (key: KeyFor<'number'>, value: number) => keyValueStore.set(key, value);

export const getBoolItem = (key: KeyFor<'boolean'>) => keyValueStore.getBoolean(key);
export const setBoolItem = (key: KeyFor<'boolean'>, value: boolean) => keyValueStore.set(key, value);

export function getArrayItem(key: KeyFor<'texts'>): string[] | undefined {
  const stored = keyValueStore.getString(key);
  if (stored === undefined) return undefined;
  try {
    const values: unknown = JSON.parse(stored);
    // Items become texts: [1,"a"] reads as ["1","a"].
    return Array.isArray(values) ? values.map(String) : undefined;
  } catch {
    return undefined;
  }
}
export const setArrayItem = (key: KeyFor<'texts'>, values: string[]) =>
  keyValueStore.set(key, JSON.stringify(values));

export const deleteItem = (key: StorageKey) => {
  keyValueStore.remove(key);
};

/** Forgets all that belongs to the rider, but for what is `kept`. */
export function deleteRiderItems(kept?: StorageKey) {
  for (const key of keyValueStore.getAllKeys()) {
    // Keys without an entry stay, and so do caches of the device. Without `kept`, no key is
    // spared.
    if (entryOf(key)?.[1] === 'rider' && key !== kept) keyValueStore.remove(key);
  }
}
