/*
 * Builds one result list from two sources: transit matches found on the device, and places
 * predicted by the backend. The transit matches come first, because they help decide whether the
 * text is a bus number, for which no places are asked. Both are then merged, unless a link or
 * point was pasted, which leads to places only. Beside the list, the hook reports what is still
 * awaited or has failed, and supplies the recent searches for an empty field.
 */
import { useDebounce } from '@/app/async/use-debounce';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { isLinkOrPoint } from '@/places/maps-links/read-location-input';
import { LocationSearchOptions } from '@/places/predictions/use-location-predictions';
import { useTypedPredictions } from '@/places/predictions/use-typed-predictions';
import type { SearchFilters } from '../network/search/search-filters';
import { isBusRouteLikeQuery } from '../network/search/text-match';
import { usePublicTransportData } from '../network/use-public-transport-data';
import {
  allowPlaceAutocomplete,
  executeTransitSearch,
  filterSearchResults,
  mergeSearchResults,
  toPlaceResults,
  wantsPlaces,
  wantsTransit,
} from './search-results';
import { useRecentSearches } from './use-recent-searches';
import { useRoutesServedToday } from './use-routes-served-today';

const SORTING_ORDER = ['metro', 'train', 'bus', 'google'] as const;
/** How long the place search takes to react to a new text. Until then, its status is about the old one. */
const TAKEN_UP_MS = 500;
const { LOCATIONS_FOUND, LOCATIONS_NOT_FOUND, FAILED } = LocationSearchOptions;

interface Searching {
  searchText: string;
  filters: SearchFilters;
  recentsOrder: 'frequency' | 'recency';
  isPickup?: boolean;
}

/** What keeps the list from being complete. */
export interface SearchStatus {
  isSearching: boolean;
  /**
   * If both have failed, only the stops are named.
   */
  failed?: 'stops' | 'places';
  isLinkUnreadable: boolean;
  retry(): void;
}

/** Stations and routes from the device with each letter, and places from the backend a moment later. */
export function useUniversalSearch({ searchText, filters, recentsOrder, isPickup = false }: Searching) {
  const snapshot = usePublicTransportData();
  const { data } = snapshot;
  const { activeRouteIds } = useRoutesServedToday(true, 'BUS');
  const recents = useRecentSearches(activeRouteIds);
  const currentLocationCoords = useAppSelector(selectCurrentLocationCoords)?.coords ?? undefined;

  // A pasted link or point skips the transit search altogether.
  const isPlacePasted = isLinkOrPoint(searchText);
  const transitResults = isPlacePasted
    ? []
    : executeTransitSearch({ data, searchText, filters, activeRouteIds });
  // "335E" is a bus, but "100 Feet Road" a place.
  const isBusNumber = isBusRouteLikeQuery(searchText) && transitResults[0]?.searchType === 'route';
  const asksForPlaces = wantsPlaces(filters) && allowPlaceAutocomplete(searchText) && !isBusNumber;
  // A hook can't be called conditionally, so an empty text stands for not asking.
  const predictions = useTypedPredictions(asksForPlaces ? searchText : '', isPickup);
  // When "mal" becomes "mall", the debounced text is still "mal" for 500 ms. The two differ, so a
  // status left from "mal" isn't taken for an answer about "mall".
  const isTakenUp = useDebounce(TAKEN_UP_MS, searchText) === searchText;
  const arePlacesAnswered =
    isTakenUp && [LOCATIONS_FOUND, LOCATIONS_NOT_FOUND, FAILED].some(end => end === predictions.status);
  const havePlacesFailed = asksForPlaces && predictions.status === FAILED;
  // An empty field needs no stops, so missing data counts only once something is typed.
  const areStopsMissing = wantsTransit(filters) && !data && searchText.trim() !== '';
  // An error while data is present isn't a failure here, as the search can go on with that data.
  const haveStopsFailed = areStopsMissing && !!snapshot.error;
  // The error is passed on only while it keeps stops from a rider who has typed something.
  useRetryUnanswered(haveStopsFailed ? snapshot.error : undefined, snapshot.retry);

  // Typed text is merged with these even before its own answer has come; pasted text waits for the
  // answer.
  const placeResults = asksForPlaces ? predictions.places : [];
  // No name resembles a link or a point, so what either leads to isn't compared with it.
  const pastedPlaces = arePlacesAnswered ? toPlaceResults(placeResults) : [];
  const combinedSearchResults = isPlacePasted
    ? pastedPlaces
    : mergeSearchResults({
        transitResults,
        placeResults,
        activeFilters: filters,
        suggestionSortingOrder: SORTING_ORDER,
        searchText,
      });

  const recent = recentsOrder === 'frequency' ? recents.recentSearches : recents.recentSearchesByRecency;

  const status: SearchStatus = {
    isSearching: (areStopsMissing && !haveStopsFailed) || (asksForPlaces && !arePlacesAnswered),
    failed: haveStopsFailed ? 'stops' : havePlacesFailed ? 'places' : undefined,
    isLinkUnreadable: predictions.link === 'unreadable',
    // Repeats only what failed, which can be both.
    retry() {
      if (haveStopsFailed) snapshot.retry();
      if (havePlacesFailed) predictions.retry();
    },
  };

  return {
    data,
    combinedSearchResults,
    idleSearchResults: filterSearchResults(recent, filters),
    status,
    addRecentSearch: recents.addSearch,
    currentLocationCoords,
  };
}
