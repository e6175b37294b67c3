import { chosenItems, type SearchRecord } from '../record/search-record';
import { isExpired } from './results-wanted';

/** Whether the chosen options can still be booked at the fares on screen. */
export const areFaresValid = (search: SearchRecord, now: number): boolean =>
  !isExpired(search, now) &&
  chosenItems(search.pricingItems, search.selectedItemIds).every(
    ({ validTill }) => !validTill || !(Date.parse(validTill) <= now),
  );
