import { isSamePlace, type LocationObject } from '@/app/session/places';
import type { TripAgain, TripWishes } from '@/app/session/trip-wishes';
import { returnTimeOf } from '@/booking/booking-kind';
import { kindOf, wishesOf } from '@/booking/rides';
import type { BookingRecord } from '@/booking/store/booking-record';
import { transformLocationApiEntityToLocation } from '@/places/addresses/location-transforms';
import type { SearchRecord } from './record/search-record';

/**
 * A ride's trip as it was last changed, for another search for the same kind of ride. `searchedWith` is what
 * the search on this phone knows of it. Missing for a parcel, which the app can't search for.
 */
export function tripOf(
  { bookingDetails, bookedSource, bookedStops, isRoundTrip }: BookingRecord,
  searchedWith?: TripWishes,
): TripAgain | undefined {
  if (!bookedSource || !bookingDetails || kindOf(bookingDetails) === 'delivery') return undefined;
  const booked = wishesOf(bookingDetails);
  // A search that was begun on another phone is taken up here without its wishes.
  const isSearchTold = searchedWith?.fareProductType === booked.fareProductType;
  const wishes = isSearchTold ? searchedWith : { ...searchedWith, ...booked };
  if (bookedStops.length === 0 && booked.fareProductType !== 'RENTAL') return undefined;
  const searchedStops = bookedStops.length > 0 ? [...bookedStops] : [null];
  const { pickupFollowsRider = false } = searchedWith ?? {};
  // Without it, only the way there would be looked up.
  const dropTime = returnTimeOf(bookingDetails, isRoundTrip) ?? null;
  return { ...wishes, searchedSource: bookedSource, pickupFollowsRider, searchedStops, dropTime };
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
