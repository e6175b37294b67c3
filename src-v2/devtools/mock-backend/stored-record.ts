import { safeJsonParse } from '@/app/log/safe-json-parse';
import { keyValueStore } from '@/platform/storage/key-value-store';

const PREFIX = 'mock_backend_';

const listeners = new Set<(name: string) => void>();
const ridersChanged = new Set<() => void>();

/** Whose records these are: nothing for the first rider, since hardly ever there is another one. */
let rider = '';

/** From now on the records are those of this rider. */
export function turnToRider(next: string) {
  if (next === rider) return;
  rider = next;
  for (const listener of ridersChanged) listener();
}
export const currentRider = () => rider;
export const onOtherRider = (listener: () => void) => void ridersChanged.add(listener);

/**
 * What the mock backend remembers under one name. It outlives a reload, and ends
 * with a log-out or a new story.
 */
export function storedRecord<T extends object>(name: string, initial: T, { isForAll = false } = {}) {
  const keyNow = () => PREFIX + (isForAll ? '' : rider) + name;
  const get = (): T => safeJsonParse(keyValueStore.getString(keyNow()), initial, keyNow());
  const set = (value: T) => {
    keyValueStore.set(keyNow(), JSON.stringify(value));
    for (const listener of listeners) listener(name);
  };
  return {
    get,
    set,
    update: (changes: Partial<T>) => set({ ...get(), ...changes }),
    forget: () => void keyValueStore.remove(keyNow()),
  };
}

/** Calls the listener with the name of each record that is written. */
export function onRecordWritten(listener: (name: string) => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Goes by the keys, so that records of modules that haven't been loaded are forgotten too. */
export function forgetAllRecords() {
  turnToRider('');
  for (const key of keyValueStore.getAllKeys()) if (key.startsWith(PREFIX)) keyValueStore.remove(key);
}
