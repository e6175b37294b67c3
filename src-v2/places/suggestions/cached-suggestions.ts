import { selectToken } from '@/app/rider/auth-slice';
import { bestFirst, type CacheList, cellsOf, entriesOf, nameOfEntry } from '@/app/rider/suggestions-cache';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import type { LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { encodeGeoHash, getSmartNeighbours } from '@/maps/geometry/geohash';
import { locationToPlaceInput, PLACE_GEOHASH_PRECISION, placeRecordToLocation } from '../memory/place-record';
import type { CompletedTrip } from '../memory/trip-routes';

type Point = Pick<LocationObject, 'lat' | 'lng'>;

const MOST_SUGGESTIONS = 30;

const cellAt = (point?: Point | null) =>
  point?.lat && point.lng ? encodeGeoHash(point.lat, point.lng, PLACE_GEOHASH_PRECISION) : undefined;

function cache(
  list: CacheList,
  trips: readonly (Omit<CompletedTrip, 'source'> & { source?: Point | null })[],
) {
  const visits = trips.flatMap(({ source, destination, vehicleVariant, completedAt }) => {
    const [srcGeoHash, destGeohash] = [cellAt(source), cellAt(destination)];
    if (!srcGeoHash || !destGeohash) return [];
    const entry = {
      destination: placeRecordToLocation(destination, 'RECENTS'),
      destGeohash,
      recencyDate: completedAt,
    };
    const ofTrip = list === 'recentTrips' && {
      source: { lat: source?.lat, lng: source?.lng },
      vehicleVariant: { vehicleVariant },
    };
    return [{ srcGeoHash, entry: { ...entry, ...ofTrip } }];
  });
  const payload = { list, visits, now: Date.now() };
  dispatch(userActions.cacheVisits({ id: selectToken(store.getState()), payload }));
}

/** Notes that the rider searched for a ride to this place from there. */
export function updateSuggestedDestinations(
  source?: LocationObject | null,
  searched?: LocationObject | null,
) {
  const destination = locationToPlaceInput(searched);
  if (destination && cellAt(source) && cellAt(destination)) {
    cache('suggestedDestination', [{ source, destination, completedAt: new Date().toISOString() }]);
  }
}

/** Notes trips that were taken. One that is there already isn't counted again. */
export function updateSuggestedTrips(trips: readonly CompletedTrip[]) {
  const counted = cellsOf(selectCachedDestinations(store.getState())).flatMap(cell =>
    entriesOf(cell, 'recentTrips'),
  );
  cache(
    'recentTrips',
    trips.filter(trip => !counted.some(({ recencyDate }) => recencyDate === trip.completedAt)),
  );
}

const rankedFrom =
  (list: CacheList) =>
  (point: Point, stored: unknown, now: number): LocationObject[] => {
    const here = cellAt(point);
    if (!here) return [];
    const gather = (names: string[]) =>
      cellsOf(stored)
        .filter(({ srcGeoHash }) => names.includes(srcGeoHash))
        .flatMap(cell => entriesOf(cell, list));
    const exact = gather([here]);
    const entries = exact.length > 0 ? exact : gather(getSmartNeighbours(point.lng ?? 0, here));

    const seen = new Set<string>();
    const distinct = bestFirst(entries, now).filter(entry => {
      const cell =
        entry.destGeohash ?? (list === 'suggestedDestination' ? cellAt(entry.destination) : undefined);
      if (!cell || seen.has(cell) || seen.has(nameOfEntry(entry))) return false;
      seen.add(cell).add(nameOfEntry(entry));
      return true;
    });
    return distinct
      .map(({ destination }) => destination)
      .filter(({ title, subtitle }) => title && subtitle)
      .slice(0, MOST_SUGGESTIONS);
  };

/** The places ridden to from a point, best first. The cells around it count only when its own has none. */
export const getSuggestedTrips = rankedFrom('recentTrips');
/** The same for the places that were searched for. */
export const getSuggestionDestinations = rankedFrom('suggestedDestination');
