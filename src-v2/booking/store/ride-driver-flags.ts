/*
 * Builds the actions that record one flag of a ride at a time. The setters share one action type
 * and differ in the key of their patch, so whatever handles that action serves them all.
 */
import { createAction } from '@reduxjs/toolkit';
import type { Id } from '@/app/store/keyed-slice';
import type { RideDriverFlags } from './booking-record';

interface OfRide {
  bookingId: Id;
  rideId: Id;
}

/** Writes what the rider has been shown and asked about one ride. Without both ids nothing changes. */
export const setRideDriverFlagsPatch = createAction<OfRide & { patch: Partial<RideDriverFlags> }>(
  'booking/setRideDriverFlagsPatch',
);

/**
 * The payload is split off and the two ids stay together: setAcBannerShown({ bookingId: 'b',
 * rideId: 'r', payload: true }) gives the patch { hasAcBannerBeenShown: true }.
 */
const setterOf =
  <Field extends keyof RideDriverFlags>(field: Field) =>
  ({ payload, ...ride }: OfRide & { payload: RideDriverFlags[Field] }) =>
    setRideDriverFlagsPatch({ ...ride, patch: { [field]: payload } });

export const setCustomerCallOptionClicked = setterOf('hasCustomerCallOptionBeenClicked');
export const setExtraFareBannerShown = setterOf('hasExtraFareBannerBeenShown');
export const setExtraFareFirstBannerResponse = setterOf('extraFareFirstBannerResponse');
export const setExtraFareConfirmationResponded = setterOf('hasExtraFareConfirmationBeenResponded');
export const setAcBannerShown = setterOf('hasAcBannerBeenShown');
export const setAcFirstBannerResponse = setterOf('acFirstBannerResponse');
export const setAcConfirmationResponded = setterOf('hasAcConfirmationBeenResponded');
