/*
 * Declares the screens of a ride: the params each one takes, and how it is loaded and placed. Both
 * blocks use the same names, so a screen is added or renamed in both. Components come through
 * dynamic imports, which run when `load` is called.
 */
import { record } from '@/api/codec/record';
import { text } from '@/api/codec/scalars';
import { declareScreens } from '@/app/routes/declare-screens';
import type { EditDestinationParams } from './trip/edit-destination/edit-destination-params';

/**
 * Merges into the `ScreenParams` of the routes module and leaves its other members in place.
 */
declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    taxiRideTracking: { bookingId: string };
    reviewAndFeedback: { bookingId: string };
    editPickup: { bookingId: string };
    editDestination: EditDestinationParams;
    /**
     * Each param may be missing and both ids may be null, so the screen must cope with having
     * neither.
     */
    driverProfile: { rideId?: string | null; driverId?: string | null; vehicleServiceType?: string };
  }
}

/**
 * Only `taxiRideTracking` describes params from outside, with a text `bookingId`. The others set
 * `outsideParams` to false.
 */
export const rideScreens = declareScreens({
  // A ride is followed in the trips tab itself, so that the other tabs stay in reach.
  taxiRideTracking: { sameAs: 'liveTab_homeScreen', outsideParams: record({ bookingId: text }) },
  editPickup: {
    navigator: 'mainNavigation',
    load: async () => (await import('./trip/edit-pickup/EditPickup')).EditPickup,
    outsideParams: false,
    givesWayTo: 'rides',
  },
  editDestination: {
    navigator: 'mainNavigation',
    load: async () => (await import('./trip/edit-destination/EditDestination')).EditDestination,
    outsideParams: false,
    givesWayTo: 'rides',
  },
  driverProfile: {
    navigator: 'mainNavigation',
    load: async () => (await import('./driver/profile/DriverProfileFlow')).DriverProfileFlow,
    outsideParams: false,
    givesWayTo: 'rides',
  },
  reviewAndFeedback: {
    navigator: 'HomeTab',
    load: async () => (await import('./after/ReviewAndFeedBack')).ReviewAndFeedBack,
    options: { gestureEnabled: false },
    outsideParams: false,
    givesWayTo: 'rides',
  },
});
