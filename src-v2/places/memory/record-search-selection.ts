import { selectToken } from '@/app/rider/auth-slice';
import type { LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { setRecentSearches } from './legacy-recents';
import { locationMemoryActions } from './memory-slice';
import { locationToPlaceInput } from './place-record';

/** Remembers a place that the rider chose. Only places that are served come up again. */
export function recordSearchSelection(chosen: LocationObject) {
  const place: LocationObject = { ...chosen, tag: 'RECENTS' };
  setRecentSearches(place);
  const input = place.serviceable ? locationToPlaceInput(place) : undefined;
  if (!input) return;
  const payload = { place: input, now: new Date().toISOString() };
  dispatch(locationMemoryActions.recordRecentSearch({ id: selectToken(store.getState()), payload }));
}
