import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { changeRider } from '@/app/rider/change-rider';
import {
  bestFirst,
  type CacheList,
  cellsOf,
  entriesOf,
  nameOfEntry,
  scoresOf,
  type TripVehicle,
} from '@/app/rider/suggestions-cache';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import type { LocationObject } from '@/app/session/places';
import { store } from '@/app/store/store';
import { encodeGeoHash, getSmartNeighbours } from '@/maps/geometry/geohash';
import { locationToPlaceInput, placeRecordToLocation } from '../memory/place-record';
import { type CachedTrip, toCachedTrip } from './cached-trips';

type Point = Pick<LocationObject, 'lat' | 'lng'>;

/** A place from the cache, with its scores and, if it was ridden to, how and from where. */
export type CachedSuggestion = LocationObject &
  ReturnType<typeof scoresOf> &
  TripVehicle & { sourceLocation?: LocationObject };

/** Cells of some 38 by 19 metres. */
const GEOHASH_PRECISION = 8;
const MOST_SUGGESTIONS = 30;

const cellAt = (point?: Point | null) =>
  point?.lat && point.lng ? encodeGeoHash(point.lat, point.lng, GEOHASH_PRECISION) : undefined;

function cache(list: CacheList, trips: readonly CachedTrip[]) {
  const visits = trips.flatMap(({ source, destination, vehicle, completedAt }) => {
    const [srcGeoHash, destGeohash] = [cellAt(source), cellAt(destination)];
    if (!srcGeoHash || !destGeohash) return [];
    const entry = {
      destination: placeRecordToLocation(destination, 'RECENTS'),
      destGeohash,
      recencyDate: completedAt,
    };
    const ofTrip = list === 'recentTrips' && {
      source: placeRecordToLocation(source, 'RECENTS'),
      vehicleVariant: vehicle,
    };
    return [{ srcGeoHash, entry: { ...entry, ...ofTrip } }];
  });
  const payload = { list, visits, now: Date.now() };
  changeRider.cacheVisits(payload);
}

/** Notes that the rider searched for a ride to this place from there. */
export function updateSuggestedDestinations(start?: LocationObject | null, searched?: LocationObject | null) {
  const [source, destination] = [locationToPlaceInput(start), locationToPlaceInput(searched)];
  if (source && destination && cellAt(source) && cellAt(destination)) {
    cache('suggestedDestination', [{ source, destination, completedAt: new Date().toISOString() }]);
  }
}

/** Notes trips that were taken. One that is there already isn't counted again. */
function updateSuggestedTrips(trips: readonly CachedTrip[]) {
  const counted = cellsOf(selectCachedDestinations(store.getState())).flatMap(cell =>
    entriesOf(cell, 'recentTrips'),
  );
  cache(
    'recentTrips',
    trips.filter(trip => !counted.some(({ recencyDate }) => recencyDate === trip.completedAt)),
  );
}

/** Notes the completed ones among these rides, the oldest first. */
export const updateSuggestedTripFromMyRides = (rides: readonly BookingAPIEntity[]) =>
  updateSuggestedTrips(
    rides
      .flatMap(ride => toCachedTrip(ride) ?? [])
      .sort((a, b) => Date.parse(a.completedAt) - Date.parse(b.completedAt)),
  );

const checkTitleAndSubtitle = ({ title, subtitle }: LocationObject) => !!title && !!subtitle;

const rankedFrom =
  (list: CacheList) =>
  (point: Point, stored: unknown, now: number): CachedSuggestion[] => {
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
      .filter(({ destination }) => checkTitleAndSubtitle(destination))
      .slice(0, MOST_SUGGESTIONS)
      .map(entry => ({
        ...entry.destination,
        ...scoresOf(entry, now),
        ...(list === 'recentTrips' && {
          ...entry.vehicleVariant,
          sourceLocation: entry.source,
        }),
      }));
  };

/** The places ridden to from a point, best first. The cells around it count only when its own has none. */
export const getSuggestedTrips = rankedFrom('recentTrips');
/** The same for the places that were searched for. */
export const getSuggestionDestinations = rankedFrom('suggestedDestination');
