import { initializeApp } from 'firebase/app';
import { initializeAuth, signInAnonymously } from 'firebase/auth';
import { collection, doc, getFirestore, onSnapshot, orderBy, query, setDoc } from 'firebase/firestore';
import { buildSetting } from '../settings/build-settings';
import { authPersistence } from './auth-persistence';
import type { DocumentStore } from './document-store-types';

const SIGN_IN_RETRY_MS = 5000;

const app = initializeApp(
  {
    appId: buildSetting('FIREBASE_APP_ID'),
    apiKey: buildSetting('FIRESTORE_API_KEY'),
    projectId: buildSetting('FIRESTORE_PROJECT_ID'),
  },
  'documents',
);
// The anonymous account stands for nobody, but is kept: Firebase gives only a hundred new ones an hour to all
// phones that share a mobile network's address.
const auth = initializeAuth(app, { persistence: authPersistence });
const database = getFirestore(app);

async function signIn(): Promise<void> {
  try {
    await signInAnonymously(auth);
  } catch (error) {
    if ((error as { code?: string }).code !== 'auth/network-request-failed') throw error;
    await new Promise(later => setTimeout(later, SIGN_IN_RETRY_MS));
    await signIn();
  }
}

let signingIn: Promise<void> | undefined;

/** All who wait share one sign-in, which itself waits for a connection. */
async function whenFirebaseAuthReady() {
  await auth.authStateReady();
  if (auth.currentUser) return;
  signingIn ??= signIn().finally(() => {
    signingIn = undefined;
  });
  await signingIn;
}

/**
 * Firestore shows a device its own writes before the server has accepted them;
 * only metadata tells the two apart.
 */
const withMetadata = { includeMetadataChanges: true };

export const firestore: DocumentStore = {
  listen(path, onAdded, onError) {
    const reported = new Set<string>();
    let isStopped = false;
    let stop: (() => void) | undefined;
    const subscribe = () =>
      onSnapshot(
        query(collection(database, path), orderBy('timestamp')),
        withMetadata,
        snapshot => {
          const added = snapshot
            .docChanges(withMetadata)
            .filter(({ type, doc }) => type !== 'removed' && !doc.metadata.hasPendingWrites)
            .filter(({ doc }) => !reported.has(doc.id));
          for (const { doc } of added) reported.add(doc.id);
          if (added.length > 0) onAdded(Object.fromEntries(added.map(({ doc }) => [doc.id, doc.data()])));
        },
        onError,
      );
    whenFirebaseAuthReady()
      .then(() => {
        if (!isStopped) stop = subscribe();
      })
      .catch(onError);
    return () => {
      isStopped = true;
      stop?.();
    };
  },
  async add(path, record, id) {
    await whenFirebaseAuthReady();
    await setDoc(doc(database, path, id), record);
  },
};
