import { createSelector } from '@reduxjs/toolkit';
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { selectToken } from '@/app/rider/auth-slice';
import type { LocationObject, PlaceTag } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { buildFavourites, toSavedLocations } from './favourites';
import { emptyForUser, type UserLocationMemory } from './memory-slice';
import { favouriteOf, type PlaceRecord, placeRecordToLocation } from './place-record';
import { usableRoutes } from './trip-routes';

const nothing = emptyForUser();

/** What is remembered of the signed-in rider's places. */
export const selectLocationMemory = (state: AppState): UserLocationMemory =>
  state.locationMemory[selectToken(state) ?? ''] ?? nothing;

export type MemoryFeature = 'recentSearches' | 'suggestions' | 'favourites' | 'debugLogs';

/** Whether the edition lets a feature use the memory. */
export function selectIsLocationMemoryEnabled(state: AppState, feature: MemoryFeature): boolean {
  const { locationMemoryConfig } = selectAppConfig(state).flowConfig;
  return locationMemoryConfig.enabled && locationMemoryConfig[feature];
}

export const selectPlaceRecordMap = (state: AppState) => selectLocationMemory(state).records;
export const selectRecentSearchKeys = (state: AppState) => selectLocationMemory(state).recentSearchKeys;
export const selectFavouritesSyncedAt = (state: AppState) => selectLocationMemory(state).favouritesSyncedAt;
export const selectRecentsImportedAt = (state: AppState) => selectLocationMemory(state).recentsImportedAt;
export const selectRidesImportedAt = (state: AppState) => selectLocationMemory(state).ridesImportedAt;
export const selectLastResetKey = (state: AppState) => selectLocationMemory(state).lastResetKey;
const selectPlaceRecords = createSelector([selectPlaceRecordMap], records => Object.values(records));
export const selectRoutes = createSelector([selectLocationMemory], ({ routes }) => usableRoutes(routes));

/** Whether past rides, recent searches and favourites have all been taken into the memory. */
export const areImportsFinished = ({
  ridesImportedAt,
  recentsImportedAt,
  favouritesSyncedAt,
}: UserLocationMemory) => !!(ridesImportedAt && recentsImportedAt && favouritesSyncedAt);

function tagOf(record: PlaceRecord): PlaceTag {
  const favourite = favouriteOf(record);
  return favourite ? { tag: 'FAVOURITES', name: favourite.tag } : 'RECENTS';
}

const asLocations = (keys: readonly string[], records: Record<string, PlaceRecord>): LocationObject[] =>
  keys.flatMap(key => {
    const record = records[key];
    return record ? [placeRecordToLocation(record, tagOf(record))] : [];
  });

/** The places searched for, newest first. */
export const selectRecentSearches = createSelector(
  [selectRecentSearchKeys, selectPlaceRecordMap],
  asLocations,
);

/** The ends of the rider's trips, the latest first. */
export const selectTripDestinations = createSelector(
  [selectRoutes, selectPlaceRecordMap],
  (routes, records) => {
    const lastAt = new Map<string, number>();
    for (const [key, stats] of Object.values(routes).flatMap(Object.entries)) {
      lastAt.set(key, Math.max(lastAt.get(key) ?? 0, Date.parse(stats.lastAt)));
    }
    const keys = [...lastAt].sort(([, a], [, b]) => b - a).map(([key]) => key);
    return asLocations(keys, records);
  },
);

/** Home first, then work, then the rest. */
export const selectFavourites = createSelector([selectPlaceRecords], buildFavourites);

const selectFavouritesAsSaved = createSelector([selectFavourites], toSavedLocations);

/** The favourites as the backend lists saved places; null until that list came once. */
export const selectFavouriteSavedLocations = (state: AppState): SavedReqLocationAPIEntity[] | null =>
  selectFavouritesSyncedAt(state) ? selectFavouritesAsSaved(state) : null;

/** @public No screen reads it. */
export const selectFavouriteByTag = (state: AppState, tag: string) =>
  selectFavourites(state).find(record => favouriteOf(record)?.tag.toLowerCase() === tag.toLowerCase());

/** Unknown until the favourites came once. @public No screen reads it. */
export const selectHasSavedPlaces = (state: AppState): boolean | undefined =>
  selectFavouritesSyncedAt(state) ? selectFavourites(state).length > 0 : undefined;
