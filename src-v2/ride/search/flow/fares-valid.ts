import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { chosenItems, type SearchRecord } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';
import { isExpired } from './results-wanted';

/** Whether the chosen options can still be booked at the fares on screen. */
const areFaresValid = (search: SearchRecord, now: number): boolean =>
  !isExpired(search, now) &&
  chosenItems(search.pricingItems, search.selectedItemIds).every(
    ({ validTill }) => !validTill || !(Date.parse(validTill) <= now),
  );

export const areShownFaresValid = () => areFaresValid(selectSearch(store.getState()), serverNow());
