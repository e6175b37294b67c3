import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { RiderLocation, RouteStop } from '../../../journey/live-leg';
import { hasPosition } from './route-geometry';

type Fix = RiderLocation | undefined;
export type History = readonly RiderLocation[];

const isBetterThan = (fix: Fix, now: number, seconds: number, metres: number) =>
  !!fix && now - fix.timestamp < seconds * 1000 && fix.accuracy < metres;

export const isLocationDataReliable = (fix: Fix, now: number) => isBetterThan(fix, now, 120, 200);
export const isLocationDataSuperReliable = (fix: Fix, now: number) => isBetterThan(fix, now, 30, 50);

/** Whether the rider's position is shown as fine. */
export const isLocationAccuracyGood = (history: History, now: number) =>
  history.slice(-3).some(fix => isBetterThan(fix, now, 30, 100));

/** The fixes of this time tell the rider's pace. */
const PACE_MS = 90_000;
/** By then a vehicle has moved on. The first fixes after a gap say nothing of the pace. */
const PACE_KNOWN_AFTER_MS = 30_000;

export function isPaceKnown(history: History) {
  const now = history.at(-1)?.timestamp ?? 0;
  return history.some(
    ({ timestamp }) => now - timestamp >= PACE_KNOWN_AFTER_MS && now - timestamp <= PACE_MS,
  );
}

/** Whether the phone has been out for longer than it takes to tell the pace. A gap begins anew. */
export function isWatched(history: History) {
  const now = history.at(-1)?.timestamp ?? 0;
  const since = history.reduceRight(
    (from, { timestamp }) => (from - timestamp <= PACE_MS ? timestamp : from),
    now,
  );
  return now - since > PACE_MS;
}

export const newestOf = (fixes: History) =>
  fixes.reduce<Fix>((newest, fix) => (newest && newest.timestamp >= fix.timestamp ? newest : fix), undefined);

export const getMostRecentSuperReliableLocation = (history: History, windowSeconds: number, now: number) =>
  newestOf(
    history.filter(
      fix => isLocationDataSuperReliable(fix, now) && now - fix.timestamp < windowSeconds * 1000,
    ),
  );

export function isLikelyUnderground(fix: Fix, history: History, now: number) {
  if (!fix || now - fix.timestamp > 180_000 || fix.accuracy > 1000) return true;
  const [first, second, third] = history.slice(-3);
  if (!first || !second || !third) return false;
  const isWorsening =
    first.accuracy <= second.accuracy && second.accuracy <= third.accuracy && third.accuracy > 300;
  return isWorsening || [first, second, third].filter(each => isLocationDataReliable(each, now)).length <= 1;
}

/** The stops at which the rider may be. The older the fix, the farther they may lie. */
export function getPossibleCheckInStations(fix: RiderLocation, stops: readonly RouteStop[], now: number) {
  const ageInMinutes = Math.max(now - fix.timestamp, 0) / 60_000;
  const radius = (fix.accuracy ? Math.max(fix.accuracy, 50) : 200) * (1 + Math.min(ageInMinutes, 1));
  return stops.filter(stop => hasPosition(stop) && distanceMetres(stop, fix) <= radius);
}

const FASTEST_METRES_PER_SECOND = 35;
const NEIGHBOUR_MS = 30_000;
/** How long the first fix after a gap is left out, unless a second one confirms it. */
const LONE_FIX_WAIT_MS = 10_000;

const msBetween = (a: RiderLocation, b: RiderLocation) => Math.abs(a.timestamp - b.timestamp);

const agree = (a: RiderLocation, b: RiderLocation) =>
  distanceMetres(a, b) <=
  (FASTEST_METRES_PER_SECOND * msBetween(a, b)) / 1000 + 2 * (a.accuracy + b.accuracy);

const withoutLoneFixes = (history: History, now: number) =>
  history.filter((fix, i) => {
    const neighbours = [history[i - 2], history[i - 1], history[i + 1], history[i + 2]].filter(
      (other): other is RiderLocation => !!other && msBetween(fix, other) <= NEIGHBOUR_MS,
    );
    if (neighbours.length > 0) return neighbours.some(other => agree(fix, other));
    return i === 0 || now - fix.timestamp >= LONE_FIX_WAIT_MS;
  });

const SUDDEN_FIXES = 3;

/**
 * Two wrong fixes may agree with each other, so a sudden jump
 * is believed only when three fixes in a row agree on it.
 */
const withoutWildPairs = (history: History) =>
  history.reduce<RiderLocation[]>((kept, fix, i) => {
    const last = kept.at(-1);
    const isJump = !!last && msBetween(fix, last) <= NEIGHBOUR_MS && !agree(fix, last);
    const run = history.slice(i, i + SUDDEN_FIXES);
    const isBorneOut = run.length === SUDDEN_FIXES && run.every(other => agree(fix, other));
    if (!isJump || isBorneOut) kept.push(fix);
    return kept;
  }, []);

/** Leaves out fixes that are farther from those before and after them than any vehicle could have gone. */
export const withoutWildFixes = (history: History, now: number) =>
  withoutWildPairs(withoutLoneFixes(history, now));
