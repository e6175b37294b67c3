import { safeJsonParse } from '@/app/log/safe-json-parse';
import { keyValueStore } from '@/platform/storage/key-value-store';

const PREFIX = 'mock_backend_';

const listeners = new Set<(name: string) => void>();

/** What the mock backend remembers under one name. It outlives a reload, and ends with a log-out or a new story. */
export function storedRecord<T extends object>(name: string, initial: T) {
  const key = PREFIX + name;
  const get = (): T => safeJsonParse(keyValueStore.getString(key), initial, key);
  const set = (value: T) => {
    keyValueStore.set(key, JSON.stringify(value));
    for (const listener of listeners) listener(name);
  };
  return {
    get,
    set,
    update: (changes: Partial<T>) => set({ ...get(), ...changes }),
    forget: () => void keyValueStore.remove(key),
  };
}

/** Calls the listener with the name of each record that is written. */
export function onRecordWritten(listener: (name: string) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Goes by the keys, so that records of modules that haven't been loaded are forgotten too. */
export function forgetAllRecords() {
  for (const key of keyValueStore.getAllKeys()) if (key.startsWith(PREFIX)) keyValueStore.remove(key);
}
