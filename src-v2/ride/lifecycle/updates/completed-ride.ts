/*
 * Tells whether a ride began at night and gathers what logs and events report once it is
 * completed. The ride's own price and distance come first, and the booking's estimates fill in
 * where they are missing.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { hourInCity } from '@/app/time/city-clock';

const NIGHT = { from: 22, to: 6 };

/** Whether a ride started at night, by the city's clock. */
export function isNightRide({ rideStartTime }: BookingAPIEntity): boolean {
  const hour = hourInCity(Date.parse(rideStartTime ?? ''));
  // The span crosses midnight, so one half is enough: 23 and 5 are night, 6 isn't.
  return hour >= NIGHT.from || hour < NIGHT.to;
}

/** What events tell of a completed ride. */
export const rideCompletedDetails = (booking: BookingAPIEntity, ride: RideAPIEntity | undefined) => ({
  bookingId: booking.id,
  rideId: ride?.id,
  serviceTier: booking.serviceTierName,
  vehicleVariant: ride?.vehicleVariant,
  fare: ride?.computedPriceWithCurrency?.amount ?? booking.estimatedFareWithCurrency.amount,
  currency: booking.estimatedFareWithCurrency.currency,
  distance: ride?.chargeableRideDistance ?? booking.estimatedDistance,
  rideStartTime: booking.rideStartTime,
  rideEndTime: booking.rideEndTime,
});
