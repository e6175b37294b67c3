import { useSyncExternalStore } from 'react';
import { serverNow } from '@/app/time/each-second';
import { type History, isLocationAccuracyGood } from '../checks/fixes';

export type LocationStatus = 'success' | 'refreshing' | 'error';

const PATIENCE_MS = 10_000;

let locationStatus: LocationStatus = 'success';
let poorSince: number | undefined;
const listeners = new Set<() => void>();

/** Updates the status. Poor fixes become an error when a call finds that they have lasted ten seconds. */
export function updateLocationHistoryForStatus(history: History) {
  const now = serverNow();
  poorSince = isLocationAccuracyGood(history, now) ? undefined : (poorSince ?? now);
  if (poorSince === undefined) locationStatus = 'success';
  else locationStatus = now - poorSince < PATIENCE_MS ? 'refreshing' : 'error';
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** How good the rider's position is, as the badges show it. */
export const useLocationStatusContext = () => ({
  locationStatus: useSyncExternalStore(subscribe, () => locationStatus),
  updateLocationHistoryForStatus,
});
