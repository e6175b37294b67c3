/*
 * Reads a ride's record, or one field of it, from the store by ride id. The field selectors go
 * through selectRideWithId, which gives a blank record for an unknown or missing id. The bare
 * import of the slice runs that module, so that the ride state is there before a selector reads
 * it.
 */
import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { isYetToBegin } from './booking-kind';
import { blankRide, type RideRecord } from './ride-record';
import './ride-slice';
import { selectSentAway } from './store/booking-selectors';

/**
 * One shared object, as a new blank at each call would look like a change to every subscriber.
 */
const unknownRide = blankRide();

export const selectRideWithId = (state: AppState, rideId: Id): RideRecord =>
  state.ride[rideId ?? ''] ?? unknownRide;

/** Whether the driver whom a booking still names was sent away by the rider, and another one is to come. */
export function selectIsDriverSentAway(state: AppState, bookingId: Id): boolean {
  // True only while the ride of the driver sent away is NEW or UPCOMING. Once it is cancelled or
  // under way, or has no details, the answer is false.
  const sentAway = selectSentAway(state, bookingId);
  return !!sentAway && isYetToBegin(selectRideWithId(state, sentAway.rideId).rideDetails);
}

/**
 * The name also fixes the result's type: field('rating') gives a number, field('feedback') a
 * string or undefined.
 */
const field =
  <F extends keyof RideRecord>(name: F) =>
  (state: AppState, rideId: Id): RideRecord[F] =>
    selectRideWithId(state, rideId)[name];

export const selectContributionWithId = field('contribution');
export const selectCurrentChatSessionIdWithId = field('currentChatSessionId');
export const selectDestinationETAWithId = field('destinationETA');
export const selectDistanceMovedWithRideId = field('distanceMoved');
export const selectDriverETAWithId = field('driverETA');
export const selectFeedbackWithId = field('feedback');
export const selectInitialDriverETAWithId = field('initialDriverETA');
export const selectInitialPickupDistanceWithId = field('initialPickupDistance');
export const selectIsDangerWithId = field('isDanger');
export const selectIsFavoriteWithId = field('isFavorite');
export const selectIsRideEndedWithId = field('isRideEnded');
export const selectNumberConsentAnnouncedWithId = field('numberConsentAnnounced');
export const selectPickupDistanceWithid = field('pickupDistance');
export const selectRatingScreenWithId = field('ratingScreen');
export const selectRatingWithId = field('rating');
export const selectRideDetailsWithId = field('rideDetails');
export const selectShowLogoWithId = field('showLogo');
export const selectStopInfoWithId = field('stopInfo');
export const selectSubmitApiDataWithId = field('submitApiData');
