import * as sdk from 'firebase/auth';
import { keyValueStore } from '../storage/key-value-store';

interface Store {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
}

// Firebase's types are those of its build for browsers.
const { getReactNativePersistence } = sdk as unknown as {
  getReactNativePersistence: (store: Store) => sdk.Persistence;
};

/** Where the anonymous account outlives the app. */
export const authPersistence = getReactNativePersistence({
  getItem: async key => keyValueStore.getString(key) ?? null,
  setItem: async (key, value) => keyValueStore.set(key, value),
  removeItem: async key => void keyValueStore.remove(key),
});
