import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { bookingListApi } from '@/ride/booking/endpoints/booking-list';
import { toCompletedTrips } from '../completed-trip';
import { selectLocationMemory } from '../memory-selectors';
import { locationMemoryActions } from '../memory-slice';
import type { CompletedTrip } from '../trip-routes';
import { toLegacyTrips } from './legacy-trips';

const RIDE_HISTORY_LIMIT = 30;

/** The trips that the phone has kept; without any, those of the backend. Nothing when that doesn't answer. */
async function pastTrips(): Promise<CompletedTrip[] | undefined> {
  const kept = toLegacyTrips(selectCachedDestinations(store.getState()), new Date().toISOString());
  if (kept.length > 0) return kept;
  const wanted = { limit: RIDE_HISTORY_LIMIT, offset: 0, status: 'COMPLETED' as const };
  const { rideBookingListGet } = bookingListApi.endpoints;
  const past = await answerOf(dispatch(rideBookingListGet.initiate(wanted, { forceRefetch: true }))).catch(
    () => undefined,
  );
  return past && toCompletedTrips(past.list);
}

/** Takes the rider's past rides into the memory, once. A failure leaves that for the next time. */
export async function importRides(): Promise<void> {
  const id = selectToken(store.getState());
  if (!id || selectLocationMemory(store.getState()).ridesImportedAt) return;
  const trips = await pastTrips();
  if (!trips || selectToken(store.getState()) !== id) return;
  const payload = { trips, now: new Date().toISOString() };
  dispatch(locationMemoryActions.importRideHistory({ id, payload }));
}
