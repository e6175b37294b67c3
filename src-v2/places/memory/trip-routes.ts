import { encodeGeoHash } from '@/maps/geometry/geohash';
import { PLACE_GEOHASH_PRECISION, type PlaceInput } from './place-record';

export interface CompletedTrip {
  source: PlaceInput;
  destination: PlaceInput;
  vehicleVariant?: string;
  /** ISO time. */
  completedAt: string;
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
const SATURDAY = 6;

/** 1 at weekends, 0 on all other days. */
export const dayTypeOf = (date: Date): 0 | 1 => (date.getDay() === 0 || date.getDay() === SATURDAY ? 1 : 0);

export const isRouteDestination = (key: string, routes: Routes) =>
  Object.values(routes).some(destinations => key in destinations);

const newStats = (completedAt: string): RouteStats => ({
  trips: 0,
  activity: [Array(24).fill(0), Array(24).fill(0)],
  vehicleVariants: {},
  firstAt: completedAt,
  lastAt: completedAt,
});

/** Counts one more trip. One whose time can't be read isn't counted. */
export function foldTrip(routes: Routes, destinationKey: string, trip: CompletedTrip) {
  const { source, vehicleVariant = UNKNOWN_VARIANT, completedAt } = trip;
  const date = new Date(completedAt);
  if (Number.isNaN(date.getTime())) return;
  const cell = encodeGeoHash(source.lat, source.lng, PLACE_GEOHASH_PRECISION);
  routes[cell] ??= {};
  routes[cell][destinationKey] ??= newStats(completedAt);
  const stats = routes[cell][destinationKey];
  const hours = stats.activity[dayTypeOf(date)];
  const hour = date.getHours();
  stats.trips += 1;
  hours[hour] = (hours[hour] ?? 0) + 1;
  stats.vehicleVariants[vehicleVariant] = (stats.vehicleVariants[vehicleVariant] ?? 0) + 1;
  if (+date < Date.parse(stats.firstAt)) stats.firstAt = completedAt;
  if (+date > Date.parse(stats.lastAt)) stats.lastAt = completedAt;
}
