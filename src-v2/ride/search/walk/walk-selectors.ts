/*
 * Reads the state of a walk from the search records, for the sheet of walks and the map. The data
 * sits in the record of the owner, the search from before the walk, while the current record tells
 * whether a walk is taken and which places it replaced. `selectWalkOptions` decides what is on
 * offer, and `selectWalkScene` joins this with the walk looked at or taken and the rider's own
 * places. `selectMapFocus` comes last, as it depends on which ends the scene really shows.
 */
import { createSelector } from '@reduxjs/toolkit';
import { selectSearchId } from '@/app/rider/user-selectors';
import { type Pickup, pickupOf } from '@/app/session/pickup';
import { latLongOf } from '@/app/session/places';
import type { AppState } from '@/app/store/store';
import type { SearchRecord } from '../record/search-record';
import { selectSearch } from '../record/search-selectors';
import { selectOwner } from '../record/walk-link-selectors';
import { buildSuggestedPickupData } from './walk-fares';
import { buildWalkOptions, RECOMMENDED_OPTION_KEY } from './walk-options';
import { buildWalkScene, moveFromOption, moveFromPriced } from './walk-scene';

/**
 * The link back to the earlier search doubles as the sign that a walk is taken.
 */
export const selectIsWalked = (state: AppState) => !!selectSearch(state).suggestedPickupRevertTo;

/** The search that the rider made before any walk. */
export const selectOwnerId = (state: AppState) =>
  selectSearch(state).suggestedPickupRevertTo ?? selectSearchId(state);

/** The pickup from before any walk. */
export function selectOwnPickup(state: AppState): Pickup {
  // Without a kept source the session's pickup is still the rider's own.
  const { source, pickupFollowsRider = false } = selectSearch(state).placesBeforeWalk ?? {};
  return source ? { searchedSource: source, pickupFollowsRider } : pickupOf(state.session);
}
export const selectOwnSource = (state: AppState) => selectOwnPickup(state).searchedSource;
export const selectOwnStops = (state: AppState) =>
  selectSearch(state).placesBeforeWalk?.stops ?? state.session.searchedStops;

/** The fares of a walk, once they are known. */
export const pricedWalkOf = (owner: SearchRecord, key: string) =>
  owner.suggestedAlternativeEstimates[key] ??
  (key === RECOMMENDED_OPTION_KEY ? (owner.suggestedEstimates ?? undefined) : undefined);

/**
 * Empty until there is a search and a suggestion that gains the rider something. Being memoised,
 * it returns the same array until the owner's record or the id changes.
 */
export const selectWalkOptions = createSelector([selectOwner, selectOwnerId], (owner, id) => {
  const { suggestedEstimates: suggestion, pricingItems } = owner;
  return id && suggestion && buildSuggestedPickupData(suggestion, pricingItems, id)
    ? buildWalkOptions(suggestion)
    : [];
});

/** The walk that was taken last, or else the one that is suggested. */
const activeKeyOf = (owner: SearchRecord) => owner.suggestedSelectedKey ?? RECOMMENDED_OPTION_KEY;

export function selectActiveOption(state: AppState) {
  const options = selectWalkOptions(state);
  // If the walk taken last is no longer on offer, the first option stands in; with no options the
  // result is undefined.
  return options.find(({ key }) => key === activeKeyOf(selectOwner(state))) ?? options[0];
}

export const selectHasSeveralWalks = (state: AppState) => selectWalkOptions(state).length > 1;

/**
 * A single walk needs no sheet, and a key that is no longer on offer counts as closed.
 */
export const selectAreWalkOptionsOpen = (state: AppState) =>
  selectHasSeveralWalks(state) &&
  selectWalkOptions(state).some(({ key }) => key === selectOwner(state).walkLookedAt);

export const selectWalkScene = createSelector(
  [selectOwner, selectIsWalked, selectWalkOptions, selectOwnSource, selectOwnStops],
  (owner, isWalked, options, source, stops) => {
    // The walk being looked at goes before the one taken. A rider who took 'recommended' and looks
    // at another walk sees that one as a preview; back on 'recommended', it is shown as applied.
    const key = owner.walkLookedAt ?? activeKeyOf(owner);
    const priced = pricedWalkOf(owner, key);
    const offered = options.find(option => option.key === key);
    // A walk that was taken stays on the map when the backend stops offering it.
    const taken = isWalked && priced ? moveFromPriced(priced) : undefined;
    // The own places are those from before the walk, because the session's pickup may already be
    // the corner, which would leave no distance to draw.
    return buildWalkScene({
      mode: isWalked && key === activeKeyOf(owner) ? 'applied' : 'preview',
      own: { pickup: latLongOf(source), drop: latLongOf(stops.at(-1)) },
      ownRoute: owner.searchRequest?.routeInfo?.points,
      move: offered ? moveFromOption(offered, priced) : taken,
    });
  },
);

/** What the map frames. A walk that is not on the map can't be framed. */
export function selectMapFocus(state: AppState) {
  const { mapFocus = 'trip' } = selectOwner(state);
  const { ends } = selectWalkScene(state);
  // With a pickup walk alone, a focus of 'both' or 'drop' falls back to 'trip'. 'trip' itself
  // matches no side and so passes through unchanged.
  const isShown = mapFocus === 'both' ? ends.length > 1 : ends.some(({ side }) => side === mapFocus);
  return isShown ? mapFocus : 'trip';
}
