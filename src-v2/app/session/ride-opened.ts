import { createAction } from '@reduxjs/toolkit';
import type { TripWishes } from './trip-wishes';

interface OpenedRide {
  /** The token of the rider whose ride it is. */
  userToken: string | null;
  /** Set when the ride came from a search on this phone. That search ends, and the ride keeps its wishes. */
  searchedWith?: TripWishes;
  /** No driver comes for it: the rider boards with a code. */
  isWithCode?: boolean;
}

/** A ride is shown to the rider. The rider's record, the session and the search for a driver react to it. */
export const rideOpened = createAction('rideOpened', (bookingId: string, of: OpenedRide) => ({
  payload: { bookingId, ...of },
}));
