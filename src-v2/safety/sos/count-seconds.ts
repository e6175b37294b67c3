import { locationService } from '@/platform/location/location-service';

/** Who comes back to a countdown later than this has pressed by mistake, or is safe long since. */
export const FORGOTTEN_AFTER_MS = 5 * 60_000;

/**
 * Calls `onSecond` each second of a countdown to help. A browser's page sleeps with its computer, and only the
 * date tells for how long: if it was long, `onLateWake` is called instead. On Android a leap of the date is no
 * sleep, and holds up nothing. Returns a function that ends that.
 */
export function countSeconds(onSecond: () => void, onLateWake: () => void) {
  let countedAt = Date.now();
  const timer = setInterval(() => {
    const hasSlept = !locationService.outlivesApp && Date.now() - countedAt > FORGOTTEN_AFTER_MS;
    countedAt = Date.now();
    if (hasSlept) onLateWake();
    else onSecond();
  }, 1000);
  return () => clearInterval(timer);
}
