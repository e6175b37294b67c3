import { watchPress } from '@/app/async/watch-press';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { firstPosition } from '@/places/location/first-position';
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
 * No driver may come to where the rider was when they confirmed the pickup, nor to a corner that was a short
 * walk from there. A ride for later begins where they said.
 */
export function isPickupGone() {
  const state = store.getState();
  const { session } = state;
  const isGone = isRiderElsewhere({ ...session, ...selectOwnPickup(state) });
  return isGone && !isNearRider(session.searchedSource) && !selectTimeAhead(state);
}

/**
 * The same, asked right before a driver is: whoever has just taken their phone out may press before it
 * knows where it is. Put away again meanwhile, it asks for the driver at once. One that has slept in
 * between may be anywhere by now.
 */
export async function isPickupGoneByNow() {
  const state = store.getState();
  const isStillMeant = watchPress();
  if (selectOwnPickup(state).pickupFollowsRider && !selectTimeAhead(state)) await firstPosition();
  return !isStillMeant() || isPickupGone();
}

export const areShownFaresValid = () =>
  areFaresValid(selectSearch(store.getState()), serverNow()) && !isPickupGone();
