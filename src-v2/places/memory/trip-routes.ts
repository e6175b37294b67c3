import { isObject } from '@/api/codec/decoder';
import { hourInCity, weekdayInCity } from '@/app/time/city-clock';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION, type PlaceInput } from './place-record';

/** 1 at weekends, 0 on all other days. */
type DayType = 0 | 1;

export interface CompletedTrip {
  source: PlaceInput;
  destination: PlaceInput;
  vehicleVariant?: string;
  /** ISO time. */
  completedAt: string;
  /** The hour by the city's clock in which it ended. NaN if that can't be read. */
  hour: number;
  /** The kinds of day that the trip counts for. */
  dayTypes: readonly DayType[];
}

/** The trips from one starting cell to one place. */
export interface RouteStats {
  trips: number;
  /** Trips by the hour in which they ended: first on weekdays, then at weekends. */
  activity: [number[], number[]];
  vehicleVariants: Record<string, number>;
  firstAt: string;
  lastAt: string;
}

/** By starting cell, then by the key of the place. */
export type Routes = Record<string, Record<string, RouteStats>>;

const UNKNOWN_VARIANT = 'UNKNOWN';
const HOURS_IN_DAY = 24;
const SATURDAY = 6;

export const dayTypeOf = (time: number): DayType => ([0, SATURDAY].includes(weekdayInCity(time)) ? 1 : 0);

/** When a trip ended, as it is counted. */
export function endOfTrip(completedAt: string): Pick<CompletedTrip, 'completedAt' | 'hour' | 'dayTypes'> {
  const time = Date.parse(completedAt);
  return { completedAt, hour: hourInCity(time), dayTypes: [dayTypeOf(time)] };
}

export const isRouteDestination = (key: string, routes: Routes) =>
  Object.values(routes).some(destinations => key in destinations);

const isUsable = (stats: Partial<RouteStats> | null) =>
  typeof stats?.trips === 'number' &&
  typeof stats.lastAt === 'string' &&
  isObject(stats.vehicleVariants) &&
  Array.isArray(stats.activity?.[0]) &&
  Array.isArray(stats.activity[1]);

/** The routes without entries that a damaged copy left behind; the very same routes when there are none. */
export function usableRoutes(routes: Routes): Routes {
  const cells = Object.entries(routes);
  if (cells.every(([, cell]) => isObject(cell) && Object.values(cell).every(isUsable))) return routes;
  return Object.fromEntries(
    cells
      .map(
        ([name, cell]) => [name, Object.entries(cell ?? {}).filter(([, stats]) => isUsable(stats))] as const,
      )
      .filter(([, entries]) => entries.length > 0)
      .map(([name, entries]) => [name, Object.fromEntries(entries)]),
  );
}

const newStats = (completedAt: string): RouteStats => ({
  trips: 0,
  activity: [Array(HOURS_IN_DAY).fill(0), Array(HOURS_IN_DAY).fill(0)],
  vehicleVariants: {},
  firstAt: completedAt,
  lastAt: completedAt,
});

/** Counts one more trip. One whose hour should count but can't be read isn't counted. */
export function foldTrip(routes: Routes, destinationKey: string, trip: CompletedTrip) {
  const { source, vehicleVariant = UNKNOWN_VARIANT, completedAt, hour, dayTypes } = trip;
  const time = Date.parse(completedAt);
  if (dayTypes.length > 0 && Number.isNaN(hour)) return;

  const cell = encodeGeoHash(source.lat, source.lng, PLACE_GEOHASH_PRECISION);
  routes[cell] ??= {};
  routes[cell][destinationKey] ??= newStats(completedAt);
  const stats = routes[cell][destinationKey];
  stats.trips += 1;
  for (const dayType of dayTypes) {
    stats.activity[dayType][hour] = (stats.activity[dayType][hour] ?? 0) + 1;
  }
  stats.vehicleVariants[vehicleVariant] = (stats.vehicleVariants[vehicleVariant] ?? 0) + 1;
  if (time < Date.parse(stats.firstAt)) stats.firstAt = completedAt;
  if (time > Date.parse(stats.lastAt)) stats.lastAt = completedAt;
}
