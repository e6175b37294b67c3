import { useEffect, useState } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { getStringItem, setJsonItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import type { SearchResultItem } from '../network/search/result-items';
import { identityOf } from './search-results';

const KEY = 'PUBLIC_TRANSPORT_RECENT_SEARCHES_V3';
const KEPT_SEARCHES = 10;

export type RecentSearch = SearchResultItem & { frequency: number; lastUsed: number };

function isRecentSearch(stored: unknown): stored is RecentSearch {
  const { title, frequency, lastUsed } = fieldsOf(stored);
  return typeof title === 'string' && typeof frequency === 'number' && typeof lastUsed === 'number';
}

const readCities = (label: string) => fieldsOf(safeJsonParse(getStringItem(KEY), {}, label));

function readSearches(city: string): RecentSearch[] {
  const stored = readCities('RecentSearchesMap')[city];
  if (!Array.isArray(stored)) return [];
  return stored.filter(isRecentSearch).map(search => ({ ...search, subtitle: search.subtitle ?? '' }));
}

/** Places without an id, like the popular ones, go by their titles. */
const isSameResult = (a: SearchResultItem, b: SearchResultItem) =>
  a.searchType === b.searchType &&
  (a.searchType === 'open'
    ? identityOf(a) === identityOf(b)
    : a.stopCode === b.stopCode && a.routeCode === b.routeCode);

/** The list after a result was chosen: the most often chosen first, and among those the latest. */
export function withSearch(searches: readonly RecentSearch[], item: SearchResultItem, now: number) {
  const isBusStop = item.searchType === 'station' && item.vehicleType?.toUpperCase() === 'BUS';
  // Without its address, a bus stop can't be told from its namesakes later.
  if (isBusStop && !item.subtitle?.trim()) return searches;
  const known = searches.find(search => isSameResult(search, item));
  const chosen = { ...(known ?? item), frequency: (known?.frequency ?? 0) + 1, lastUsed: now };
  return [...searches.filter(search => search !== known), chosen]
    .sort((a, b) => b.frequency - a.frequency || b.lastUsed - a.lastUsed)
    .slice(0, KEPT_SEARCHES);
}

/** What the rider chose in transit searches in the operating city, with the marks of the routes that still run. */
export function useRecentSearches(activeRouteIds?: ReadonlySet<string>) {
  const city = useAppSelector(selectOperatingCity);
  const [loaded, setLoaded] = useState<readonly RecentSearch[]>();
  useEffect(() => setLoaded(readSearches(city)), [city]);

  function save(searches: readonly RecentSearch[]) {
    setJsonItem(KEY, { ...readCities('RecentSearchesMap SaveSearches'), [city]: searches });
    setLoaded(searches);
  }

  /** Its distance and its mark are stored as they were when the rider chose it. */
  const asResult = ({ frequency: _, lastUsed: __, ...item }: RecentSearch): SearchResultItem => ({
    ...item,
    duration: '',
    hasActiveSchedule: item.routeCode ? activeRouteIds?.has(item.routeCode) : undefined,
  });

  const searches = loaded ?? [];
  return {
    recentSearches: searches.map(asResult),
    recentSearchesByRecency: [...searches].sort((a, b) => b.lastUsed - a.lastUsed).map(asResult),
    hasLoadedRecentSearches: loaded !== undefined,
    addSearch: (item: SearchResultItem) => save(withSearch(readSearches(city), item, Date.now())),
    clearSearches: () => save([]),
  };
}
