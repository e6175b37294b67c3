import { useEffect, useEffectEvent } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { changeRider } from '@/app/rider/change-rider';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { getSuggestedTrips, getSuggestionDestinations } from '@/places/suggestions/cached-suggestions';
import { describeSuggestions } from './suggestion-list';

/** Saves for this rider where they have gone from here, and tells the app monitor of each new list once. */
export function useSuggestedLists() {
  const here = useAppSelector(selectCurrentLocation);
  const cache = useAppSelector(selectCachedDestinations);

  const keep = useEffectEvent(() => {
    if (!here) return undefined;
    const [destinations, trips] = [getSuggestionDestinations, getSuggestedTrips].map(read =>
      read(here, cache, Date.now()),
    );
    changeRider.setSuggestedDestination(destinations ?? []);
    changeRider.setRecentTrip(trips ?? []);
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
