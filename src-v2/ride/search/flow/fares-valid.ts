import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isNearRider, isRiderElsewhere } from '@/places/search/steps/pickup-of-rider';
import { selectTimeAhead } from '@/ride/search/time/use-schedule-ride';
import { chosenItems, type SearchRecord } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';
import { selectOwnPickup } from '../walk/walk-selectors';
import { isExpired } from './results-wanted';

/** Whether the chosen options can still be booked at the fares on screen. */
const areFaresValid = (search: SearchRecord, now: number): boolean =>
  !isExpired(search, now) &&
  chosenItems(search.pricingItems, search.selectedItemIds).every(
    ({ validTill }) => !validTill || !(Date.parse(validTill) <= now),
  );

/**
 * No driver may come to where the rider was when they confirmed the pickup, nor to a corner that was a short walk from
 * there. A ride for later begins where they said.
 */
export function isPickupGone() {
  const state = store.getState();
  const { session } = state;
  const isGone = isRiderElsewhere({ ...session, ...selectOwnPickup(state) });
  return isGone && !isNearRider(session.searchedSource) && !selectTimeAhead(state);
}

export const areShownFaresValid = () =>
  areFaresValid(selectSearch(store.getState()), serverNow()) && !isPickupGone();
