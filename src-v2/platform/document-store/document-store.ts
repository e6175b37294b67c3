import { buildSetting } from '../settings/build-settings';
import type { DocumentStore } from './document-store-types';

const SETTINGS = ['FIRESTORE_PROJECT_ID', 'FIRESTORE_API_KEY', 'FIREBASE_APP_ID'] as const;

const load = async () => (await import('./firestore')).firestore;

/**
 * The document store in use: Firestore, which loads at its first use, unless the
 * mock backend has put its own here.
 */
export const documentStore: DocumentStore & { isAvailable(): boolean } = {
  isAvailable: () => SETTINGS.every(name => buildSetting(name)),
  listen(path, onAdded, onError) {
    let isStopped = false;
    let stop: (() => void) | undefined;
    load().then(firestore => {
      if (!isStopped) stop = firestore.listen(path, onAdded, onError);
    }, onError);
    return () => {
      isStopped = true;
      stop?.();
    };
  },
  add: async (path, record, id) => (await load()).add(path, record, id),
};
