import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { transformLocationApiEntityToLocation } from '../addresses/location-transforms';
import { locationToPlaceInput } from './place-record';
import { type CompletedTrip, endOfTrip } from './trip-routes';

/** Rentals have no destination, and nobody repeats a journey to another city from habit. */
const leftOut: readonly string[] = ['RENTAL', 'INTER_CITY'];

/** The trip that a booking was; nothing for one that didn't end at a place. */
export function toCompletedTrip(booking: BookingAPIEntity): CompletedTrip | undefined {
  const { bookingDetails, fromLocation, status, rideEndTime, rideStartTime, vehicleServiceTierType } =
    booking;
  const completedAt = rideEndTime ?? rideStartTime;
  const { contents, fareProductType } = bookingDetails;
  if (status !== 'COMPLETED' || !completedAt || leftOut.includes(fareProductType)) return undefined;
  const to = 'toLocation' in contents ? contents.toLocation : undefined;
  const source = locationToPlaceInput(transformLocationApiEntityToLocation(fromLocation));
  const destination = locationToPlaceInput(transformLocationApiEntityToLocation(to));
  return (
    source &&
    destination && { source, destination, vehicleVariant: vehicleServiceTierType, ...endOfTrip(completedAt) }
  );
}

/** The trips among some bookings, the oldest first. */
export const toCompletedTrips = (bookings: readonly BookingAPIEntity[]): CompletedTrip[] =>
  bookings
    .flatMap(booking => toCompletedTrip(booking) ?? [])
    .sort((a, b) => Date.parse(a.completedAt) - Date.parse(b.completedAt));
