/*
 * Fetches up to 30 completed rides and hands them to the location memory as one import, stamped
 * with the current time. It does nothing without a token or once the memory has an import time.
 */
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingListApi } from '@/ride/booking/booking-list';
import { toCompletedTrips } from './completed-trip';
import { selectLocationMemory } from './memory-selectors';
import { locationMemoryActions } from './memory-slice';

const RIDE_HISTORY_LIMIT = 30;

/** Takes the rider's past rides into the memory, once. A failure leaves that for the next time. */
export async function importPastRides(): Promise<void> {
  const state = store.getState();
  const id = selectToken(state);
  if (!id || selectLocationMemory(state).ridesImportedAt) return;
  const { data } = await dispatch(
    bookingListApi.endpoints.rideBookingListGet.initiate(
      { limit: RIDE_HISTORY_LIMIT, status: 'COMPLETED' },
      { subscribe: false, forceRefetch: true },
    ),
  );
  // A failed request has no `data`, so the import time stays unset. An empty list does get
  // dispatched.
  if (!data) return;
  const payload = { trips: toCompletedTrips(data.list), now: new Date().toISOString() };
  dispatch(locationMemoryActions.importRideHistory({ id, payload }));
}
