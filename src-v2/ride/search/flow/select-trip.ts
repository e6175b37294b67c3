/*
 * Gathers the rider's session choices into one trip, memoised so that the same object comes back
 * until one of its inputs changes. Empty stops are dropped here, so the check for missing places
 * can rely on the number of stops alone.
 */
import { createSelector } from '@reduxjs/toolkit';
import {
  selectDropTime,
  selectFareProductType,
  selectIsTransitEnabled,
  selectPickupTime,
  selectRentalDistance,
  selectRentalDuration,
  selectSearchedSource,
  selectSearchedStops,
} from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import type { Trip } from '../request/ride-search-payload';
import { tripKeyOf } from '../request/trip-key';

/**
 * Fills in for a duration that is missing or 0, whatever the product; 7200 stays 7200.
 */
const USUAL_RENTAL_SECONDS = 3600;

/** The trip that the rider has put together. */
export const selectTrip = createSelector(
  [
    selectSearchedSource,
    selectSearchedStops,
    selectFareProductType,
    selectPickupTime,
    selectDropTime,
    selectRentalDuration,
    selectRentalDistance,
    selectIsTransitEnabled,
  ],
  (source, stops, product, pickupTime, dropTime, duration, rentalDistance, doMultimodalSearch): Trip => ({
    source,
    stops: stops.filter(stop => stop !== null),
    pickupTime,
    dropTime,
    isInterCity: product === 'INTERCITY',
    isFareProductOneway: product !== 'RENTAL',
    isAmbulance: product === 'AMBULANCE',
    rentalDuration: duration || USUAL_RENTAL_SECONDS,
    rentalDistance,
    doMultimodalSearch,
  }),
);

/**
 * Only the trip is memoised: `tripKeyOf` runs on each call.
 */
export const selectTripKey = (state: AppState) => tripKeyOf(selectTrip(state));

/** A rental needs a pickup only. */
export const hasAllPlaces = ({ source, stops, isFareProductOneway }: Trip) =>
  source !== null && (stops.length > 0 || !isFareProductOneway);
