/**
 * Starts the browser's service worker, `public/service-worker.js`. On a phone the app's code is always there.
 */
export const startServiceWorker = async (): Promise<ServiceWorkerRegistration | undefined> => undefined;
