/*
 * Looks up a name for each corner of a walk, keeps it in the store by search, and adds it to the
 * trip if the corner is already part of it. The effect runs again when the corners or the known
 * names change, and passes over those that are named or being asked for. A lookup that fails or
 * finds no name stores nothing, so a later run may ask again.
 */
import { useEffect, useRef } from 'react';
import type { LatLong, LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { getLocationObjectAndServiceability } from '@/places/resolve/resolve-place';
import { searchActions } from '../record/search-slice';
import { selectSuggestedAddresses } from '../record/walk-link-selectors';
import { getSuggestedPointKey } from './walk-options';

/** Adds a corner's name to the trip, if the rider took the walk before the name was known. */
function nameTakenCorner({ lat, lon }: LatLong, title: string) {
  // Read when the answer arrives, since the trip may have changed during the lookup.
  const { searchedSource: source, pickupFollowsRider, searchedStops: stops } = store.getState().session;
  // Exact equality works because `applyWalk` copies a corner's coordinates into the place
  // unchanged.
  const isThere = (place?: LocationObject | null): place is LocationObject =>
    place?.lat === lat && place.lng === lon;
  const drop = stops.at(-1);
  if (isThere(source)) dispatch(sessionActions.setSearchedSource({ ...source, title }, pickupFollowsRider));
  if (isThere(drop))
    dispatch(sessionActions.reorderAllSearchedStops([...stops.slice(0, -1), { ...drop, title }]));
}

/**
 * Looks up the names of a walk's corners. One that can't be found is named after the place that it is near.
 */
export function useSuggestedAddresses(searchId: string | null, pickup?: LatLong, drop?: LatLong) {
  const addresses = useAppSelector(state => selectSuggestedAddresses(state, searchId));
  // Keys of the lookups under way. They keep a new run of the effect from asking twice before a
  // name has reached the store.
  const asked = useRef(new Set<string>());
  useEffect(() => {
    for (const point of [pickup, drop]) {
      // A missing search id turns the lookups off, which is how the caller delays them.
      if (!point || !searchId) continue;
      const key = getSuggestedPointKey(point);
      if (addresses[key] || asked.current.has(key)) continue;
      asked.current.add(key);
      void getLocationObjectAndServiceability({ tag: 'ByLatLong', contents: point }, { input: 'destination' })
        .then(({ location }) => {
          const address = location?.title;
          if (!address) return;
          nameTakenCorner(point, address);

          dispatch(searchActions.setSuggestedAddress({ id: searchId, payload: { key, address } }));
        })
        .catch(() => undefined)
        .finally(() => asked.current.delete(key));
    }
  }, [searchId, pickup, drop, addresses]);
  return addresses;
}
