/*
 * Turns transit matches and found places into the one ranked list that a search shows, and holds
 * the rules on which filters ask for which results. `mergeSearchResults` drops what the filters
 * don't want, scores the places, removes weak matches, sorts, and then removes duplicates by
 * `identityOf`. The functions keep no state and leave the lists they are given unchanged.
 */
import type { PublicTransportData } from '@/api/entities/transit/public-transport-data';
import type { LocationObject } from '@/app/session/places';
import { isOnRails, type PublicType, typeOfVehicle } from '../modes/modes';
import { mapLocationToSearchResultItem, type SearchResultItem } from '../network/search/result-items';
import {
  hasPlaceFilter,
  hasTransitFilter,
  type SearchFilter,
  type SearchFilters,
  stationFilterOf,
} from '../network/search/search-filters';
import { scoreTextMatch } from '../network/search/text-match';
import { searchTransitWithTrieIndex } from '../network/search/transit-search';

/**
 * Places are cut to this number before they are scored, so a weak one that is dropped later isn't
 * replaced by the sixth.
 */
const SHOWN_PLACES = 5;
/**
 * The limit itself still passes. Rail stations are kept below it too.
 */
const LEAST_SCORE = 0.3;

/** "google" is a place. */
type ResultKind = PublicType | 'google';

/**
 * A missing or unknown vehicle type counts as a bus.
 */
export const kindOfVehicle = (vehicleType: string | undefined) => typeOfVehicle(vehicleType) ?? 'bus';

const kindOf = (item: SearchResultItem): ResultKind =>
  item.searchType === 'open' ? 'google' : kindOfVehicle(item.vehicleType);

/**
 * An empty set of filters means no restriction, so both this and `wantsPlaces` are true for it.
 */
export const wantsTransit = (filters: SearchFilters) => filters.size === 0 || hasTransitFilter(filters);
export const wantsPlaces = (filters: SearchFilters) => filters.size === 0 || hasPlaceFilter(filters);

/** A few letters or a bare number aren't worth asking the paid place search. */
export const allowPlaceAutocomplete = (text: string) => text.trim().length > 3 && !/^\d+$/.test(text.trim());

interface TransitSearch {
  data: PublicTransportData | undefined;
  searchText: string;
  filters: SearchFilters;
  activeRouteIds?: ReadonlySet<string>;
  dedupeStations?: boolean;
}

/**
 * Gives an empty list while the data is missing, the same as when the filters ask for no transit.
 */
export const executeTransitSearch = ({ data, ...search }: TransitSearch) =>
  data && wantsTransit(search.filters) ? searchTransitWithTrieIndex({ data, ...search }) : [];

export function identityOf({
  searchType,
  placeId,
  routeCode,
  stopCode,
  vehicleType,
  title,
}: SearchResultItem) {
  // An empty id falls back to the title just like a missing one, so places without an id don't all
  // count as the same.
  if (searchType === 'open') return `open|${placeId || title}`;
  // The title belongs to a station's identity, so one stop code under two titles stays two
  // results. A route goes by its code and vehicle type alone.
  const parts = searchType === 'route' ? [routeCode, vehicleType] : [stopCode, vehicleType, title];
  return [searchType, ...parts].join('|');
}

export function dedupeKeepFirst(items: readonly SearchResultItem[]) {
  const identities = items.map(identityOf);
  // An item stays when the first position of its identity is its own. For [A, B, A] the first
  // positions are 0, 1 and 0, so the third item goes.
  return items.filter((item, index) => identities.indexOf(identityOf(item)) === index);
}

/**
 * A station without a vehicle type is filtered as a bus stop.
 */
function filterOf({ searchType, vehicleType = 'BUS' }: SearchResultItem): SearchFilter | undefined {
  if (searchType === 'station') return stationFilterOf(vehicleType);
  return searchType === 'route' ? 'Bus No.' : 'Destination';
}

/**
 * One matching filter is enough; an item need not fit them all.
 */
export const filterSearchResults = (items: readonly SearchResultItem[], filters: SearchFilters) =>
  filters.size === 0 ? items : items.filter(item => [...filters].some(filter => filter === filterOf(item)));

export const toPlaceResults = (places: readonly LocationObject[]) =>
  places.slice(0, SHOWN_PLACES).map(mapLocationToSearchResultItem);

interface Merging {
  transitResults: readonly SearchResultItem[];
  placeResults: readonly LocationObject[];
  activeFilters: SearchFilters;
  /** Decides between equal scores. */
  suggestionSortingOrder?: readonly ResultKind[];
  searchText: string;
}

/** Stations, routes and places in one list, best first. */
export function mergeSearchResults(merging: Merging): SearchResultItem[] {
  const {
    transitResults,
    placeResults,
    activeFilters,
    suggestionSortingOrder: order = [],
    searchText,
  } = merging;
  const transit = wantsTransit(activeFilters) ? transitResults : [];
  // A place takes the better of its title and subtitle scores, so an address can match where the
  // name doesn't.
  const places = toPlaceResults(wantsPlaces(activeFilters) ? placeResults : []).map(item => ({
    ...item,
    score: Math.max(scoreTextMatch(item.title, searchText), scoreTextMatch(item.subtitle, searchText)),
  }));
  // Kinds that the order doesn't name share the last rank. With ['metro', 'bus'], metro is 0, bus
  // is 1 and a place is 2.
  const rank = (item: SearchResultItem) =>
    order.includes(kindOf(item)) ? order.indexOf(kindOf(item)) : order.length;
  // A missing score becomes 0 first, so that the comparisons below work with numbers. Equal scores
  // are settled by rank and then by title.
  const merged = [...transit, ...places]
    .map(item => ({ ...item, score: item.score ?? 0 }))
    .filter(item => item.score >= LEAST_SCORE || (item.searchType === 'station' && isOnRails(item)))
    .sort((a, b) => b.score - a.score || rank(a) - rank(b) || a.title.localeCompare(b.title));
  // Has to come after the sorting: the first of two duplicates is kept, and by then that is the
  // one with the higher score.
  return dedupeKeepFirst(merged);
}

/** Routes whose last bus has left go to the end. */
export const sortByActiveSchedule = (items: readonly SearchResultItem[]) =>
  [...items].sort((a, b) => Number(a.hasActiveSchedule === false) - Number(b.hasActiveSchedule === false));

/** "Majestic To Whitefield" as "Majestic → Whitefield". */
export const withArrows = (longName: string) =>
  longName
    .split(' To ')
    .map(end => end.trim())
    .filter(Boolean)
    .join(' → ');
