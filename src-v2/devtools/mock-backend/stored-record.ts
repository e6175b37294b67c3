import { safeJsonParse } from '@/app/log/safe-json-parse';
import { keyValueStore } from '@/platform/storage/key-value-store';

const forgetters: (() => void)[] = [];

/** What the mock backend remembers under one name. It outlives a reload of the page, and ends with the rider's log-out. */
export function storedRecord<T extends object>(name: string, initial: T) {
  const key = `mock_backend_${name}`;
  const get = (): T => safeJsonParse(keyValueStore.getString(key), initial, key);
  const forget = () => void keyValueStore.remove(key);
  forgetters.push(forget);
  return {
    get,
    update: (changes: Partial<T>) => keyValueStore.set(key, JSON.stringify({ ...get(), ...changes })),
    forget,
  };
}

export function forgetAllRecords() {
  for (const forget of forgetters) forget();
}
