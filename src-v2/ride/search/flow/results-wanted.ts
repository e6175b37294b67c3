import type { SearchRecord } from '../record/search-record';

type WantedResults = 'all' | 'alternates' | 'none';

export const isExpired = ({ searchRequest }: SearchRecord, now: number) =>
  !!searchRequest && Date.parse(searchRequest.searchExpiry) <= now;

/** Options may come bit by bit. After so many answers in a row without a new one, the list is complete. */
const ANSWERS_WITHOUT_MORE = 3;

/** Whether journeys may still come. They often take longer than the rides. */
export const areJourneysAwaited = (search: SearchRecord, now: number) =>
  !!search.searchRequest &&
  !isExpired(search, now) &&
  !search.journeys?.length &&
  !search.searchResults?.allJourneysLoaded;

/**
 * What the app still asks the backend for: ride options and journeys first, then
 * only what a short walk would save.
 */
export function resultsWanted(search: SearchRecord, isTransitWanted: boolean, now: number): WantedResults {
  const { searchRequest, pricingItems, answersWithoutMore, alternateSuggestions } = search;
  if (!searchRequest || isExpired(search, now)) return 'none';
  const mayBringMore = pricingItems.length === 0 || (answersWithoutMore ?? 0) < ANSWERS_WITHOUT_MORE;
  if (mayBringMore || (isTransitWanted && areJourneysAwaited(search, now))) return 'all';
  return searchRequest.hasAlternates && !alternateSuggestions?.allLoaded ? 'alternates' : 'none';
}
