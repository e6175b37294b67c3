import type { SearchRecord } from '../record/search-record';

type WantedResults = 'all' | 'alternates' | 'none';

export const isExpired = ({ searchRequest }: SearchRecord, now: number) =>
  !!searchRequest && Date.parse(searchRequest.searchExpiry) <= now;

/** What the app still asks the backend for: ride options and journeys first, then only what a short walk would save. */
export function resultsWanted(search: SearchRecord, isTransitWanted: boolean, now: number): WantedResults {
  const { searchRequest, searchResults, pricingItems, journeys, alternateSuggestions } = search;
  if (!searchRequest || isExpired(search, now)) return 'none';
  const areJourneysOpen = isTransitWanted && !journeys?.length && !searchResults?.allJourneysLoaded;
  if (pricingItems.length === 0 || areJourneysOpen) return 'all';
  return searchRequest.hasAlternates && !alternateSuggestions?.allLoaded ? 'alternates' : 'none';
}
