/*
 * Takes a finished booking into the older list of recent places and then into the location memory.
 * A booking that yields no trip changes neither.
 */
import type { BookingAPIEntity } from '@/api/entities/bookings';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { toCompletedTrip } from './memory/completed-trip';
import { setRecentSearches } from './memory/legacy-recents';
import { selectIsMemoryUsed, selectLocationMemory } from './memory/memory-selectors';
import { locationMemoryActions } from './memory/memory-slice';
import { importPastRides } from './memory/past-rides';
import { placeRecordToLocation, upsertPlace } from './memory/place-record';

/** Remembers a completed ride, so that its end is among the recent places. */
export async function recordTrip(booking: BookingAPIEntity): Promise<void> {
  const trip = toCompletedTrip(booking);
  if (!trip) return;
  const now = new Date().toISOString();
  setRecentSearches(placeRecordToLocation(upsertPlace(undefined, trip.destination, now), 'RECENTS'));

  // The past rides come first: their list may hold this one already.
  if (selectIsMemoryUsed(store.getState(), 'recentSearches')) await importPastRides();
  // The state is read again after the wait, because the import may have added this trip. A state
  // taken earlier would miss it and the trip would count twice.
  const state = store.getState();
  const known = Object.values(selectLocationMemory(state).routes).flatMap(Object.values);
  // The completion time serves as the trip's identity here, since a route's lastAt is compared
  // with it as text.
  if (known.some(({ lastAt }) => lastAt === trip.completedAt)) return;
  dispatch(locationMemoryActions.recordTrips({ id: selectToken(state), payload: { trips: [trip], now } }));
}
