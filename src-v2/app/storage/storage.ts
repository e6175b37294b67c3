import { keyValueStore } from '@/platform/storage/key-value-store';
import { type KeyFor, type StorageKey, storedKeys } from './stored-keys';

type TextKey = KeyFor<'text' | 'json'>;

export const getStringItem = (key: TextKey) => keyValueStore.getString(key);
export const setStringItem = (key: TextKey, value: string) => keyValueStore.set(key, value);

export const getNumberItem = (key: KeyFor<'number'>) => keyValueStore.getNumber(key);
export const setNumberItem = (key: KeyFor<'number'>, value: number) => keyValueStore.set(key, value);

export const getBoolItem = (key: KeyFor<'boolean'>) => keyValueStore.getBoolean(key);
export const setBoolItem = (key: KeyFor<'boolean'>, value: boolean) => keyValueStore.set(key, value);

export function getArrayItem(key: KeyFor<'texts'>): string[] | undefined {
  const stored = keyValueStore.getString(key);
  if (stored === undefined) return undefined;
  try {
    const values: unknown = JSON.parse(stored);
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

/** Forgets all that belongs to the rider who logs out. */
export function deleteRiderItems() {
  for (const [key, [, owner]] of Object.entries(storedKeys)) {
    if (owner === 'rider') keyValueStore.remove(key);
  }
}
