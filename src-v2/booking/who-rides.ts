import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { heardAt, isNews } from '@/app/http/heard';
import { type LatLong, latLongOf } from '@/app/session/places';
import { riderPoint } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { isDriverAtPickupByArrival } from './booking-kind';
import { knownCarPosition } from './car-position';
import type { RideRecord } from './ride-record';
import { selectRideWithId } from './ride-selectors';
import { selectBookingWithId } from './store/booking-selectors';

/** Nobody walks so far to their pickup, and no phone is so wrong about where it is. */
const APART_METRES = 1000;

/** On a motorway, an older position of the car lies far behind the phone in it. */
const FASTEST_METRES_PER_MS = 0.035;

const isApart = (a: LatLong | undefined, b: LatLong | undefined, metres = APART_METRES) =>
  !!a && !!b && distanceMetres(a, b) > metres;

/**
 * Who sits in a ride that is on: who moves along with the car, for good, and not who is far from it. Nobody
 * can tell as long as the car is still near the pickup.
 */
export function passengerOf(
  phone: LatLong,
  car: LatLong,
  pickup: LatLong | undefined,
  carAgeMs = 0,
): RideRecord['passenger'] {
  if (isApart(phone, car, APART_METRES + carAgeMs * FASTEST_METRES_PER_MS)) return 'other';
  return isApart(phone, pickup) ? 'rider' : undefined;
}

const hasBegun = (status: string | undefined) => status === 'INPROGRESS' || status === 'COMPLETED';

/**
 * Whether the rider takes a ride themselves, and not somebody for whom they have booked it. Until it begins,
 * only who is near its pickup can be waiting there. In doubt they do.
 */
export function isOwnRide(state: AppState, bookingId: string | undefined): boolean {
  const { bookingDetails, rideId, left } = selectBookingWithId(state, bookingId);
  const { passenger, rideDetails } = selectRideWithId(state, rideId ?? left?.rideId);
  const isKnownByNow = hasBegun(bookingDetails?.status) || hasBegun(rideDetails?.status) || !!passenger;
  if (isKnownByNow) return passenger !== 'other';
  return !isApart(riderPoint(state), bookingDetails?.fromLocation);
}

/** In so short a time hardly any car gets so far from its pickup. */
const NEAR_PICKUP_MS = 60_000;

/**
 * Whether a ride that had yet to begin may be on by now with the rider in it: the phone was put away, or had
 * no connection. Who is farther from the pickup than any car has come since isn't in it.
 */
function mayHaveGoneAlong(state: AppState, bookingId: string | undefined): boolean {
  const subject = `booking ${bookingId}` as const;
  const { bookingDetails } = selectBookingWithId(state, bookingId);
  const farthest = Math.abs(serverNow() - (heardAt(subject) ?? 0)) * FASTEST_METRES_PER_MS;
  return (
    !isNews(subject, NEAR_PICKUP_MS) && !isApart(riderPoint(state), bookingDetails?.fromLocation, farthest)
  );
}

/**
 * Whether the driver who had come has left with the rider, and hasn't started the ride:
 * the car is nearer to the phone.
 */
function hasLeftWithRider(
  state: AppState,
  pickup: LatLong | undefined,
  { id, driverArrivalTime }: RideAPIEntity,
): boolean {
  const phone = riderPoint(state);
  const car = knownCarPosition(id, driverArrivalTime);
  return !!phone && !!car && !!pickup && distanceMetres(phone, car) < distanceMetres(pickup, car);
}

/** Who takes a ride: whoever holds the phone, or somebody for whom they have booked it. */
export type Passenger = 'rider' | 'other' | 'unknown';

/**
 * Who can need help on a ride, now or `at` an earlier time: whoever meets its driver or has gone along. Until
 * that driver has come, only whoever holds the phone can.
 */
export function whoNeedsHelpOn(state: AppState, bookingId: string | undefined, at?: number): Passenger {
  const { bookingDetails, rideId, left } = selectBookingWithId(state, bookingId);
  const { rideDetails: ride } = selectRideWithId(state, rideId ?? left?.rideId);
  const hasCome = !!ride && (isDriverAtPickupByArrival(ride) || hasBegun(ride.status));
  const cameLater = !!at && at < Date.parse(ride?.driverArrivalTime ?? ride?.rideStartTime ?? '');
  if (!hasCome || cameLater || isOwnRide(state, bookingId)) return 'rider';
  if (hasBegun(ride.status)) return 'other';
  if (hasLeftWithRider(state, bookingDetails?.fromLocation, ride)) return 'rider';
  return mayHaveGoneAlong(state, bookingId) ? 'unknown' : 'other';
}

/** Where a ride ends, as it was last changed. */
export function endOfRide(state: AppState, bookingId: string | undefined): LatLong | undefined {
  const { bookedSource, bookedStops, rideId, left } = selectBookingWithId(state, bookingId);
  const { rideDetails } = selectRideWithId(state, rideId ?? left?.rideId);
  return latLongOf(rideDetails?.returnStartedAt ? bookedSource : bookedStops.at(-1));
}

/**
 * Whether the phone is far from where a ride has ended, and nobody has seen who sat in it, as behind a locked
 * phone. Then it has hardly come along.
 */
export function seemsToHaveStayed(state: AppState, bookingId: string, phone: LatLong): boolean {
  const { bookingDetails, rideId, left } = selectBookingWithId(state, bookingId);
  const { passenger } = selectRideWithId(state, rideId ?? left?.rideId);
  return !passenger && bookingDetails?.status === 'COMPLETED' && isApart(phone, endOfRide(state, bookingId));
}

/**
 * Whether the car has left while the phone is still at the pickup, and nobody has said yet who sits in it.
 * Whoever has sent the passenger the start code has.
 */
export function selectIsLeftBehind(state: AppState, bookingId: string): boolean {
  const { bookingDetails, rideId, isPassengerTold } = selectBookingWithId(state, bookingId);
  const { passenger, hasSaidWhoRides, rideDetails } = selectRideWithId(state, rideId);
  const isAnswered = hasSaidWhoRides || isPassengerTold;
  const phone = riderPoint(state);
  // Right after a start, the phone may have to find out where it is.
  const isAtPickup = !!phone && !isApart(phone, bookingDetails?.fromLocation);
  return rideDetails?.status === 'INPROGRESS' && passenger === 'other' && !isAnswered && isAtPickup;
}
