import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { bookingListApi } from '@/ride/booking/endpoints/booking-list';
import { updateSuggestedTrips } from '../../suggestions/cached-suggestions';
import { toCompletedTrips } from '../completed-trip';
import { selectLocationMemory } from '../memory-selectors';
import { locationMemoryActions } from '../memory-slice';
import type { CompletedTrip } from '../trip-routes';
import { toLegacyTrips } from './legacy-trips';

const RIDE_HISTORY_LIMIT = 30;

/** Nothing when the backend doesn't answer. */
async function fetchPastTrips(): Promise<CompletedTrip[] | undefined> {
  const wanted = { limit: RIDE_HISTORY_LIMIT, offset: 0, status: 'COMPLETED' as const };
  const { rideBookingListGet } = bookingListApi.endpoints;
  const past = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true }))).catch(
    () => undefined,
  );
  return past && toCompletedTrips(past.list);
}

/** Takes the rider's past rides into the memory, once: those of the cache, else the backend's. A failure leaves that for the next time. */
export async function importRides(): Promise<void> {
  const id = selectToken(store.getState());
  if (!id || selectLocationMemory(store.getState()).ridesImportedAt) return;
  const kept = toLegacyTrips(selectCachedDestinations(store.getState()), new Date().toISOString());
  const trips = kept.length > 0 ? kept : await fetchPastTrips();
  if (!trips || selectToken(store.getState()) !== id) return;
  const payload = { trips, now: new Date().toISOString() };
  dispatch(locationMemoryActions.importRideHistory({ id, payload }));
}

/** Trips go into the cache only after the import, which would else take them for the rider's whole history. */
export const mayCacheTrips = (state: AppState) =>
  !selectAppConfig(state).flowConfig.locationMemoryConfig.enabled ||
  !!selectLocationMemory(state).ridesImportedAt;

/** Fills the suggestions cache with the past rides while it is absent. */
export async function cachePastRides(): Promise<void> {
  const state = store.getState();
  const id = selectToken(state);
  if (!id || selectCachedDestinations(state) !== undefined || !mayCacheTrips(state)) return;
  const trips = await fetchPastTrips();
  if (trips && selectToken(store.getState()) === id) updateSuggestedTrips(trips);
}
