import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { type BookingRecord, blankBooking, blankFlags, type RideDriverFlags } from './booking-record';
import './booking-slice';

const unknownBooking = blankBooking();

export const selectAllBooking = (state: AppState) => state.booking;
export const selectBookingWithId = (state: AppState, bookingId: Id): BookingRecord =>
  state.booking[bookingId ?? ''] ?? unknownBooking;

export const selectBookingIdOfRide = (state: AppState, rideId: Id): string | undefined =>
  Object.entries(selectAllBooking(state)).find(([, booking]) => !!rideId && booking.rideId === rideId)?.[0];

const field =
  <F extends keyof BookingRecord>(name: F) =>
  (state: AppState, bookingId: Id): BookingRecord[F] =>
    selectBookingWithId(state, bookingId)[name];

export const selectBookedSourceWithId = field('bookedSource');
export const selectBookedStopsWithId = field('bookedStops');
export const selectBookingDetailsWithId = field('bookingDetails');
export const selectDriverAssignedShown = field('driverAssignedShown');
export const selectIsSilentReallocationWithId = field('isSilentReallocation');
export const selectIsRoundTripWithId = field('isRoundTrip');
export const selectRideIdWithBookingId = field('rideId');
export const selectTripStartedLottieShown = field('tripStartedLottieShown');

/** What the rider has wished since they sent the driver away; nothing if the booking has got the next one. */
export function selectSentAway(state: AppState, bookingId: Id): BookingRecord['sentAway'] {
  const { rideId, sentAway } = selectBookingWithId(state, bookingId);
  return sentAway?.rideId === rideId ? sentAway : undefined;
}

const unasked = blankFlags();

const flag =
  <F extends keyof RideDriverFlags>(name: F) =>
  (state: AppState, bookingId: Id, rideId: Id): RideDriverFlags[F] =>
    (selectBookingWithId(state, bookingId).rideDriverFlags?.[rideId ?? ''] ?? unasked)[name];

/** @public No screen reads it. */
export const selectAcBannerShown = flag('hasAcBannerBeenShown');
/** @public No screen reads it. */
export const selectAcFirstBannerResponse = flag('acFirstBannerResponse');
/** @public No screen reads it. */
export const selectCustomerCallOptionClicked = flag('hasCustomerCallOptionBeenClicked');
