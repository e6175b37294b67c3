import { getJsonItem, setJsonItem } from '@/app/storage/storage';

const KEPT_EVERY_MS = 20_000;

/** When the car of a ride was last heard of, to within seconds. Kept over a restart, but only for the latest ride. */
export function lastSeenOf(rideId: string | undefined): number | undefined {
  const kept = getJsonItem('CAR_LAST_SEEN', { rideId: '', at: 0 });
  return kept.rideId === rideId ? kept.at : undefined;
}

let lastKept: { rideId?: string; at: number } = { at: 0 };

export function keepLastSeen(rideId: string | undefined, at: number) {
  if (rideId === lastKept.rideId && at - lastKept.at < KEPT_EVERY_MS) return;
  lastKept = { rideId, at };
  setJsonItem('CAR_LAST_SEEN', lastKept);
}
