/*
 * Feeds the shared observer with the browser's online flag, read anew at each online or offline
 * event.
 */
import { observeNetwork } from './observed-network';

const read = () => ({ isConnected: navigator.onLine, isInternetReachable: navigator.onLine });

/** The browser's connection. */
export const networkInfo = observeNetwork(read, onChange => {
  window.addEventListener('online', onChange);
  window.addEventListener('offline', onChange);
});
