import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { riderPoint } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { selectRideWithId } from './ride-selectors';

/** Nobody covers that in the time for which a driver waits. */
const FAR_METRES = 5000;
const SAME_PLACE_METRES = 2000;

/** Where the phone is, if that is far from the pickup. */
export function phoneAwayFrom(state: AppState, { fromLocation }: BookingAPIEntity) {
  const phone = riderPoint(state);
  return phone && fromLocation && distanceMetres(phone, fromLocation) > FAR_METRES ? phone : undefined;
}

/**
 * Whether the rider takes a ride themselves, and not somebody for whom they have booked it. In doubt they do: who has moved
 * since may sit in it.
 */
export function isOwnRide(state: AppState, rideId: string | undefined): boolean {
  const { bookedFrom } = selectRideWithId(state, rideId);
  const phone = riderPoint(state);
  return !bookedFrom || !phone || distanceMetres(phone, bookedFrom) > SAME_PLACE_METRES;
}
