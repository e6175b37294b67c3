import type { SavedReqLocationAPIEntity } from '@/api/entities/saved-places';
import { logOut } from '@/app/rider/auth-slice';
import { createKeyedSlice, type Records } from '@/app/store/keyed-slice';
import { savedRecords } from '@/app/store/saved-state';
import { addSlice } from '@/app/store/store';
import { savedLocationToPlaceInput } from '../saved/saved-place-location';
import { type PlaceInput, type PlaceRecord, placeKey, upsertPlace } from './place-record';
import { type CompletedTrip, foldTrip, isRouteDestination, type Routes } from './trip-routes';

const RECENT_SEARCH_LIMIT = 10;

/** The places that one rider uses, from three sources: favourites, searches and rides. Times are ISO texts. */
export interface UserLocationMemory {
  records: Record<string, PlaceRecord>;
  /** Keys of the places searched for, newest first. */
  recentSearchKeys: string[];
  routes: Routes;
  favouritesSyncedAt?: string;
  recentsImportedAt?: string;
  ridesImportedAt?: string;
  /** The configuration's reset key that was obeyed last. */
  lastResetKey?: string;
}

const importMarkers = ['favouritesSyncedAt', 'recentsImportedAt', 'ridesImportedAt'] as const;

export const emptyForUser = (): UserLocationMemory => ({ records: {}, recentSearchKeys: [], routes: {} });

/** A record stays as long as the place is a favourite, among the recent searches or the end of a trip. */
function dropOrphan({ records, recentSearchKeys, routes }: UserLocationMemory, key: string) {
  const isKept = records[key]?.favourite || recentSearchKeys.includes(key) || isRouteDestination(key, routes);
  if (!isKept) delete records[key];
}

function remember(memory: UserLocationMemory, place: PlaceInput, now: string): string {
  const key = placeKey(place);
  if (key) memory.records[key] = upsertPlace(memory.records[key], place, now);
  return key;
}

function recordTrips(memory: UserLocationMemory, { trips, now }: { trips: CompletedTrip[]; now: string }) {
  for (const trip of trips) {
    const key = remember(memory, trip.destination, now);
    if (key) foldTrip(memory.routes, key, trip);
  }
}

export const locationMemorySlice = createKeyedSlice({
  name: 'locationMemory',
  blank: emptyForUser,
  initialState: () => savedRecords<UserLocationMemory>('locationMemory', 1),
  changes: {
    recordRecentSearch(memory, { place, now }: { place: PlaceInput; now: string }) {
      const key = remember(memory, place, now);
      if (!key) return;
      const keys = [key, ...memory.recentSearchKeys.filter(other => other !== key)];
      memory.recentSearchKeys = keys.slice(0, RECENT_SEARCH_LIMIT);
      for (const evicted of keys.slice(RECENT_SEARCH_LIMIT)) dropOrphan(memory, evicted);
    },
    recordTrips,
    importRideHistory(memory, payload: { trips: CompletedTrip[]; now: string }) {
      if (memory.ridesImportedAt) return;
      recordTrips(memory, payload);
      memory.ridesImportedAt = payload.now;
    },
    importLegacyRecents(memory, { places, now }: { places: PlaceInput[]; now: string }) {
      if (memory.recentsImportedAt) return;
      for (const place of places) {
        const key = placeKey(place);
        const isFull = memory.recentSearchKeys.length >= RECENT_SEARCH_LIMIT;
        if (!key || isFull || memory.recentSearchKeys.includes(key)) continue;
        remember(memory, place, now);
        memory.recentSearchKeys.push(key);
      }
      memory.recentsImportedAt = now;
    },
    syncFavouriteList(memory, { favourites, now }: { favourites: SavedReqLocationAPIEntity[]; now: string }) {
      const synced = new Set<string>();
      for (const saved of favourites) {
        const key = remember(memory, savedLocationToPlaceInput(saved), now);
        const record = memory.records[key];
        if (!record) continue;
        record.favourite = { tag: saved.tag, locationName: saved.locationName };
        synced.add(key);
      }
      for (const [key, record] of Object.entries(memory.records)) {
        if (!record.favourite || synced.has(key)) continue;
        record.favourite = undefined;
        record.updatedAt = now;
        dropOrphan(memory, key);
      }
      memory.favouritesSyncedAt = now;
    },
    resetLocationMemory(memory, { key }: { key: string }) {
      for (const marker of importMarkers) memory[marker] = undefined;
      Object.assign(memory, emptyForUser(), { lastResetKey: key });
    },
  },
  extraReducers: builder => builder.addCase(logOut, () => ({})),
});

declare module '@/app/store/store' {
  interface AppState {
    locationMemory: Records<UserLocationMemory>;
  }
}
addSlice(locationMemorySlice);

export const locationMemoryActions = locationMemorySlice.actions;
