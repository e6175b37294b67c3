/*
 * Writes a rental's places into the session, and brings a rider who gives up the search for a
 * driver back to the rental screen with the same package, places and pickup time.
 */
import { navigate } from '@/app/routes/navigate';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isFrontTaken } from '../../lead-rider';
import { LocationType } from './location-type';

export function setPlace(kind: LocationType, place: LocationObject | null, followsRider = false) {
  if (kind === LocationType.Source) {
    dispatch(sessionActions.setSearchedSource(place, followsRider));
    return;
  }
  // A destination and a stop are both stored as the first stop, its text and its location
  // together; null gives an empty text. Here `followsRider` has no effect.
  const text = place ? `${place.title} ${place.subtitle}` : '';
  dispatch(sessionActions.updateStopLocationTextInput({ index: 0, text }));
  dispatch(sessionActions.updateSearchedStop({ index: 0, location: place }));
}

/** Gives up the search for a rental's driver. The rental screen opens with all that the rider had chosen. */
export function returnToRental() {
  // Read before `leaveSearch`, so that the choices put back below don't depend on what leaving
  // does to the session.
  const { session } = store.getState();
  leaveSearch('rental_cancelled');
  const { rentalDuration: duration, rentalDistance: distance, pickupTime } = session;
  dispatch(sessionActions.setRentalPackage({ duration, distance }));
  setPlace(LocationType.Source, session.searchedSource, session.pickupFollowsRider);
  setPlace(LocationType.Destination, session.searchedStops[0] ?? null);
  if (!isFrontTaken()) navigate('rentalsScreen', { pickupTime: pickupTime ?? undefined });
}
