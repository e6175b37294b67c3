import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { updateSuggestedTripFromMyRides } from '../../suggestions/cached-suggestions';
import { toCompletedTrips } from '../completed-trip';
import { selectRidesImportedAt } from '../memory-selectors';
import { locationMemoryActions } from '../memory-slice';
import { toLegacyTrips } from './legacy-trips';

const RIDE_HISTORY_LIMIT = 30;

async function fetchPastRides() {
  const wanted = { limit: RIDE_HISTORY_LIMIT, offset: 0, status: 'COMPLETED' as const };
  const { rideBookingListGet } = bookingListApi.endpoints;
  const past = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true })));
  return past.list;
}

/**
 * Takes the rider's past rides into the memory, once: those of the suggestions cache, else the backend's.
 * Fails when those don't come, and the next call tries again.
 */
export async function importRides(): Promise<void> {
  const id = selectToken(store.getState());
  if (!id || selectRidesImportedAt(store.getState())) return;
  const kept = toLegacyTrips(selectCachedDestinations(store.getState()), new Date().toISOString());
  const trips = kept.length > 0 ? kept : toCompletedTrips(await fetchPastRides());
  if (selectToken(store.getState()) !== id) return;
  const payload = { trips, now: new Date().toISOString() };
  dispatch(locationMemoryActions.importRideHistory({ id, payload }));
}

/**
 * Whether trips may go into the suggestions cache. With a location memory they may do so only after
 * `importRides`, which would otherwise take them for all of the rider's past rides.
 */
export const mayCacheTrips = (state: AppState) =>
  !selectAppConfig(state).flowConfig.locationMemoryConfig.enabled || !!selectRidesImportedAt(state);

/** Fills the suggestions cache with the past rides while it is absent. */
export async function cachePastRides(): Promise<void> {
  const state = store.getState();
  const id = selectToken(state);
  if (!id || selectCachedDestinations(state) !== undefined || !mayCacheTrips(state)) return;
  const rides = await fetchPastRides().catch(() => undefined);
  if (rides && selectToken(store.getState()) === id) updateSuggestedTripFromMyRides(rides);
}
