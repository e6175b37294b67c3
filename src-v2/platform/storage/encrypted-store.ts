import { getRandomValues } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';
import { createMMKV, deleteMMKV } from 'react-native-mmkv';
import { startFailures } from '../host/start-failures';
import type { KeyValueStore } from './forgiving-store';

const STORE = 'rider';
const KEY_NAME = 'key-value-store';

const open = (encryptionKey: string) => createMMKV({ id: STORE, encryptionKey, encryptionType: 'AES-256' });

const PAUSE_MS = 50;

/** The store has to be open before anything else runs, so nothing can be awaited. */
function pause() {
  const end = performance.now() + PAUSE_MS;
  while (performance.now() < end);
}

/** A keystore that fails at a start may answer a moment later. */
function readKey(triesLeft = 4): string | null {
  try {
    return SecureStore.getItem(KEY_NAME);
  } catch (error) {
    if (triesLeft === 0) throw error;
    pause();
    return readKey(triesLeft - 1);
  }
}

/** Nothing at the first start, and when the phone has lost the key or the file is damaged. */
function reopen(): KeyValueStore | undefined {
  try {
    const key = readKey();
    return key ? open(key) : undefined;
  } catch (error) {
    startFailures.push({ what: 'The stored values could not be read:', error });
    return undefined;
  }
}

function beginAnew(): KeyValueStore {
  // 24 bytes make 32 letters, the longest key that the store takes.
  const key = btoa(String.fromCharCode(...getRandomValues(new Uint8Array(24))));
  // If the keystore takes no new key either, it is out for this start: the next one may open the old file.
  SecureStore.setItem(KEY_NAME, key);
  deleteMMKV(STORE);
  return open(key);
}

/** Holds nothing and refuses each write, so that the forgiving store around it keeps all in memory. */
const noStore: KeyValueStore = {
  getString: () => undefined,
  getNumber: () => undefined,
  getBoolean: () => undefined,
  set() {
    throw new Error('This phone has no encrypted store');
  },
  remove: () => false,
  contains: () => false,
  getAllKeys: () => [],
};

/**
 * The phone's store, encrypted with a key that Android's keystore guards. One that can't be opened gives way
 * to an empty one, and the rider signs in again. Nothing is ever written in the clear.
 */
export function openEncryptedStore(): KeyValueStore {
  try {
    return reopen() ?? beginAnew();
  } catch (error) {
    startFailures.push({ what: 'Nothing can be stored on this phone:', error });
    return noStore;
  }
}
