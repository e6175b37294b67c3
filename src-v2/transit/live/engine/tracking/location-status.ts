import { watched } from '@/app/async/watched';
import { serverNow } from '@/app/time/each-second';
import { type History, isLocationAccuracyGood } from '../checks/fixes';

export type LocationStatus = 'success' | 'refreshing' | 'error';

const PATIENCE_MS = 10_000;

const status = watched<LocationStatus>('success');
let poorSince: number | undefined;

/** Updates the status. Poor fixes become an error when a call finds that they have lasted ten seconds. */
export function updateLocationHistoryForStatus(history: History) {
  const now = serverNow();
  poorSince = isLocationAccuracyGood(history, now) ? undefined : (poorSince ?? now);
  if (poorSince === undefined) status.set('success');
  else status.set(now - poorSince < PATIENCE_MS ? 'refreshing' : 'error');
}

/** How good the rider's position is, as the badges show it. */
export const useLocationStatusContext = () => ({
  locationStatus: status.useValue(),
  updateLocationHistoryForStatus,
});
