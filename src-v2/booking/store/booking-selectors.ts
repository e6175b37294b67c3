import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { firstLiveRide } from '../booking-kind';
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

/**
 * So long a booking may go on naming a driver who was sent away. One whom it still names after that comes all
 * the same.
 */
const SHOWS_WITHIN_MS = 15_000;

/**
 * What the rider has wished since they sent the driver away; nothing if the booking has got the next one, or
 * has kept this one all the same.
 */
export function selectSentAway(state: AppState, bookingId: Id): BookingRecord['sentAway'] {
  const { rideId, sentAway, bookingDetails } = selectBookingWithId(state, bookingId);
  if (!sentAway || sentAway.rideId !== rideId) return undefined;
  const heardAt = state.heard.at[`booking ${bookingId}`] ?? 0;
  const isKept = heardAt - sentAway.at > SHOWS_WITHIN_MS;
  return isKept && bookingDetails && firstLiveRide(bookingDetails)?.id === rideId ? undefined : sentAway;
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
