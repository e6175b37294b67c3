import type { DurableStore } from './durable-store';

const DATABASE = 'durable';
const TEXTS = 'texts';

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

async function run<T>(
  mode: IDBTransactionMode,
  step: (texts: IDBObjectStore) => IDBRequest<T>,
  whenNew?: () => void,
): Promise<T> {
  const opening = indexedDB.open(DATABASE, 1);
  opening.onupgradeneeded = () => {
    opening.result.createObjectStore(TEXTS);
    whenNew?.();
  };
  const database = await settled(opening);
  try {
    return await settled(step(database.transaction(TEXTS, mode).objectStore(TEXTS)));
  } finally {
    database.close();
  }
}

/** In the browser a database of its own, which stays when the page's local storage is cleared. */
const store: DurableStore = {
  setItem: (key, text) => run('readwrite', texts => texts.put(text, key)),
  // A new database holds nothing. Newcomers learn that without waiting until it is made.
  getItem: key =>
    new Promise((resolve, reject) => {
      run(
        'readonly',
        texts => texts.get(key),
        () => resolve(undefined),
      ).then(resolve, reject);
    }),
  removeItem: key => run('readwrite', texts => texts.delete(key)),
};

export const getDurableStore = (): DurableStore | undefined =>
  typeof indexedDB === 'undefined' ? undefined : store;
