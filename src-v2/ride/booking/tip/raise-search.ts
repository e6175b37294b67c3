import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSearch, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { confirmRide } from '../confirm/confirm-ride';
import { selectAskedEstimateId } from '../driver-search/asked-estimate';
import { callOffDrivers } from '../driver-search/call-off';
import { endSearch } from '../driver-search/end-search';
import { selectLookingForRides } from '../driver-search/looking-for-rides-slice';

/** Asks drivers once more for a running search, with another tip. */
export async function raiseSearch(tip: number | undefined) {
  const state = store.getState();
  if (selectSearch(state).estimatesStarted || selectLookingForRides(state).isCancelling) return;
  const id = selectSearchId(state);
  const [item] = selectSelectedPricingItems(state);
  const estimateId = selectAskedEstimateId(state);
  const rest = (payload: boolean) => dispatch(searchActions.setEstimatesStarted({ id, payload }));

  rest(true);
  try {
    // Otherwise two drivers could be on their way.
    const isFree = await callOffDrivers({ bookingId: null, estimateId });
    if (!isFree) return rest(false);
  } catch (error) {
    logger.warn('The tip was not changed:', error);
    tellFailure('FailedtochangenPleaseretry', 1500);
    return rest(false);
  }
  dispatch(searchActions.setCustomerTip({ id, payload: tip || undefined }));
  dispatch(searchActions.setIsSearchBoosted({ id, payload: !!tip }));
  dispatch(searchActions.setIsEditClicked({ id, payload: false }));
  const isAsked = await confirmRide();
  const isStillShown = store.getState().session.bottomSheetStage === BottomSheetStage.LookingForRides;
  if (!isAsked && isStillShown) endSearch({ type: 'expired' }, item?.tripMode ?? TripMode.DynamicOffer);
}
