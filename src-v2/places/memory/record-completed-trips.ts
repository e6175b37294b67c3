/*
 * Turns finished bookings into trips and writes them to the older saved locations, then to the
 * suggestions cache if that is allowed, and last to the routes of the location memory. The import
 * of past rides runs in between, so the state is read anew after it.
 */
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { quietly } from '@/app/async/quietly';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { updateSuggestedTripFromMyRides } from '../suggestions/cached-suggestions';
import { toCompletedTrips } from './completed-trip';
import { setSavedLocations } from './legacy-lists';
import { selectIsLocationMemoryEnabled, selectLocationMemory } from './memory-selectors';
import { locationMemoryActions } from './memory-slice';
import { type PlaceInput, placeRecordToLocation } from './place-record';
import { importRides, mayCacheTrips } from './upkeep/import-rides';

const asLocation = (place: PlaceInput) => placeRecordToLocation(place, 'RECENTS');

/** Remembers completed rides, so that their ends are among the recent places. */
export function recordCompletedTrips(bookings: readonly BookingAPIEntity[]): Promise<void> {
  return quietly('locationMemory: could not record a completed ride', async () => {
    const id = selectToken(store.getState());
    const trips = toCompletedTrips(bookings);
    for (const { source, destination } of trips) {
      setSavedLocations({ source: asLocation(source), destination: asLocation(destination) });
    }

    // Past rides are imported first. They may include these trips, which would otherwise be counted twice.
    if (selectIsLocationMemoryEnabled(store.getState(), 'recentSearches'))
      await importRides().catch(() => undefined);
    const state = store.getState();
    // The import may take a while. If the token changed meanwhile, the trips belong to another
    // rider and must not reach this one's cache or memory.
    if (!id || selectToken(state) !== id) return;
    if (mayCacheTrips(state)) updateSuggestedTripFromMyRides(bookings);
    // A trip is left out when some route's `lastAt` is the very same text as its `completedAt`, as
    // when the import has just brought it as the newest of its route.
    const counted = Object.values(selectLocationMemory(state).routes).flatMap(Object.values);
    const uncounted = trips.filter(trip => !counted.some(({ lastAt }) => lastAt === trip.completedAt));
    if (uncounted.length === 0) return;
    const payload = { trips: uncounted, now: new Date().toISOString() };
    dispatch(locationMemoryActions.recordTrips({ id, payload }));
  });
}
