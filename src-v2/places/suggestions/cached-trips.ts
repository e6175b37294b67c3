/*
 * Reduces a completed booking to the small record kept in the suggestions cache. `toCachedTrip`
 * first lets `toCompletedTrip` decide whether the booking counts at all, then prefers the places
 * the rider searched for over the ride's own ends. Both pairs of ends fit `PlaceInput`, so one can
 * stand in for the other.
 */
import type { ParentSearchRequestLocationInfo } from '@/api/entities/places/places';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { TripVehicle } from '@/app/rider/suggestions-cache';
import { transformLocationApiEntityToLocation } from '../addresses/location-transforms';
import { toCompletedTrip } from '../memory/completed-trip';
import { locationToPlaceInput, type PlaceInput } from '../memory/place-record';

export interface CachedTrip {
  source: PlaceInput;
  destination: PlaceInput;
  completedAt: string;
  vehicle?: TripVehicle;
}

type Address = ParentSearchRequestLocationInfo['sourceAddress'];

/**
 * The coordinates come after the spread so that they win over any `lat` or `lon` in the address
 * itself.
 */
const placeAt = (address: Address, lat: number, lon: number) =>
  locationToPlaceInput(transformLocationApiEntityToLocation({ ...address, id: '', lat, lon }));

/** The places that the rider searched for, before a walk moved the ride's ends. */
const getParentSearchRequestLocations = (info?: ParentSearchRequestLocationInfo) =>
  info && {
    source: placeAt(info.sourceAddress, info.sourceLat, info.sourceLon),
    destination: placeAt(info.destAddress, info.destLat, info.destLon),
  };

/** A completed ride as the cache keeps it: from and to where the rider meant to go. */
export function toCachedTrip(booking: BookingAPIEntity): CachedTrip | undefined {
  const trip = toCompletedTrip(booking);
  if (!trip) return undefined;
  // Undefined for a booking without a parent search; both ends below then fall back to those of
  // the ride.
  const searched = getParentSearchRequestLocations(booking.parentSearchRequestLocationInfo);
  const { vehicleServiceTierType: tier, vehicleIconUrl: vehicleImage } = booking;
  return {
    source: searched?.source ?? trip.source,
    destination: searched?.destination ?? trip.destination,
    completedAt: trip.completedAt,
    vehicle: { vehicleVariant: tier, vehicleVariantName: tier, vehicleImage },
  };
}
