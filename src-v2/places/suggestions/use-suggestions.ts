import { useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectCachedDestinations } from '@/app/rider/user-selectors';
import { isSamePlace, type LocationObject } from '@/app/session/places';
import { selectWhereRiderIs } from '@/app/session/session-selectors';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { useEachSecond } from '@/app/time/use-each-second';
import { encodeGeoHash } from '@/maps/geometry/geohash';
import {
  selectPlaceRecordMap,
  selectRecentSearchKeys,
  selectRoutes,
  selectTripDestinations,
} from '../memory/memory-selectors';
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
import { type CachedSuggestion, getSuggestedTrips, getSuggestionDestinations } from './cached-suggestions';
import type { SuggestionContext } from './rank-destinations';

const SUGGESTION_SLOTS = 5;
export const VIEW_MORE_SUGGESTION_SLOTS = 10;

/** When the present hour began on the rider's clock. */
const useHour = () => useEachSecond(() => new Date().setMinutes(0, 0, 0));

/** Changes only with the hour and the rider's cell, so that a step within the cell ranks nothing anew. */
function useSuggestionContext(): SuggestionContext | undefined {
  const now = useHour();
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

/** Where the rider may want to go. `start` is where they went there from, if that is known. */
interface Suggestion {
  destination: LocationObject;
  start?: LocationObject;
}

const toDestination = (destination: LocationObject): Suggestion => ({ destination });
const toTrip = ({ sourceLocation, ...destination }: CachedSuggestion): Suggestion => ({
  destination,
  start: sourceLocation,
});

const distinct = (suggestions: readonly Suggestion[]) =>
  suggestions.filter(
    ({ destination }, index) =>
      !suggestions.slice(0, index).some(earlier => isSamePlace(earlier.destination, destination)),
  );

/** Which list the suggestions come from: of mixed ones, the list of the first. */
export type SuggestionSource = 'locationMemory' | 'trips' | 'suggestions' | 'recents';

interface Suggestions {
  suggestions: Suggestion[];
  source: SuggestionSource;
  areRanked: boolean;
  /** Where and when they were ranked; nothing while the rider's position is unknown. */
  context?: SuggestionContext;
  /** What the location memory made them from. */
  rows?: SuggestionRow[];
}

function useLatestSuggestions(slots: number, shownElsewhere: readonly LocationObject[]): Suggestions {
  const context = useSuggestionContext();
  const rows = usePastTripSuggestions(context, slots, shownElsewhere);
  const cache = useAppSelector(selectCachedDestinations);
  const isNew = (place: LocationObject) => !shownElsewhere.some(other => isSamePlace(other, place));
  const recents = (useRecentSearchesSnapshot() ?? []).filter(isNew).map(toDestination);
  const travelled = useAppSelector(selectTripDestinations).filter(isNew).map(toDestination);

  if (!context) {
    const suggestions = distinct([...recents, ...travelled]).slice(0, slots);
    return { suggestions, source: 'recents', areRanked: false };
  }
  if (rows) {
    const suggestions = rows.map(suggestionToTripLocation).map(toDestination);
    return { suggestions, source: 'locationMemory', areRanked: true, context, rows };
  }
  const trips = getSuggestedTrips(context, cache, context.now).map(toTrip);
  const searched = getSuggestionDestinations(context, cache, context.now).map(toDestination);
  const suggestions = distinct([...trips, ...searched, ...recents]).filter(
    ({ destination }) => isNew(destination) && !isWhereRiderStands(destination, context),
  );
  const source = trips.length > 0 ? 'trips' : searched.length > 0 ? 'suggestions' : 'recents';
  return { suggestions: suggestions.slice(0, slots), source, areRanked: source !== 'recents', context };
}

const nameOf = ({ source, suggestions }: Suggestions) =>
  JSON.stringify([
    source,
    ...suggestions.map(({ destination: { placeId, title, lat }, start }) => [
      placeId,
      title,
      lat,
      start?.lat,
      start?.lng,
    ]),
  ]);

/**
 * Whether a list was ranked for another place or another hour. One that nobody has
 * ranked is out of date nowhere.
 */
const isOutdated = ({ context: before }: Suggestions, { context: now }: Suggestions) =>
  !!before && !!now && (before.now !== now.now || !isWhereRiderStands(before, now));

/** What comes later than this surprises no finger that is on its way to the buttons below. */
const FIRST_SECONDS_MS = 20_000;

/** What riders may be about to press stays what it is for as long as they look at it from one place. */
function useStill(latest: Suggestions): Suggestions {
  const isSeen = useIsVisible();
  const [shown, setShown] = useState(latest);
  const [openedAt] = useState(() => performance.now());
  const mayFill = useEachSecond(() => performance.now() - openedAt > FIRST_SECONDS_MS);
  const hasMoved = isOutdated(shown, latest);
  const isEmptyForLong = mayFill && shown.suggestions.length === 0;
  if (isSeen && !hasMoved && !isEmptyForLong) return shown;
  if (hasMoved || nameOf(shown) !== nameOf(latest)) setShown(latest);
  return latest;
}

/** Tells the app monitor of each list that the location memory has made. */
function useShownLog({ rows, context }: Suggestions) {
  const isLogged = useLocationMemoryEnabled('debugLogs');
  const logShown = useEffectEvent(() => {
    if (!isLogged || !rows || !context) return;
    logEvent('VR_SUGGESTIONS_SHOWN', toSuggestionsShownPayload(rows, { ...context, now: Date.now() }), [
      'VelkaRombu',
    ]);
  });
  const shownKeys = rows?.map(({ key }) => key).join();
  useEffect(() => {
    if (shownKeys) logShown();
  }, [shownKeys]);
}

/**
 * Where the rider is likely to go from here at this hour: by the location memory, else by the
 * older cache. Without a position nothing can be ranked, and the recent places stand in. What is
 * shown elsewhere takes no slot.
 */
export function useSuggestions(
  slots = SUGGESTION_SLOTS,
  shownElsewhere: readonly LocationObject[] = [],
): Suggestions {
  const shown = useStill(useLatestSuggestions(slots, shownElsewhere));
  useShownLog(shown);
  return shown;
}
