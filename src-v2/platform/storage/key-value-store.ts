import { createMMKV } from 'react-native-mmkv';

/** A synchronous store that outlives restarts: what is written is there for the next read, also during start-up. */
interface KeyValueStore {
  getString(key: string): string | undefined;
  getNumber(key: string): number | undefined;
  getBoolean(key: string): boolean | undefined;
  set(key: string, value: string | number | boolean): void;
  remove(key: string): boolean;
  contains(key: string): boolean;
  getAllKeys(): string[];
}

export const keyValueStore: KeyValueStore = createMMKV();
