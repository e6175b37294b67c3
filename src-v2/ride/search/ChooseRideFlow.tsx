/*
 * Runs the stage in which the rider picks a ride, and leaves the drawing to ChooseRideView. The
 * hooks start the search, renew it and gather its results in the store; from there come the
 * options, the chosen one and a single state that sums up how the search stands. The view's
 * actions return here and become store changes, which reach the view again as new props. The order
 * of the hooks matters where one takes what another found.
 */
import { useEffect } from 'react';
import { markSearchOutcome, SearchOutcome } from '@/app/analytics/telemetry/search/search-journey';
import { useNetworkAware } from '@/app/http/connection/use-network-aware';
import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { selectPickupTime } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { shouldShowVelkaTransit } from '@/transit/options/transit-among-rides';
import { type ChooseRideAction, type ChooseRideState, ChooseRideView } from './ChooseRideView';
import { FaresDrawn } from './flow/FaresDrawn';
import { useIsHopeless } from './flow/use-is-hopeless';
import { useJourneysFound } from './flow/use-journeys-found';
import { useRideOptions } from './flow/use-ride-options';
import { useRideSearch } from './flow/use-ride-search';
import { useSearchExpiry } from './flow/use-search-expiry';
import { useSearchResults } from './flow/use-search-results';
import { useShownSearch } from './flow/use-shown-search';
import { changePlace } from './map/change-place';
import { useEstimateRoute } from './map/use-estimate-route';
import type { PricingItem } from './pricing/pricing-item';
import { smartTipOf } from './pricing/smart-tip';
import { selectIsSingleEstimate } from './record/search-selectors';
import { searchActions } from './record/search-slice';
import { scheduleFor } from './sheet/schedule-for';

/** The stage of the home sheet in which the rider chooses a ride and books it. */
export function ChooseRideFlow() {
  const dispatch = useAppDispatch();
  const searchId = useAppSelector(state => selectSearchId(state));
  const isSingleEstimate = useAppSelector(selectIsSingleEstimate);
  const hasFailed = useAppSelector(({ session }) => session.searchFailed);
  const pickupTime = useAppSelector(selectPickupTime);
  const { preSelectedSmartTip, showPublicTransportAboveEstimates } = useAppSelector(selectNewFeatureFlags);
  const offersTransit = useAppSelector(shouldShowVelkaTransit);
  const { shouldMakeApiCalls: isOnline } = useNetworkAware();

  const startRideSearch = useRideSearch();
  // Gets the same starter that the search hook returns, so a renewed search runs just like the
  // first.
  useSearchExpiry(startRideSearch);
  useSearchResults();
  useEstimateRoute(searchId);
  const { search, isRefreshing } = useShownSearch();
  const { options, chosen, chosenName, ridesAbove } = useRideOptions(search);
  const hasOptions = options.length > 0;
  // Needs to know whether there are options, and so comes after they have been worked out.
  const isHopeless = useIsHopeless(searchId, hasOptions);
  useJourneysFound(!!search.journeys?.length);

  // The order of the checks ranks the states: a refresh hides everything else, and options on hand
  // outrank a failure. For example, a failure without options gives 'loading' while a search id
  // stands and there is still hope, but 'failed' or 'offline' when there is no id.
  const stateNow = (): ChooseRideState => {
    if (isRefreshing) return 'refreshing';
    // Options that were already found stay on screen after a failure, marked as stale.
    if (hasOptions) return hasFailed ? 'stale' : 'options';
    // While the search itself stands, its results are asked for again.
    if (hasFailed && (!searchId || isHopeless)) return isOnline ? 'failed' : 'offline';
    // Hopeless without a failure means that the search went through and brought no rides.
    return isHopeless ? 'none' : 'loading';
  };

  // Makes these items the rider's choice. They are several when one card stands for a group.
  const choose = (items: readonly PricingItem[], how: string) => {
    const [first] = items;
    // An empty list changes nothing. That happens when an ambulance id is no longer among the
    // search's items.
    if (!first) return;
    const names = items.map(({ serviceTierName }) => serviceTierName).join(',');
    logger.logInfo(`SearchId: ${searchId} - Selected ${how} -> ${names}`, 'BookingFlow');
    // The tip is taken from the first item, for a group as well. When there is none, no tip is
    // sent to the store.
    const tip = smartTipOf(first, preSelectedSmartTip);
    if (tip) dispatch(searchActions.setCustomerTip({ id: searchId, payload: tip.value }));
    dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: items }));
  };

  const onAction = (action: ChooseRideAction) => {
    switch (action.type) {
      case 'CARD_CHOSEN':
        return choose(action.items, action.items.length > 1 ? 'BookAny' : 'Normal Estimate');
      case 'AMBULANCE_CHOSEN':
        // The id is looked up among all the items of the search, because the variants on an opened
        // card need not be options of their own.
        return choose(
          search.pricingItems.filter(({ id }) => id === action.id),
          'Normal Estimate',
        );
      case 'RETRY_CLICKED':
        // Just raises a flag in the session; no search is started from here.
        return dispatch(sessionActions.setRetrySearch(true));
      case 'CHANGE_PICKUP_CLICKED':
        return changePlace('source');
    }
  };

  const state = stateNow();
  // Tied to the state, so the outcome is marked when the state turns to 'none' and not again on
  // each render while it stays so.
  useEffect(() => {
    if (state === 'none') markSearchOutcome(SearchOutcome.NoEstimates);
  }, [state]);

  // Without route info both are undefined, and the view gets no trip. The check below compares
  // with undefined, so a distance of 0 still counts.
  const { distance, duration } = search.searchRequest?.routeInfo ?? {};
  // FaresDrawn is keyed by the search id, so a new search mounts it afresh instead of carrying
  // over what it did for the last one.
  return (
    <>
      {searchId && hasOptions && (
        <FaresDrawn key={searchId} searchId={searchId} estimateCount={options.length} />
      )}
      <ChooseRideView
        state={state}
        isSingleEstimate={isSingleEstimate}
        options={options}
        chosen={chosen}
        chosenName={chosenName}
        ridesAbove={ridesAbove}
        schedule={scheduleFor(pickupTime, Date.now())}
        trip={distance === undefined ? undefined : { distance, duration }}
        transit={
          offersTransit
            ? { isOnTop: showPublicTransportAboveEstimates, isChosen: !!search.selectedJourney }
            : undefined
        }
        onAction={onAction}
      />
    </>
  );
}
