import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isRiderElsewhere } from '@/places/search/steps/pickup-of-rider';
import { selectTimeAhead } from '@/ride/later/time/use-schedule-ride';
import { chosenItems, type SearchRecord } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';
import { isExpired } from './results-wanted';

/** Whether the chosen options can still be booked at the fares on screen. */
const areFaresValid = (search: SearchRecord, now: number): boolean =>
  !isExpired(search, now) &&
  chosenItems(search.pricingItems, search.selectedItemIds).every(
    ({ validTill }) => !validTill || !(Date.parse(validTill) <= now),
  );

/** No driver may come to where the rider was when they confirmed the pickup. A ride for later begins where they said. */
const isPickupGone = () => isRiderElsewhere() && !selectTimeAhead(store.getState());

export const areShownFaresValid = () =>
  areFaresValid(selectSearch(store.getState()), serverNow()) && !isPickupGone();
