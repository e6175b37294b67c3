/*
 * Derives the status and the ride details of a taxi leg from the mock ride bookings. Both
 * functions find the booking through `bookingOfLeg`, which gives none for a leg of another mode
 * and passes over the booking that the leg has forgotten, and then read its statuses.
 */
import type { TaxiLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { JourneyBookingStatus } from '@/api/entities/transit/journeys';
import { mockBookings, statusesOf } from '../../ride/mock-bookings';
import { driverOf } from '../../ride/mock-drivers';
import type { StreetLeg } from '../journeys/legs';
import { legOfSearch } from '../journeys/stored-journeys';

/** A taxi leg is an ordinary ride whose search begins with the leg's id. */
export const bookingOfLeg = ({ mode, forgottenBookingId }: StreetLeg, legId: string) =>
  [mockBookings.current(), ...mockBookings.others()]
    .slice(0, mode === 'Taxi' ? undefined : 0)
    .find(
      ({ state }) =>
        legOfSearch(state.searchId) === legId && !!state.bookingId && state.bookingId !== forgottenBookingId,
    );

/** Nothing while no driver has been asked. */
export function taxiLegStatus(leg: StreetLeg, legId: string): JourneyBookingStatus | undefined {
  const booking = bookingOfLeg(leg, legId);
  // Comes before the check for a booking, so a skipped leg is cancelled whether it has one or not.
  if (leg.isSkipped) return { tag: 'TaxiEstimate', contents: 'CANCELLED' };
  if (!booking) return undefined;
  const { ride } = statusesOf(booking);
  if (booking.state.currentPhase === 'BOOKING_REQUESTED')
    return { tag: 'TaxiEstimate', contents: 'DRIVER_QUOTE_REQUESTED' };
  // Past the request, a booking that lacks a ride status or a ride id reads as an expired search.
  return ride && booking.state.rideId
    ? ({ tag: 'TaxiRide', contents: ride } as JourneyBookingStatus)
    : { tag: 'TaxiEstimate', contents: 'RIDE_SEARCH_EXPIRED' };
}

export function taxiLegRide(leg: StreetLeg, legId: string): Partial<TaxiLegExtraInfo> {
  const booking = bookingOfLeg(leg, legId);
  const { ride, driverArrival } = booking ? statusesOf(booking) : {};
  // A cancelled ride gives no details, just as if there were no booking.
  if (!booking || !ride || ride === 'CANCELLED') return {};
  const { offer, tierTypes, pickup } = booking.trip;
  // The offer's id comes first in choosing the driver, and the ride's id is used when there is no
  // offer.
  const driver = driverOf(offer?.id ?? booking.state.rideId ?? '', tierTypes[0], pickup);
  return {
    bookingId: booking.state.bookingId ?? undefined,
    rideId: booking.state.rideId ?? undefined,
    driverName: driver.name,
    driverMobileNumber: driver.phone,
    otp: driver.startCode,
    vehicleNumber: driver.vehicleNumber,

    ...(ride === 'NEW' && driverArrival === 'DRIVER_REACHED' && { trackingStatus: 'Arrived' }),
  };
}
