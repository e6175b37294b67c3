import { useEffect, useState } from 'react';
import { useNetworkAware } from '@/app/http/connection/use-network-aware';
import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { selectPickupTime } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { type ChooseRideAction, type ChooseRideState, ChooseRideView } from './ChooseRideView';
import { changePlace } from './flow/change-place';
import { useEstimateRoute } from './flow/use-estimate-route';
import { useRideOptions } from './flow/use-ride-options';
import { useRideSearch } from './flow/use-ride-search';
import { useSearchExpiry } from './flow/use-search-expiry';
import { useSearchResults } from './flow/use-search-results';
import { useShownSearch } from './flow/use-shown-search';
import { optionsBehind } from './options/card-choice';
import type { PricingItem } from './pricing-item';
import { searchActions } from './search-slice';
import { scheduleFor } from './sheet/schedule-for';
import { smartTipOf } from './smart-tip';

const NO_RIDES_AFTER_MS = 15_000;

/** True once a search has been waiting for its first option for longer than riders wait. */
function useIsHopeless(searchId: string | null, hasOptions: boolean) {
  const [givenUp, setGivenUp] = useState<string>();
  useEffect(() => {
    if (!searchId || hasOptions) return undefined;
    const timer = setTimeout(() => setGivenUp(searchId), NO_RIDES_AFTER_MS);
    return () => clearTimeout(timer);
  }, [searchId, hasOptions]);
  return !hasOptions && givenUp !== undefined && givenUp === searchId;
}

/** The stage of the home sheet in which the rider chooses a ride and books it. */
export function ChooseRideFlow() {
  const dispatch = useAppDispatch();
  const searchId = useAppSelector(state => selectSearchId(state));
  const hasFailed = useAppSelector(({ session }) => session.searchFailed);
  const pickupTime = useAppSelector(selectPickupTime);
  const { preSelectedSmartTip } = useAppSelector(selectNewFeatureFlags);
  const { shouldMakeApiCalls: isOnline } = useNetworkAware();

  const startRideSearch = useRideSearch();
  useSearchExpiry(startRideSearch);
  useSearchResults();
  useEstimateRoute(searchId);
  const { search, isRefreshing } = useShownSearch();
  const { options, chosen, chosenName, ridesAbove } = useRideOptions(search);
  const hasOptions = options.length > 0;
  const isHopeless = useIsHopeless(searchId, hasOptions);

  const stateNow = (): ChooseRideState => {
    if (isRefreshing) return 'refreshing';
    if (hasOptions) return hasFailed ? 'stale' : 'options';
    // While the search itself stands, its results are asked for again.
    if (hasFailed && (!searchId || isHopeless)) return isOnline ? 'failed' : 'offline';
    return isHopeless ? 'none' : 'loading';
  };

  const choose = (items: readonly PricingItem[], how: string) => {
    const [first] = items;
    if (!first) return;
    const names = items.map(({ serviceTierName }) => serviceTierName).join(',');
    logger.logInfo(`SearchId: ${searchId} - Selected ${how} -> ${names}`, 'BookingFlow');
    const tip = smartTipOf(first, preSelectedSmartTip);
    if (tip) dispatch(searchActions.setCustomerTip({ id: searchId, payload: tip.value }));
    dispatch(searchActions.setSelectedPricingItems({ id: searchId, payload: items }));
  };

  const onAction = (action: ChooseRideAction) => {
    switch (action.type) {
      case 'CARD_CHOSEN': {
        const items = optionsBehind(action.item, search.pricingItems) ?? [];
        return choose(items, items.length > 1 ? 'BookAny' : 'Normal Estimate');
      }
      case 'AMBULANCE_CHOSEN':
        return choose(
          search.pricingItems.filter(({ id }) => id === action.id),
          'Normal Estimate',
        );
      case 'RETRY_CLICKED':
        return dispatch(sessionActions.setRetrySearch(true));
      case 'CHANGE_PICKUP_CLICKED':
        return changePlace('source');
    }
  };

  const { distance, duration } = search.searchRequest?.routeInfo ?? {};
  return (
    <ChooseRideView
      state={stateNow()}
      options={options}
      chosen={chosen}
      chosenName={chosenName}
      ridesAbove={ridesAbove}
      schedule={scheduleFor(pickupTime, Date.now())}
      trip={distance === undefined ? undefined : { distance, duration }}
      onAction={onAction}
    />
  );
}
