import { twoDigits } from './date-texts';
import { getServerClockOffsetMs } from './server-clock';

type Timestamp = string | number;

/** For timestamps that lay in the future by the device's clock: when each was first asked about. */
const firstSeen = new Map<Timestamp, number>();

const secondsSince = (time: number, now: number) => Math.max(0, (now - time) / 1000);

/** Seconds since a time that the server gave, right also on a phone whose clock is wrong. */
export function getWaitingElapsedSec(timestamp: Timestamp): number {
  const start = new Date(timestamp).getTime();
  if (!Number.isFinite(start)) return 0;

  const now = Date.now();
  const offset = getServerClockOffsetMs();
  if (offset !== undefined) return secondsSince(start, now + offset);

  const seen = firstSeen.get(timestamp);
  if (seen !== undefined) return secondsSince(seen, now);
  if (start <= now) return secondsSince(start, now);
  firstSeen.set(timestamp, now);
  return 0;
}

/** The same as minutes and seconds: "1:15". */
export function getWaitingTime(timestamp: Timestamp): string {
  const seconds = Math.floor(getWaitingElapsedSec(timestamp));
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}
