import { getApps, initializeApp } from 'firebase/app';
import { deleteToken, getMessaging, getToken } from 'firebase/messaging';
import { startServiceWorker } from '../service-worker/service-worker';
import { buildSetting } from '../settings/build-settings';

const APP_NAME = 'push';

function firebaseApp() {
  const appId = buildSetting('FIREBASE_APP_ID');
  const options = {
    appId,
    apiKey: buildSetting('FIRESTORE_API_KEY'),
    projectId: buildSetting('FIRESTORE_PROJECT_ID'),
    // An app id reads "1:<sender>:web:<hash>".
    messagingSenderId: appId.split(':')[1],
  };
  return getApps().find(({ name }) => name === APP_NAME) ?? initializeApp(options, APP_NAME);
}

/** Subscribes the app's service worker to push messages, and gives the token under which they reach it. */
export async function browserToken(): Promise<string> {
  await startServiceWorker();
  return getToken(getMessaging(firebaseApp()), {
    vapidKey: buildSetting('FIREBASE_VAPID_KEY'),
    serviceWorkerRegistration: await navigator.serviceWorker.ready,
  });
}

/** Nothing reaches the browser under its token any more. The next one is another. */
export async function deleteBrowserToken() {
  // Firebase knows the app's service worker only once it has asked for a token, and
  // would look for one of its own.
  await browserToken();
  await deleteToken(getMessaging(firebaseApp()));
}
