import { createAction } from '@reduxjs/toolkit';
import type { TripWishes } from './trip-wishes';

interface OpenedRide {
  /** The token of the rider whose ride it is. */
  userToken: string | null;
  /** Set when this phone has looked for the ride's driver: that search is over, and the ride keeps it with these. */
  searchedWith?: TripWishes;
}

/** A ride is put before the rider. The rider's record, the session and the search for a driver follow it. */
export const rideOpened = createAction('rideOpened', (bookingId: string, of: OpenedRide) => ({
  payload: { bookingId, ...of },
}));
