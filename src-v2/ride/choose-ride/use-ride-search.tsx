import { useEffect, useEffectEvent, useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectSearchId } from '@/app/rider/user-selectors';
import { forgetSearch } from '@/app/session/booking-flow-actions';
import { driverSearch } from '@/app/session/driver-search';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { showToastMeanwhile } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';
import { updateSuggestedDestinations } from '@/places/suggestions/cached-suggestions';
import { selectAskedQuote } from '@/ride/later/booking/asked-booking';
import { checkFlowStatus } from '@/ride/lifecycle/flow-status/check-flow-status';
import { selectRidePreferences } from '@/ride/preferences/preferences-slice';
import { selectIsScheduled } from '@/ride/search/time/use-schedule-ride';
import { isExpired } from '../search/flow/results-wanted';
import { logPlacesLookedFor, logScheduledPlaces, logSearchAnswered } from '../search/flow/search-events';
import { hasAllPlaces, selectTrip, selectTripKey } from '../search/flow/select-trip';
import { changePlace } from '../search/map/change-place';
import { isFixedFare } from '../search/pricing/pricing-item';
import {
  selectIsBeingBooked,
  selectSearch,
  selectSelectedPricingItems,
} from '../search/record/search-selectors';
import { getSourceType } from '../search/request/process-pricing-items';
import { rideSearchApi } from '../search/request/ride-search-api';
import type { Trip } from '../search/request/ride-search-payload';
import { isSameWay, tripKeyOf } from '../search/request/trip-key';
import { revertWalk } from '../search/walk/revert-walk';

/** Whether the search that is there already answers the trip. */
function isAnswered(trip: Trip): boolean {
  const state = store.getState();
  const search = selectSearch(state);
  return !!selectSearchId(state) && search.tripKey === tripKeyOf(trip) && !isExpired(search, serverNow());
}

/**
 * Finds out from the backend what became of a booking that was on its way when the app was closed.
 * `DriverSearch` does so where drivers were asked.
 */
async function catchUpWithBooking() {
  const state = store.getState();
  if (!selectIsBeingBooked(state) || !selectSelectedPricingItems(state).some(isFixedFare)) return;
  dispatch(driverSearch.answered({ searchId: selectSearchId(state) }));
  // `LostBooking` finds that one.
  if (selectAskedQuote(state)) return;
  const takeBack = showToastMeanwhile('PleaseWaitWhileWeSyncYourDetails', {
    backgroundColor: '#FFA500',
    logo: <ActivityIndicator color={colors.neutral900} aria-hidden />,
    durationMs: 'untilHidden',
  });
  try {
    await checkFlowStatus(true);
  } catch {
    // The flow status is asked for again as soon as there is a connection.
    dispatch(sessionActions.setRecallFlowStatus(true));
  } finally {
    takeBack();
  }
}

/**
 * Searches for the rider's trip when the screen opens without fares for it. Only the newest request counts.
 */
export function useRideSearch() {
  const request = useRef<{ abort(): void }>(undefined);
  const seen = useRef({ places: false, fares: false });

  const search = async (trip: Trip) => {
    request.current?.abort();
    const { flowConfig, uiConfig } = selectAppConfig(store.getState());
    const { enableScheduledRides } = uiConfig;
    const isForLater = enableScheduledRides && !!trip.pickupTime && !trip.doMultimodalSearch;
    const isScheduled = isForLater && trip.isFareProductOneway && !trip.isInterCity && !trip.isAmbulance;
    if (isScheduled && !seen.current.places) {
      seen.current.places = true;
      logScheduledPlaces(trip);
    }
    const { shouldCacheRoute } = store.getState().session;
    const wishes = {
      enableSyncSearch: true,
      enableSilentReallocation: flowConfig.enableSilentReallocation,
      enableScheduledRides,
      sourceType: trip.source ? getSourceType(trip.source) : undefined,
    };
    const sent = dispatch(rideSearchApi.endpoints.search.initiate({ ...trip, ...wishes, shouldCacheRoute }));
    request.current = sent;
    const { data } = await sent;
    if (!data || request.current !== sent) return;
    request.current = undefined;
    logSearchAnswered(trip, data.searchId);
    const { searchedSource, searchedStops } = store.getState().session;
    updateSuggestedDestinations(searchedSource, searchedStops.at(-1));
    if (isScheduled && !seen.current.fares) {
      seen.current.fares = true;
      const scheduled = { search_id: data.searchId, pickup_time: trip.pickupTime };
      logEvent('USER_CLICKED_VIEW_FARES_SCHEDULED_ONEWAY', scheduled);
    }
  };

  const begin = useEffectEvent(() => {
    const last = selectSearch(store.getState());
    // The fares have expired. Undoes Walk & save too: its pickup came with the old fares.
    if (last.tripKey === selectTripKey(store.getState()) && isExpired(last, serverNow())) revertWalk();
    const trip = selectTrip(store.getState());
    if (!hasAllPlaces(trip)) return changePlace('destination');
    const state = store.getState();
    const { isTransitEnabled: likesTransit } = selectRidePreferences(state);
    if (isAnswered(trip)) {
      // Going back to the choice of places has turned transit off.
      if (likesTransit && last.journeys?.length) dispatch(sessionActions.setIsTransitEnabled(true));
      return void catchUpWithBooking();
    }
    // `useSearchExpiry` repeats this search, with what the rider had wished.
    if (state.session.retrySearch && isSameWay(selectSearch(state).tripKey, trip)) return;
    // `retrySearch` may still be set from another trip. Its fares must neither show nor be renewed.
    dispatch(sessionActions.setRetrySearch(false));
    forgetSearch();
    logPlacesLookedFor(trip);
    const isPlainRide = trip.isFareProductOneway && !trip.isInterCity && !trip.isAmbulance;
    // A search that asks for public transport, too, finds rides for now only.
    const mayAskForTransit = isPlainRide && !selectIsScheduled(state);
    const doMultimodalSearch = trip.doMultimodalSearch || (mayAskForTransit && likesTransit);
    dispatch(sessionActions.setIsTransitEnabled(doMultimodalSearch));
    void search({ ...trip, doMultimodalSearch });
  });
  useEffect(() => {
    begin();
    return () => request.current?.abort();
  }, []);

  return search;
}
