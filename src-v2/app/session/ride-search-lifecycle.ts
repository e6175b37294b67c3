import { createAction } from '@reduxjs/toolkit';
import type { Pickup } from './pickup';
import type { LocationObject } from './places';

interface Rider {
  /** The token of the rider whose search it is. */
  userToken: string | null;
}

interface Walk extends Rider, Pickup {
  searchedStops?: (LocationObject | null)[] | null;
}

/** The steps of a ride search. Several slices follow them, so they belong to none. */
export const rideSearchLifecycle = {
  requested: createAction<Rider & { requestId: string }>('rideSearchLifecycle/requested'),
  created: createAction<
    Rider & { searchResponse: { searchId: string }; seedPreferences?: { isPetRide: boolean } }
  >('rideSearchLifecycle/created'),
  aborted: createAction<Rider & { requestId: string }>('rideSearchLifecycle/aborted'),
  resultsApplied: createAction<Rider & { fareProductType?: string | null; [result: string]: unknown }>(
    'rideSearchLifecycle/resultsApplied',
  ),
  walkApplied: createAction<Walk & { targetSearchId: string }>('rideSearchLifecycle/walkApplied'),
  walkReverted: createAction<Walk & { revertTo: string | null }>('rideSearchLifecycle/walkReverted'),
};
