import { isSamePlace, type LocationObject } from '@/app/session/places';
import type { TripAgain, TripWishes } from '@/app/session/trip-wishes';
import type { BookingRecord } from '@/booking/store/booking-record';
import { transformLocationApiEntityToLocation } from '@/places/addresses/location-transforms';
import type { SearchRecord } from '../search/record/search-record';

/**
 * A ride's trip as it was last changed, for another search. Missing where that needs more than places, such as a
 * rental's hours, and this phone doesn't know it.
 */
export function tripOf(
  { bookingDetails, bookedSource, bookedStops }: BookingRecord,
  wishes?: TripWishes,
): TripAgain | undefined {
  const isOrdinary = (bookingDetails?.tripCategory?.tag ?? 'OneWay') === 'OneWay';
  const isRental = wishes?.fareProductType === 'RENTAL';
  if (!bookedSource || !(wishes || isOrdinary) || (bookedStops.length === 0 && !isRental)) return undefined;
  const searchedStops = bookedStops.length > 0 ? [...bookedStops] : [null];
  return { searchedSource: bookedSource, searchedStops, ...wishes };
}

/**
 * Whether a search was made with the places of this trip, which may have changed since. Its fares and its
 * drivers fit no other places.
 */
export function doesSearchFit({ searchResults: found }: SearchRecord, trip: TripAgain): boolean {
  if (!found) return true;
  const places = [found.fromLocation, ...found.stops, found.toLocation]
    .map(transformLocationApiEntityToLocation)
    .filter(place => place !== undefined);
  const wanted = [trip.searchedSource, ...trip.searchedStops].filter(place => place !== null);
  const isSame = (place: LocationObject, i: number) =>
    isSamePlace({ ...place, placeId: undefined }, places[i]);
  return places.length === wanted.length && wanted.every(isSame);
}
