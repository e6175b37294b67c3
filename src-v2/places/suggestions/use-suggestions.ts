import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { selectPlaceRecordMap, selectRecentSearchKeys, selectRoutes } from '../memory/memory-selectors';
import { PLACE_GEOHASH_PRECISION } from '../memory/place-record';
import { useRecentSearchesSnapshot } from '../memory/recent-searches';
import { useLocationMemoryEnabled } from '../memory/use-location-memory-enabled';
import {
  buildSuggestions,
  isWhereRiderStands,
  suggestionToTripLocation,
  toSuggestionsShownPayload,
} from './build-suggestions';
import { getSuggestedTrips, getSuggestionDestinations } from './cached-suggestions';
import type { SuggestionContext } from './rank-destinations';

const SUGGESTION_SLOTS = 5;
export const VIEW_MORE_SUGGESTION_SLOTS = 10;

/** The time, renewed when a new hour begins on the rider's clock. */
function useHourlyTime() {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setTimeout(() => setNow(Date.now()), new Date(now).setMinutes(60, 0, 0) - Date.now());
    return () => clearTimeout(timer);
  }, [now]);
  return now;
}

/** Changes only with the hour and the rider's cell, so that a step within the cell ranks nothing anew. */
function useSuggestionContext(): SuggestionContext | undefined {
  const now = useHourlyTime();
  const cellOf = (place: LocationObject | null) =>
    place?.lat === undefined || place.lng === undefined
      ? undefined
      : encodeGeoHash(place.lat, place.lng, PLACE_GEOHASH_PRECISION);
  const here = useAppSelector(selectCurrentLocation, (a, b) => cellOf(a) === cellOf(b));
  const cell = cellOf(here);
  return cell ? { cell, lat: here?.lat ?? 0, lng: here?.lng ?? 0, now } : undefined;
}

/** The suggestions of the location memory; null where the edition has them off. */
function usePastTripSuggestions(
  context: SuggestionContext | undefined,
  slots: number,
  shownElsewhere: readonly LocationObject[],
): LocationObject[] | null {
  const isActive = useLocationMemoryEnabled('suggestions');
  const isLogged = useLocationMemoryEnabled('debugLogs');
  const records = useAppSelector(selectPlaceRecordMap);
  const routes = useAppSelector(selectRoutes);
  const recentKeys = useAppSelector(selectRecentSearchKeys);
  const rows =
    isActive && context ? buildSuggestions(records, routes, recentKeys, context, slots, shownElsewhere) : [];

  const logShown = useEffectEvent(() => {
    if (isLogged && context)
      logEvent('VR_SUGGESTIONS_SHOWN', toSuggestionsShownPayload(rows, context), ['VelkaRombu']);
  });
  const shownKeys = rows.map(({ key }) => key).join();
  useEffect(() => {
    if (shownKeys) logShown();
  }, [shownKeys]);

  return isActive ? rows.map(suggestionToTripLocation) : null;
}

const distinct = (places: readonly LocationObject[]) =>
  places.filter((place, index) => !places.slice(0, index).some(earlier => isSamePlace(earlier, place)));

/** Which list the suggestions come from: of mixed ones, the list of the first. */
export type SuggestionSource = 'locationMemory' | 'trips' | 'suggestions' | 'recents';

interface Suggestions {
  places: LocationObject[];
  source: SuggestionSource;
  areRanked: boolean;
}

const from = (source: SuggestionSource, places: LocationObject[]): Suggestions => ({
  places,
  source,
  areRanked: source !== 'recents',
});

/**
 * Where the rider is likely to go from here at this hour: by the location memory, else by the older cache. Without a
 * position nothing can be ranked, and the recent places stand in. What is shown elsewhere takes no slot.
 */
export function useSuggestions(
  slots = SUGGESTION_SLOTS,
  shownElsewhere: readonly LocationObject[] = [],
): Suggestions {
  const context = useSuggestionContext();
  const remembered = usePastTripSuggestions(context, slots, shownElsewhere);
  const cache = useAppSelector(selectCachedDestinations);
  const isNew = (place: LocationObject) => !shownElsewhere.some(other => isSamePlace(other, place));
  const recents = (useRecentSearchesSnapshot() ?? []).filter(isNew);

  if (!context) return from('recents', recents.slice(0, slots));
  if (remembered) return from('locationMemory', remembered);
  const trips = getSuggestedTrips(context, cache, context.now);
  const destinations = getSuggestionDestinations(context, cache, context.now);
  const places = distinct([...trips, ...destinations, ...recents]).filter(
    place => isNew(place) && !isWhereRiderStands(place, context),
  );
  const source = trips.length > 0 ? 'trips' : destinations.length > 0 ? 'suggestions' : 'recents';
  return from(source, places.slice(0, slots));
}
