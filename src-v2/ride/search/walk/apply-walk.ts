/*
 * Takes a walk whose fares are already known by making its search the current one, through a
 * single action. All checks run on one snapshot of the store before anything is logged or
 * dispatched. The new places are built from the rider's own, with a corner in place of each end
 * that is walked. The own places travel in the same action, beside the fares from before the walk.
 */
import { logEvent } from '@/app/analytics/log-event';
import { selectToken } from '@/app/rider/auth-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import type { LatLong, LocationObject } from '@/app/session/places';
import { dispatch, store } from '@/app/store/store';
import { getTranslationString } from '@/i18n/translate';
import { selectTrip } from '../flow/select-trip';
import { walkApplied } from '../record/ride-search-actions';
import { selectIsBeingBooked } from '../record/search-selectors';
import { selectActiveSuggestedAddresses, selectOwner } from '../record/walk-link-selectors';
import { tripKeyOf } from '../request/trip-key';
import { applySuggestedFares, buildOriginalPriceMap } from './walk-fares';
import { getSuggestedPointKey, totalWalkMetres, toWalkOption } from './walk-options';
import { pricedWalkOf, selectOwnerId, selectOwnPickup, selectOwnStops } from './walk-selectors';
import { walkTexts } from './walk-texts';

/**
 * Makes the search of a walk the current one. False, with nothing changed, when that search can't be booked
 * or the ride is just being booked from the current pickup.
 */
export function applyWalk(optionKey: string): boolean {
  const state = store.getState();
  // The owner is the search with the rider's own places. The current one may already belong to
  // another walk, and is passed on as the search being left.
  const [ownerSearchId, currentId] = [selectOwnerId(state), selectSearchId(state)];
  const owner = selectOwner(state);
  const target = pricedWalkOf(owner, optionKey);
  if (!ownerSearchId || !currentId || !target || target.searchId === ownerSearchId) return false;
  if (selectIsBeingBooked(state)) return false;
  // No items would leave the rider with nothing to book, so the walk is refused.
  const pricingItems = applySuggestedFares(owner.pricingItems, target.estimates);
  if (pricingItems.length === 0) return false;

  // An end that isn't walked keeps the very same object. The check `searchedSource === source`
  // below relies on this to tell whether the pickup has moved.
  const movedTo = (corner: LatLong | undefined, own: LocationObject | null): LocationObject | null => {
    if (!corner) return own;
    const title =
      selectActiveSuggestedAddresses(state)[getSuggestedPointKey(corner)] ??
      getTranslationString(walkTexts.NearOwnPlace, [own?.title ?? '']);
    // The corner inherits the city of the place it stands in for. Note that a corner has `lon`
    // where a place has `lng`.
    const { serviceabilityCity } = own ?? {};
    return { lat: corner.lat, lng: corner.lon, title, serviceable: true, serviceabilityCity };
  };
  // Read from the own places, not from the session, so that changing from one walk to another
  // doesn't start from the first walk's corner.
  const { searchedSource: source, pickupFollowsRider } = selectOwnPickup(state);
  const stops = selectOwnStops(state);
  const searchedSource = movedTo(target.suggestedPickup, source);
  // Only the last stop can move: stops A and B with a drop corner C become A and C.
  const searchedStops = [...stops.slice(0, -1), movedTo(target.suggestedDrop, stops.at(-1) ?? null)];
  const trip = { ...selectTrip(state), source: searchedSource, stops: searchedStops.filter(stop => !!stop) };

  logEvent('VR_SUGGESTED_PICKUP_ACCEPTED', {
    search_id: ownerSearchId,
    target_search_id: target.searchId,
    walk_distance: totalWalkMetres(target),
    option_key: optionKey,
  });
  dispatch(
    walkApplied({
      userToken: selectToken(state),
      ownerSearchId,
      leftSearchId: currentId,
      targetSearchId: target.searchId,
      optionKey,
      target,
      takenAt: Date.now(),
      mapFocus: toWalkOption(target)?.kind,
      pricingItems,
      originalPrices: buildOriginalPriceMap(owner.pricingItems),
      tripKey: tripKeyOf(trip),
      placesBeforeWalk: { source, pickupFollowsRider, stops },
      searchedSource,
      // The corner is a place that they chose.
      pickupFollowsRider: pickupFollowsRider && searchedSource === source,
      searchedStops,
    }),
  );
  return true;
}
