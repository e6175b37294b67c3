/**
 * Starts the service worker, which downloads the app for days without a network. It can be called
 * again: a download that broke off then goes on. Gives nothing where the browser allows no
 * worker, as on a page without HTTPS.
 */
export async function startServiceWorker(): Promise<ServiceWorkerRegistration | undefined> {
  return navigator.serviceWorker?.register('/service-worker.js');
}
