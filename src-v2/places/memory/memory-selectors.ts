import { createSelector } from '@reduxjs/toolkit';
import { selectToken } from '@/app/rider/auth-slice';
import type { LocationObject, PlaceTag } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { emptyForUser, type UserLocationMemory } from './memory-slice';
import { type PlaceRecord, placeRecordToLocation } from './place-record';

const nothing = emptyForUser();

/** What is remembered of the signed-in rider's places. */
export const selectLocationMemory = (state: AppState): UserLocationMemory =>
  state.locationMemory[selectToken(state) ?? ''] ?? nothing;

type MemoryFeature = 'recentSearches' | 'suggestions' | 'favourites' | 'debugLogs';

/** Whether the edition has a feature read the memory. */
export function selectIsMemoryUsed(state: AppState, feature: MemoryFeature): boolean {
  const { locationMemoryConfig } = selectAppConfig(state).flowConfig;
  return locationMemoryConfig.enabled && locationMemoryConfig[feature];
}

const tagOf = ({ favourite }: PlaceRecord): PlaceTag =>
  favourite ? { tag: 'FAVOURITES', name: favourite.tag } : 'RECENTS';

const asLocations = (records: readonly (PlaceRecord | undefined)[]): LocationObject[] =>
  records.flatMap(record => (record ? [placeRecordToLocation(record, tagOf(record))] : []));

/** The places searched for, newest first. */
export const selectRecentSearches = createSelector([selectLocationMemory], ({ records, recentSearchKeys }) =>
  asLocations(recentSearchKeys.map(key => records[key])),
);

/** The ends of the rider's trips, the latest first. */
export const selectTripDestinations = createSelector([selectLocationMemory], ({ records, routes }) => {
  const lastAt = new Map<string, number>();
  for (const [key, stats] of Object.values(routes).flatMap(Object.entries)) {
    lastAt.set(key, Math.max(lastAt.get(key) ?? 0, Date.parse(stats.lastAt)));
  }
  const keys = [...lastAt].sort(([, a], [, b]) => b - a).map(([key]) => key);
  return asLocations(keys.map(key => records[key]));
});
