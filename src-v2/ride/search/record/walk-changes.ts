import type { Records } from '@/app/store/keyed-slice';
import { couponFor } from '@/offers/fares/offer-fares';
import { getTierKey } from '../pricing/pricing-item';
import type { AppliedWalk, RevertedWalk } from './ride-search-actions';
import { blankSearch, boostRuleOf, chosenItems, type SearchRecord } from './search-record';

/** A code that was typed stays in force, for those of the new options that take it. */
export function keepCoupon({ appliedCouponState: coupon }: SearchRecord, to: SearchRecord) {
  to.appliedCouponState = coupon && couponFor(coupon.code, to.pricingItems);
}

/** Carries the rider's choices over to the other search, since a walk changes only the places. */
function carryChoices(from: SearchRecord, to: SearchRecord) {
  const tiers = chosenItems(from.pricingItems, from.selectedItemIds).map(getTierKey);
  const same = tiers.flatMap(tier => to.pricingItems.find(item => getTierKey(item) === tier) ?? []);
  to.selectedItemIds = (same.length > 0 ? same : to.pricingItems.slice(0, 1)).map(({ id }) => id);
  to.selectedJourney = null;
  to.persistedTipOptions = null;
  to.persistedSmartTipValue = null;
  to.tripTypeSelection = from.tripTypeSelection;
  to.isAutoAssign = from.isAutoAssign;
  to.selectedOfferId = from.selectedOfferId;
  keepCoupon(from, to);
  to.customerTip = from.customerTip;
}

function unlink(search: SearchRecord) {
  search.suggestedPickupRevertTo = null;
  search.suggestedPickupOriginalPrices = null;
  search.placesBeforeWalk = undefined;
}

export function takeWalk(searches: Records<SearchRecord>, walk: AppliedWalk) {
  const { ownerSearchId, targetSearchId, target } = walk;
  const [owner, left] = [searches[ownerSearchId], searches[walk.leftSearchId]];
  if (!owner || !left) return;
  const { searchRequest: request, searchResults: results } = owner;
  const walked: SearchRecord = {
    ...blankSearch(),
    tripKey: walk.tripKey,
    pricingItems: walk.pricingItems,
    journeys: owner.journeys,
    showPetRideTopBanner: owner.showPetRideTopBanner,
    suggestedPickupRevertTo: ownerSearchId,
    suggestedPickupOriginalPrices: walk.originalPrices,
    placesBeforeWalk: walk.placesBeforeWalk,
    searchRequest: request && {
      ...request,
      searchId: targetSearchId,
      routeInfo: target.routeInfo ?? request.routeInfo,
    },
    searchResults: results && {
      ...results,
      estimates: target.estimates.map(boostRuleOf),
      fromLocation: { ...results.fromLocation, ...target.suggestedPickup },
      toLocation: results.toLocation && { ...results.toLocation, ...target.suggestedDrop },
    },
  };
  carryChoices(left, walked);
  unlink(left);
  owner.suggestedSelectedKey = walk.optionKey;
  // The backend may suggest another walk later; this one stays as it was taken.
  owner.suggestedAlternativeEstimates[walk.optionKey] = target;
  owner.walkLookedAt = undefined;
  owner.mapFocus = walk.mapFocus;
  // Moves the search to the end, since searches are kept in the order in which they became the current one.
  delete searches[targetSearchId];
  searches[targetSearchId] = walked;
}

export function leaveWalk(searches: Records<SearchRecord>, { searchId, revertTo }: RevertedWalk) {
  const [walked, owner] = [searches[searchId], searches[revertTo]];
  if (!walked) return;
  unlink(walked);
  if (!owner) return;
  carryChoices(walked, owner);
  owner.mapFocus = 'trip';
}

/** The two searches of the last walk in force. Its directions are needed until the ride is rated. */
export function lastWalk(searches: Records<SearchRecord>): string[] {
  // The saved state may be damaged, so any of the searches may be missing.
  const [id, walked] =
    Object.entries(searches).findLast(([, search]) => search?.suggestedPickupRevertTo) ?? [];
  return id && walked?.suggestedPickupRevertTo ? [id, walked.suggestedPickupRevertTo] : [];
}
