/*
 * Reads a ride's record, or one field of it, from the store by id. Importing the slice for its
 * side effect registers the ride state that these selectors need.
 */
import type { Id } from '@/app/store/keyed-slice';
import type { AppState } from '@/app/store/store';
import { blankRide, type RideRecord } from './ride-record';
import './ride-slice';

/**
 * One shared object, so repeated reads of an unknown ride return the same reference and cause no
 * new render.
 */
const unknownRide = blankRide();

export const selectRideWithId = (state: AppState, rideId: Id): RideRecord =>
  state.ride[rideId ?? ''] ?? unknownRide;

/**
 * Builds a selector whose return type follows the field's name.
 */
const field =
  <F extends keyof RideRecord>(name: F) =>
  (state: AppState, rideId: Id): RideRecord[F] =>
    selectRideWithId(state, rideId)[name];

export const selectDestinationETAWithId = field('destinationETA');
export const selectDistanceMovedWithRideId = field('distanceMoved');
export const selectDriverETAWithId = field('driverETA');
export const selectInitialDriverETAWithId = field('initialDriverETA');
export const selectInitialPickupDistanceWithId = field('initialPickupDistance');
export const selectIsRideEndedWithId = field('isRideEnded');
export const selectPickupDistanceWithid = field('pickupDistance');
export const selectRideDetailsWithId = field('rideDetails');
export const selectStopInfoWithId = field('stopInfo');
