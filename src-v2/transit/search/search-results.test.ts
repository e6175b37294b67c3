/*
 * Checks the parts of the search that need no screen, from merging and recents to boarding points
 * and row labels. Each case passes plain values in and compares what comes out. The order of the
 * items matters in the merging and recents tests, since ranking is what they are about.
 */
import type { SearchResultItem } from '../network/search/result-items';
import type { SearchFilter } from '../network/search/search-filters';
import { sourceOf, stationFiltersFor } from './plan-ride/boarding-point';
import { rowFromItem } from './plan-ride/plan-ride-rows';
import { allowPlaceAutocomplete, mergeSearchResults } from './search-results';
import { type RecentSearch, withSearch } from './use-recent-searches';

/**
 * The code equals the title, so two stops with the same title and vehicle type count as
 * duplicates.
 */
const stop = (title: string, vehicleType: string, score = 0): SearchResultItem => ({
  searchType: 'station',
  title,
  subtitle: 'Somewhere',
  stopCode: title,
  duration: '',
  vehicleType,
  score,
});

test('stops and the first five places merge by score; only rail stations stay however badly they match', () => {
  const merged = (...filters: SearchFilter[]) =>
    mergeSearchResults({
      transitResults: [
        stop('weak bus', 'BUS', 0.29),
        stop('weak metro', 'METRO', 0.1),
        stop('a bus', 'BUS', 0.9),
        stop('z metro', 'METRO', 0.9),
        stop('a bus', 'BUS', 0.5),
      ],
      placeResults: ['Park Lane', 'xx', 'xx', 'xx', 'Old Park', 'Park'].map(title => ({ title })),
      activeFilters: new Set(filters),
      suggestionSortingOrder: ['metro', 'bus'],
      searchText: 'park',
    }).map(({ title }) => title);
  // The two stops at 0.9 tie, and metro comes first in the sorting order. The second 'a bus' is a
  // duplicate, 'weak bus' at 0.29 misses the limit of 0.3, and 'Park' is the sixth place, one too
  // many.
  expect(merged()).toEqual(['z metro', 'a bus', 'Park Lane', 'Old Park', 'weak metro']);
  expect(merged('Destination')).toEqual(['Park Lane', 'Old Park']);
  expect(merged('Bus Stops')).not.toContain('Park Lane');
  // 'abc' and the trimmed '12a' have just three characters, and '12345' is all digits.
  expect(['abc', 'abcd', '12345', ' 12a ', '12ab'].filter(allowPlaceAutocomplete)).toEqual(['abcd', '12ab']);
});

test('recent searches keep the ten that are chosen most, then latest', () => {
  // Each letter is one choice, and its position in the string serves as the time.
  const choose = (searches: readonly RecentSearch[], titles: string) =>
    [...titles].reduce((list, title, at) => withSearch(list, stop(title, 'BUS'), at), searches);
  const titlesOf = (searches: readonly RecentSearch[]) => searches.map(({ title }) => title).join('');
  // 'a' was chosen twice and leads. Eleven titles compete for ten spots, so 'b', the oldest of
  // those chosen once, is gone.
  expect(titlesOf(choose([], 'aabcdefghijk'))).toBe('akjihgfedc');
  // The other ten were chosen twice each, so 'k' loses although it is the latest.
  expect(titlesOf(choose([], 'abcdefghijabcdefghijk'))).not.toContain('k');
  // A search with a blank subtitle isn't kept.
  expect(withSearch([], { ...stop('a', 'bus'), subtitle: ' ' }, 0)).toEqual([]);
});

test.each<[SearchFilter[], SearchFilter[], string]>([
  [[], [], 'Church Street'],
  [['Bus No.'], ['Bus Stops'], 'nearest bus'],
  [['Suburban Stations'], ['Suburban Stations'], 'Church Street'],
  [['Metro Stations', 'Bus No.'], ['Bus Stops', 'Metro Stations'], 'Church Street'],
  [['Metro Stations', 'Destination'], ['Metro Stations'], 'Church Street'],
])(
  'with the filters %j, boarding points are searched among %j and the rider boards at %s',
  (chosen, searched, title) => {
    const filters = new Set(chosen);
    // There is no nearest train station here, so the suburban case has to fall back to the current
    // location.
    const nearestOf = (mode: string) =>
      mode === 'train'
        ? undefined
        : { code: mode, name: `nearest ${mode}`, lat: 1, lon: 1, vehicleType: mode };
    expect([...stationFiltersFor(filters)]).toEqual(searched);
    expect(sourceOf(undefined, filters, nearestOf, 'Church Street').title).toBe(title);
    // Picking one's own location outright beats the nearest stop, also with 'Bus No.' alone.
    expect(sourceOf({ type: 'location' }, filters, nearestOf, 'Church Street').title).toBe('Church Street');
  },
);

test('a route’s row is read with its ends, and with the end of its day', () => {
  // The subtitle ends in a separator with nothing behind it, and that empty end must not show up
  // as an arrow.
  const route = { searchType: 'route', title: '21', subtitle: 'A To B To ', duration: '' } as const;
  expect(rowFromItem(route, '2 km').accessibilityLabel).toBe('21, A → B, 2 km away');
  expect(rowFromItem({ ...route, hasActiveSchedule: false }).accessibilityLabel).toContain(
    'No more buses today',
  );
});
