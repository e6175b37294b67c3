/*
 * Gathers what the page's origin has stored into one flat record, whose keys begin with the kind
 * of store. Scripts in the page read web storage, IndexedDB, caches and private files in turn. The
 * cookies come last and from the browser context, because a page can't see those that are
 * HttpOnly.
 */
import type { Page } from '@playwright/test';

/** All that the browser keeps for the app: each value with the place it lies in. */
export async function storedValues(page: Page): Promise<Record<string, string>> {
  const kept = await page.evaluate(async () => {
    const found: Record<string, string> = {};
    for (const [name, storage] of Object.entries({ localStorage, sessionStorage })) {
      for (const [key, value] of Object.entries(storage)) found[`${name} ${key}`] = String(value);
    }
    const settled = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    for (const { name = '' } of await indexedDB.databases()) {
      // Without a version, this opens the database at the one it has, so no upgrade starts.
      const database = await settled(indexedDB.open(name));
      for (const storeName of database.objectStoreNames) {
        const store = database.transaction(storeName).objectStore(storeName);
        // Both requests go out before the first await, while the transaction is still active. Both
        // answer in the order of the keys, so the same index pairs a key with its value.
        const [keys, values] = await Promise.all([settled(store.getAllKeys()), settled(store.getAll())]);
        for (const [index, key] of keys.entries())
          found[`indexedDB ${name} ${storeName} ${key}`] = JSON.stringify(values[index]) ?? '';
      }
      // A connection left open would block the app from upgrading or deleting this database.
      database.close();
    }
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      for (const request of await cache.keys()) {
        const answer = await cache.match(request);
        found[`cache ${name} ${request.url}`] = (await answer?.text()) ?? '';
      }
    }
    // Paths grow from an empty root: a file b in folder a is kept as "file /a/b".
    async function readFolder(folder: FileSystemDirectoryHandle, path: string) {
      for await (const entry of folder.values()) {
        if (entry instanceof FileSystemDirectoryHandle) await readFolder(entry, `${path}/${entry.name}`);
        else if (entry instanceof FileSystemFileHandle)
          found[`file ${path}/${entry.name}`] = await (await entry.getFile()).text();
      }
    }
    // One that the app deletes or replaces meanwhile can't be read. Then all are read anew.
    const readFiles = async (): Promise<void> =>
      readFolder(await navigator.storage.getDirectory(), '').catch(error => {
        if (error.name !== 'NotFoundError') throw error;
        return readFiles();
      });
    await readFiles();
    return found;
  });
  for (const { name, value } of await page.context().cookies()) kept[`cookie ${name}`] = value;
  return kept;
}
