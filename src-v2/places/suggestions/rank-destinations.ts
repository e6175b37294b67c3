/*
 * Ranks the places a rider may want to go to, from counts of past trips by kind of day and hour.
 * Both entry points merge routes with `mergeCells`, give each destination a group and a ride
 * count, and hand these candidates to `best`, which orders and cuts them. `rankDestinations` looks
 * at trips from around the rider's cell and puts the present hour first; `mostVisited` takes trips
 * from every cell and ignores the hour. The given routes are not changed.
 */
import { habitScore } from '@/app/rider/habit-score';
import { hourInCity } from '@/app/time/city-clock';
import { getSmartNeighbours } from '@/maps/geometry/geohash';
import { dayTypeOf, type RouteStats, type Routes } from '../memory/trip-routes';

/** Where the rider stands, and when. */
export interface SuggestionContext {
  cell: string;
  lat: number;
  lng: number;
  now: number;
}

export interface RankedDestination {
  key: string;
  /**
   * Comparable only within one group: a later entry of the list can have a higher score than an
   * earlier one.
   */
  score: number;
  trips: number;
  vehicleVariant?: string;
  /** The cell from which most of the trips began. */
  sourceCell?: string;
  match: 'nearNow' | 'anyHour' | 'global';
  isStrongHabit: boolean;
}

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/**
 * Either limit is enough: two rides of any age, or a single one from the last 30 days.
 */
const STRONG_HABIT_MIN_RIDES = 2;
const STRONG_HABIT_MAX_AGE_DAYS = 30;
/** Trips count by the hour in which they ended, so the window reaches further ahead than back. */
const HOUR_WEIGHTS = [
  [-2, 0.4],
  [-1, 0.7],
  [0, 1],
  [1, 0.9],
  [2, 0.7],
  [3, 0.5],
  [4, 0.3],
] as const;

type Activity = RouteStats['activity'];

const sum = (counts: readonly number[]) => counts.reduce((total, count) => total + (count || 0), 0);
const dayScore = (activity: Activity, dayType: number) => sum(activity[dayType] ?? []);
/** NaN for a time that can't be read. */
const daysSince = (time: string, now: number) => Math.max(0, now - Date.parse(time)) / DAY_MS;
const relevance = (rides: number, lastAt: string, now: number) => habitScore(rides, daysSince(lastAt, now));

/**
 * The rides in the hours around now, plain and weighted. The window crosses
 * midnight into the next kind of day.
 */
function nearNow(activity: Activity, now: number) {
  // Day type and hour are read anew for each shifted time, which is what carries the window over
  // midnight. With 2 rides at the present hour and 1 an hour back, the plain sum is 3 and the
  // weighted one 2 + 0.7 = 2.7.
  const counts = HOUR_WEIGHTS.map(([hours, weight]) => {
    const time = now + hours * HOUR_MS;
    return { count: activity[dayTypeOf(time)][hourInCity(time)] ?? 0, weight };
  });
  return {
    ridesNearNow: sum(counts.map(({ count }) => count)),
    nearNowScore: sum(counts.map(({ count, weight }) => count * weight)),
  };
}

const added = (a: number[], b: number[]) =>
  (a.length < b.length ? b : a).map((_, hour) => (a[hour] ?? 0) + (b[hour] ?? 0));

function mergeRoutes(a: RouteStats, b: RouteStats): RouteStats {
  // Copied because `a` may still be the object inside the routes that were passed in.
  const vehicleVariants = { ...a.vehicleVariants };
  for (const [variant, count] of Object.entries(b.vehicleVariants)) {
    vehicleVariants[variant] = (vehicleVariants[variant] ?? 0) + count;
  }
  // An unreadable date in `a` gives way to that of `b`; one in `b` loses by itself, since
  // comparisons with NaN are false.
  const [first, last] = [Date.parse(a.firstAt), Date.parse(a.lastAt)];
  return {
    trips: a.trips + b.trips,
    activity: [added(a.activity[0], b.activity[0]), added(a.activity[1], b.activity[1])],
    vehicleVariants,
    firstAt: Number.isNaN(first) || Date.parse(b.firstAt) < first ? b.firstAt : a.firstAt,
    lastAt: Number.isNaN(last) || Date.parse(b.lastAt) > last ? b.lastAt : a.lastAt,
  };
}

const mostUsedVariant = (counts: Record<string, number>) =>
  Object.entries(counts)
    .filter(([, count]) => count > 0)
    .sort(([, a], [, b]) => b - a)[0]?.[0];

interface Merged {
  key: string;
  stats: RouteStats;
  sourceCell: string;
  tripsFromSource: number;
}

function mergeCells(routes: Routes, cells: readonly string[]): Merged[] {
  const merged = new Map<string, Merged>();
  for (const cell of cells) {
    for (const [key, stats] of Object.entries(routes[cell] ?? {})) {
      // `tripsFromSource` holds the largest share from one cell, not the total: 3 trips from the
      // first cell and 5 from the second make the second the `sourceCell`, with 8 trips in
      // `stats`. On a tie the earlier cell stays.
      const known = merged.get(key);
      const source =
        known && known.tripsFromSource >= stats.trips
          ? known
          : { sourceCell: cell, tripsFromSource: stats.trips };
      const { sourceCell, tripsFromSource } = source;
      merged.set(key, {
        key,
        stats: known ? mergeRoutes(known.stats, stats) : stats,
        sourceCell,
        tripsFromSource,
      });
    }
  }
  return [...merged.values()];
}

/** A lower group goes first, whatever the scores. */
type Candidate = Pick<Merged, 'key' | 'stats'> &
  Pick<RankedDestination, 'match' | 'sourceCell'> & { group: number; rides: number };

const STRONG_HABITS = 0;

/**
 * Groups decide before scores, and the cut comes after sorting. `mostVisited` uses group 0 as
 * well, for this kind of day, so a strong habit also needs the match `nearNow`.
 */
const best = (candidates: Candidate[], now: number, limit: number): RankedDestination[] =>
  candidates
    .map(candidate => ({ candidate, score: relevance(candidate.rides, candidate.stats.lastAt, now) }))
    .sort((a, b) => a.candidate.group - b.candidate.group || b.score - a.score)
    .slice(0, limit)
    .map(({ candidate: { key, stats, match, sourceCell, group }, score }) => ({
      key,
      score,
      match,
      sourceCell,
      trips: stats.trips,
      vehicleVariant: mostUsedVariant(stats.vehicleVariants),
      isStrongHabit: match === 'nearNow' && group === STRONG_HABITS,
    }));

/**
 * Where the rider goes from here: strong habits of this hour, its other trips,
 * then those of this kind of day.
 */
export function rankDestinations(
  routes: Routes,
  { cell, lng, now }: Omit<SuggestionContext, 'lat'>,
  limit: number,
) {
  const today = dayTypeOf(now);
  const candidates = mergeCells(routes, [cell, ...getSmartNeighbours(lng, cell)]).flatMap(
    (route): Candidate[] => {
      const { activity, lastAt } = route.stats;
      const { ridesNearNow, nearNowScore } = nearNow(activity, now);
      if (nearNowScore > 0) {
        // The plain count decides here, so 2 rides four hours ahead are strong although they score
        // only 0.6. An unreadable `lastAt` gives NaN, which fails the age test and leaves the
        // decision to the count.
        const isStrong =
          ridesNearNow >= STRONG_HABIT_MIN_RIDES || daysSince(lastAt, now) <= STRONG_HABIT_MAX_AGE_DAYS;
        return [{ ...route, match: 'nearNow', group: isStrong ? STRONG_HABITS : 1, rides: nearNowScore }];
      }
      const ridesToday = dayScore(activity, today);
      return ridesToday > 0 ? [{ ...route, match: 'anyHour', group: 2, rides: ridesToday }] : [];
    },
  );
  return best(candidates, now, limit);
}

/** Where the rider goes from anywhere: on this kind of day, on the other, then on days unknown. */
export function mostVisited(routes: Routes, now: number, limit: number) {
  const today = dayTypeOf(now);
  const candidates = mergeCells(routes, Object.keys(routes)).map(({ key, stats }): Candidate => {
    const ridesByGroup = [dayScore(stats.activity, today), dayScore(stats.activity, 1 - today)];
    // This is -1 when neither kind of day has rides; the lookup below then finds nothing and the
    // total of trips stands in.
    const group = ridesByGroup.findIndex(rides => rides > 0);
    return {
      key,
      stats,
      match: 'global',
      group: group < 0 ? 2 : group,
      rides: ridesByGroup[group] ?? stats.trips,
    };
  });
  return best(candidates, now, limit);
}
