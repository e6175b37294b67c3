/*
 * Holds the location memory of each rider and the changes that may be made to it. Records are
 * shared: one place can be a favourite, the end of a trip and a recent search at once, and the key
 * from placeKey ties these together. Changes that take a use away let settleOwner decide whether
 * the record stays. Callers pass in the time, so the changes read no clock.
 */
import { fieldsOf } from '@/api/codec/decoder';
import type { SavedReqLocationAPIEntity } from '@/api/entities/places/saved-places';
import { isListOfRecords } from '@/app/storage/fitted';
import { createKeyedSlice, type Records } from '@/app/store/keyed-slice';
import { addSlice } from '@/app/store/store';
import { savedLocationToPlaceInput } from '../saved/saved-place-location';
import {
  dropFavourite,
  favouriteOf,
  mergeFavourite,
  type PlaceInput,
  type PlaceRecord,
  placeKey,
  upsertPlace,
} from './place-record';
import { type CompletedTrip, foldTrip, isRouteDestination, type Routes, usableRoutes } from './trip-routes';

const LOCATION_MEMORY_VERSION = 1;
const RECENT_SEARCH_LIMIT = 10;

/**
 * The places that one rider uses, from three sources: favourites, searches and rides. Times are ISO texts.
 */
export interface UserLocationMemory {
  /**
   * A record is stored under its own key, which recentSearchKeys and the routes refer to. Whoever
   * writes a record must keep the two equal.
   */
  records: Record<string, PlaceRecord>;
  /** Keys of the places searched for, newest first. */
  recentSearchKeys: string[];
  routes: Routes;
  /**
   * These three times also tell whether a source was ever taken in: the two imports do nothing
   * once theirs is set, while favourites may be synced again.
   */
  favouritesSyncedAt?: string;
  recentsImportedAt?: string;
  ridesImportedAt?: string;
  /** The configuration's reset key that was obeyed last. */
  lastResetKey?: string;
}

/**
 * The undefined fields are listed on purpose. A reset copies this object over the old memory, and
 * a field left out here would keep its old value.
 */
export const emptyForUser = (): UserLocationMemory => ({
  records: {},
  recentSearchKeys: [],
  routes: {},
  favouritesSyncedAt: undefined,
  recentsImportedAt: undefined,
  ridesImportedAt: undefined,
  lastResetKey: undefined,
});

/**
 * The order matters where a place has several uses: a favourite that was also searched for is a
 * 'favourite', and falls back to 'trip' or 'search' when that ends.
 */
function ownerOf(record: PlaceRecord, { recentSearchKeys, routes }: UserLocationMemory) {
  if (favouriteOf(record)) return 'favourite';
  if (isRouteDestination(record.key, usableRoutes(routes))) return 'trip';
  return recentSearchKeys.includes(record.key) ? 'search' : undefined;
}

/** Notes why a record is kept: as a favourite, for a trip or for a search. Without a reason it goes. */
function settleOwner(memory: UserLocationMemory, key: string) {
  // Call this after the search keys, routes or favourite have been changed, since the owner is
  // worked out from them as they stand. A key without a record is passed over.
  const record = memory.records[key];
  if (!record) return;
  record.ownedBy = ownerOf(record, memory);
  const isOrphan = !record.ownedBy;
  if (isOrphan) delete memory.records[key];
}

const savedLocationToFavouriteFacet = ({ tag, locationName }: SavedReqLocationAPIEntity) => ({
  tag,
  locationName,
});

type Recorded<What> = What & { now: string };

function recordTrips(memory: UserLocationMemory, { trips, now }: Recorded<{ trips: CompletedTrip[] }>) {
  // Damaged routes are dropped before foldTrip adds to them.
  memory.routes = usableRoutes(memory.routes);
  for (const trip of trips) {
    const key = placeKey(trip.destination);
    memory.records[key] = upsertPlace(memory.records[key], trip.destination, now, 'trip');
    foldTrip(memory.routes, key, trip);
  }
}

const locationMemorySlice = createKeyedSlice({
  name: 'locationMemory',
  blank: emptyForUser,
  changes: {
    // With ten keys held, an eleventh place pushes out the oldest. That key is still in `earlier`,
    // so settleOwner sees it after the cut and deletes its record unless a favourite or a trip
    // needs it. Searching for a known place again just moves it to the front.
    recordRecentSearch(memory, { place, now }: Recorded<{ place: PlaceInput }>) {
      const { records } = memory;
      const key = placeKey(place);
      records[key] = upsertPlace(records[key], place, now, 'search');
      const earlier = memory.recentSearchKeys.filter(other => records[other]);
      const others = earlier.filter(other => other !== key);
      memory.recentSearchKeys = [key, ...others].slice(0, RECENT_SEARCH_LIMIT);
      for (const touched of [key, ...earlier]) settleOwner(memory, touched);
    },
    recordTrips,
    importRideHistory(memory, payload: Recorded<{ trips: CompletedTrip[] }>) {
      // Folding adds to the counts, so a second import of the same rides would double them.
      if (memory.ridesImportedAt) return;
      recordTrips(memory, payload);
      memory.ridesImportedAt = payload.now;
    },
    importLegacyRecents(memory, { places, now }: Recorded<{ places: PlaceInput[] }>) {
      if (memory.recentsImportedAt) return;
      const { records, recentSearchKeys } = memory;
      for (const place of places) {
        const key = placeKey(place);
        // Places are added behind the present keys: with seven held, three more fit. The test
        // comes before the upsert, so a place that is passed over leaves no record.
        if (recentSearchKeys.length >= RECENT_SEARCH_LIMIT || recentSearchKeys.includes(key)) continue;
        records[key] = upsertPlace(records[key], place, now, 'search');
        recentSearchKeys.push(key);
      }
      memory.recentsImportedAt = now;
    },
    syncFavouriteList(
      memory,
      { favourites, now }: Recorded<{ favourites: readonly SavedReqLocationAPIEntity[] }>,
    ) {
      const { records } = memory;
      const synced = new Set<string>();
      for (const saved of favourites) {
        // If two favourites with the tags gym and Work share the key pid:x, the first is stored
        // under pid:x and the second under pid:x#Work.
        const place = savedLocationToPlaceInput(saved);
        // Two favourites may lie at one place, and each needs a record.
        const key = synced.has(placeKey(place)) ? `${placeKey(place)}#${saved.tag}` : placeKey(place);
        records[key] = {
          ...mergeFavourite(records[key], place, savedLocationToFavouriteFacet(saved), now),
          key,
        };
        synced.add(key);
      }
      // The list is taken as complete, so a favourite missing from it loses that mark, and an
      // empty list clears them all. The record itself stays if a trip or a recent search uses it.
      // Object.entries has copied the pairs, so deleting during the loop is harmless.
      for (const [key, record] of Object.entries(records)) {
        if (!favouriteOf(record) || synced.has(key)) continue;
        records[key] = dropFavourite(record, now);
        settleOwner(memory, key);
      }
      memory.favouritesSyncedAt = now;
    },
    resetLocationMemory(memory, { key }: { key: string }) {
      // Clearing the import times as well lets the past rides and old recents be taken in again.
      Object.assign(memory, emptyForUser(), { lastResetKey: key });
    },
  },
});

declare module '@/app/store/store' {
  interface AppState {
    locationMemory: Records<UserLocationMemory>;
  }
}
addSlice(locationMemorySlice, {
  saved: {
    version: LOCATION_MEMORY_VERSION,
    atOnce: [],
    checks: { records: saved => isListOfRecords(Object.values(fieldsOf(saved))) },
  },
  // The rider's own history: no backend could give it back.
  vital: 'all',
});

export const locationMemoryActions = locationMemorySlice.actions;
