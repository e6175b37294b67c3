/*
 * Flattens the location memory into rows of places, routes and recent searches, and sends them as
 * one analytics event. The report is built first, with null for what is absent; the payload step
 * then turns its lists into JSON texts and its empty markers into empty texts. Building the report
 * leaves the memory as it was.
 */
import { logEvent } from '@/app/analytics/log-event';
import { areImportsFinished } from '../memory-selectors';
import type { UserLocationMemory } from '../memory-slice';
import { favouriteOf } from '../place-record';
import { usableRoutes } from '../trip-routes';

const MAX_PLACES_SENT = 70;
const MAX_ROUTES_SENT = 70;

/**
 * An unreadable date would give NaN and upset the sorting. As 0 it ranks as the oldest.
 */
const timeOf = (text: string) => Date.parse(text) || 0;

/** Only the hours in which a trip ended. */
const usedHours = (counts: readonly number[]) =>
  Object.fromEntries([...counts.entries()].filter(([, count]) => count > 0));

/** All that the memory holds, as far as it fits into one event. */
export function toCacheDebugReport(memory: UserLocationMemory) {
  const { records, recentSearchKeys, favouritesSyncedAt, ridesImportedAt, recentsImportedAt, lastResetKey } =
    memory;
  // Damaged entries are dropped first, since the rows below read `stats.activity` and
  // `stats.trips` without checks.
  const routes = Object.entries(usableRoutes(memory.routes));
  // A route or search may name a key that has no record; its title is then null.
  const titleOf = (key: string) => records[key]?.title ?? null;

  const places = Object.values(records).map(record => ({
    key: record.key,
    title: record.title,
    subtitle: record.subtitle ?? null,
    lat: record.lat,
    lng: record.lng,
    savedTag: favouriteOf(record)?.tag ?? null,
    ownedBy: record.ownedBy ?? null,
    updatedAt: record.updatedAt,
  }));
  // One row for each pair of starting cell and destination, so a place reached from two cells has
  // two rows. Hours become a sparse object: counts of 0, 0, 3 are sent as {2: 3}.
  const trips = routes.flatMap(([sourceCell, destinations]) =>
    Object.entries(destinations).map(([key, stats]) => ({
      sourceCell,
      key,
      title: titleOf(key),
      trips: stats.trips,
      firstAt: stats.firstAt,
      lastAt: stats.lastAt,
      weekdayHours: usedHours(stats.activity[0]),
      weekendHours: usedHours(stats.activity[1]),
      vehicles: stats.vehicleVariants,
    })),
  );
  // The counts are taken from the full lists, before the cut: with 80 places `counts.places` is 80
  // though 70 rows are sent. Sorting in place is fine because both arrays were built above and
  // aren't part of the store.
  return {
    importsFinished: areImportsFinished(memory),
    markers: {
      favouritesSyncedAt: favouritesSyncedAt ?? null,
      ridesImportedAt: ridesImportedAt ?? null,
      recentsImportedAt: recentsImportedAt ?? null,
      lastResetKey: lastResetKey ?? null,
    },
    counts: {
      places: places.length,
      savedPlaces: places.filter(({ savedTag }) => savedTag !== null).length,
      sourceCells: routes.length,
      routes: trips.length,
      trips: trips.reduce((sum, route) => sum + route.trips, 0),
      recentSearches: recentSearchKeys.length,
    },
    places: places
      .sort(
        (a, b) =>
          Number(b.savedTag !== null) - Number(a.savedTag !== null) ||
          timeOf(b.updatedAt) - timeOf(a.updatedAt),
      )
      .slice(0, MAX_PLACES_SENT),
    routes: trips
      .sort((a, b) => b.trips - a.trips || timeOf(b.lastAt) - timeOf(a.lastAt))
      .slice(0, MAX_ROUTES_SENT),
    recentSearches: recentSearchKeys.map((key, i) => ({ position: i + 1, key, title: titleOf(key) })),
  };
}
type CacheDebugReport = ReturnType<typeof toCacheDebugReport>;

/** The report in the form that events take: lists as texts. */
export const toCacheDebugPayload = (report: CacheDebugReport) => ({
  ...report,
  markers: Object.fromEntries(Object.entries(report.markers).map(([name, marker]) => [name, marker ?? ''])),
  places: JSON.stringify(report.places),
  routes: JSON.stringify(report.routes),
  recentSearches: JSON.stringify(report.recentSearches),
});

/** Only the app's own monitor learns it: it tells where the rider lives. */
export const logCacheDebugEvent = (report: CacheDebugReport) =>
  logEvent('VR_LOCATION_MEMORY_CACHE_DEBUG', toCacheDebugPayload(report), ['VelkaRombu']);
