import { useEffect, useEffectEvent } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectToken } from '@/app/rider/auth-slice';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { getSuggestedTrips, getSuggestionDestinations } from '@/places/suggestions/cached-suggestions';
import { describeSuggestions } from './suggestion-list';

/** Saves for this rider where they have gone from here, and tells the app monitor of each new list once. */
export function useSuggestedLists() {
  const here = useAppSelector(selectCurrentLocation);
  const cache = useAppSelector(selectCachedDestinations);

  const keep = useEffectEvent(() => {
    if (!here) return undefined;
    const id = selectToken(store.getState());
    const [destinations, trips] = [getSuggestionDestinations, getSuggestedTrips].map(read =>
      read(here, cache, Date.now()),
    );
    dispatch(userActions.setSuggestedDestination({ id, payload: destinations ?? [] }));
    dispatch(userActions.setRecentTrip({ id, payload: trips ?? [] }));
    const [type, shown] = trips?.length
      ? (['RECENT_TRIPS', trips] as const)
      : (['SUGGESTED_DESTINATION', destinations ?? []] as const);
    const names = `${type} ${shown.map(({ title }) => title).join()}`;
    if (shown.length === 0 || names === told.last) return undefined;
    told.last = names;
    logEvent('VR_SUGGESTIONS_SHOWN', { type, suggestions: describeSuggestions(shown) }, ['VelkaRombu']);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the lists change with them
  useEffect(() => keep(), [here, cache]);
}

/** The last list that the app monitor was told of. Coming back to home shows the same one again. */
const told = { last: '' };
