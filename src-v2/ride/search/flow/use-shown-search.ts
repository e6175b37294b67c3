import { useState } from 'react';
import { selectRetrySearch } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { SearchRecord } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';

/**
 * The search whose options are on screen. While it is being repeated, the
 * earlier options stay in their places.
 */
export function useShownSearch(): { search: SearchRecord; isRefreshing: boolean } {
  const current = useAppSelector(state => selectSearch(state));
  const isRepeated = useAppSelector(selectRetrySearch);
  const [last, setLast] = useState(current);
  const hasOptions = current.pricingItems.length > 0;
  if (hasOptions && last !== current) setLast(current);

  const isSameTrip = isRepeated || (!!last.tripKey && last.tripKey === current.tripKey);
  const isRefreshing = !hasOptions && last.pricingItems.length > 0 && isSameTrip;
  return { search: isRefreshing ? last : current, isRefreshing: isRefreshing || (hasOptions && isRepeated) };
}
