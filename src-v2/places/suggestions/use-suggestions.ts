import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { selectWhereRiderIs } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import { selectPlaceRecordMap, selectRecentSearchKeys, selectRoutes } from '../memory/memory-selectors';
import { PLACE_GEOHASH_PRECISION } from '../memory/place-record';
import { useRecentSearchesSnapshot } from '../memory/recent-searches';
import { useLocationMemoryEnabled } from '../memory/use-location-memory-enabled';
import {
  buildSuggestions,
  isWhereRiderStands,
  type SuggestionRow,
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
  const here = useAppSelector(selectWhereRiderIs, (a, b) => cellOf(a) === cellOf(b));
  const cell = cellOf(here);
  return cell ? { cell, lat: here?.lat ?? 0, lng: here?.lng ?? 0, now } : undefined;
}

/** The suggestions of the location memory; null where the edition has them off. */
function usePastTripSuggestions(
  context: SuggestionContext | undefined,
  slots: number,
  shownElsewhere: readonly LocationObject[],
): SuggestionRow[] | null {
  const isActive = useLocationMemoryEnabled('suggestions');
  const records = useAppSelector(selectPlaceRecordMap);
  const routes = useAppSelector(selectRoutes);
  const recentKeys = useAppSelector(selectRecentSearchKeys);
  if (!isActive) return null;
  return context ? buildSuggestions(records, routes, recentKeys, context, slots, shownElsewhere) : [];
}

const distinct = (places: readonly LocationObject[]) =>
  places.filter((place, index) => !places.slice(0, index).some(earlier => isSamePlace(earlier, place)));

/** Which list the suggestions come from: of mixed ones, the list of the first. */
export type SuggestionSource = 'locationMemory' | 'trips' | 'suggestions' | 'recents';

interface Suggestions {
  places: LocationObject[];
  source: SuggestionSource;
  areRanked: boolean;
  /** What the location memory made them from. */
  ranking?: { rows: SuggestionRow[]; context: SuggestionContext };
}

const from = (source: SuggestionSource, places: LocationObject[]): Suggestions => ({
  places,
  source,
  areRanked: source !== 'recents',
});

function useLatestSuggestions(slots: number, shownElsewhere: readonly LocationObject[]): Suggestions {
  const context = useSuggestionContext();
  const remembered = usePastTripSuggestions(context, slots, shownElsewhere);
  const cache = useAppSelector(selectCachedDestinations);
  const isNew = (place: LocationObject) => !shownElsewhere.some(other => isSamePlace(other, place));
  const recents = (useRecentSearchesSnapshot() ?? []).filter(isNew);

  if (!context) return from('recents', recents.slice(0, slots));
  if (remembered) {
    const ranking = { rows: remembered, context };
    return { ...from('locationMemory', remembered.map(suggestionToTripLocation)), ranking };
  }
  const trips = getSuggestedTrips(context, cache, context.now);
  const destinations = getSuggestionDestinations(context, cache, context.now);
  const places = distinct([...trips, ...destinations, ...recents]).filter(
    place => isNew(place) && !isWhereRiderStands(place, context),
  );
  const source = trips.length > 0 ? 'trips' : destinations.length > 0 ? 'suggestions' : 'recents';
  return from(source, places.slice(0, slots));
}

const nameOf = ({ source, places }: Suggestions) =>
  [source, ...places.map(({ placeId, title, lat }) => `${placeId} ${title} ${lat}`)].join();

/** What riders may be about to press stays what it is for as long as they look at it. */
function useStill(latest: Suggestions): Suggestions {
  const isSeen = useIsVisible();
  const [shown, setShown] = useState(latest);
  if (isSeen) return shown;
  if (nameOf(shown) !== nameOf(latest)) setShown(latest);
  return latest;
}

/** Tells the app monitor of each list that the location memory has made. */
function useShownLog({ ranking }: Suggestions) {
  const isLogged = useLocationMemoryEnabled('debugLogs');
  const logShown = useEffectEvent(() => {
    if (!isLogged || !ranking) return;
    const { rows, context } = ranking;
    logEvent('VR_SUGGESTIONS_SHOWN', toSuggestionsShownPayload(rows, context), ['VelkaRombu']);
  });
  const shownKeys = ranking?.rows.map(({ key }) => key).join();
  useEffect(() => {
    if (shownKeys) logShown();
  }, [shownKeys]);
}

/**
 * Where the rider is likely to go from here at this hour: by the location memory, else by the older cache. Without a
 * position nothing can be ranked, and the recent places stand in. What is shown elsewhere takes no slot.
 */
export function useSuggestions(
  slots = SUGGESTION_SLOTS,
  shownElsewhere: readonly LocationObject[] = [],
): Suggestions {
  const shown = useStill(useLatestSuggestions(slots, shownElsewhere));
  useShownLog(shown);
  return shown;
}
