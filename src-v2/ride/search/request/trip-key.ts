import type { LocationObject } from '@/app/session/places';
import type { Trip } from './ride-search-payload';

const pointOf = (place: LocationObject | null) => [place?.lat, place?.lng];

/** Tells one trip from another: fares found for this key answer every search with the same one. */
export const tripKeyOf = (trip: Trip): string =>
  JSON.stringify([
    pointOf(trip.source),
    trip.stops.map(pointOf),
    trip.pickupTime ?? null,
    trip.dropTime ?? null,
    trip.isFareProductOneway ? null : [trip.rentalDuration, trip.rentalDistance],
    trip.isAmbulance ?? false,
  ]);

/** Whether fares that were found for `key` are for this trip, though perhaps for another pickup time. */
export const isSameWay = (key: string | undefined, trip: Trip): boolean =>
  !!key && key === tripKeyOf({ ...trip, pickupTime: JSON.parse(key)[2] });
