import { watchPress } from '@/app/async/watch-press';
import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { logger } from '@/app/log/logger';
import { selectConfirmedEstimateId, selectSearchId } from '@/app/rider/user-selectors';
import { driverSearch } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { callOffDrivers } from '../../lifecycle/driver-search/call-off';
import { endSearch } from '../../lifecycle/driver-search/end-search';
import { notePendingBoost } from '../../lifecycle/driver-search/pending-boost';
import { searchPhase } from '../../lifecycle/driver-search/phase';
import { isSearchGone } from '../../lifecycle/flow-status/check-flow-status';
import { TripMode } from '../../search/pricing/pricing-item';
import type { Boost } from '../../search/record/search-record';
import { confirmRide } from '../confirm/confirm-ride';

const isLooking = () => store.getState().session.bottomSheetStage === BottomSheetStage.LookingForRides;

/** True when no driver is asked any more. Otherwise the search goes on as it was. */
async function freeTheSearch(): Promise<boolean> {
  try {
    return await callOffDrivers(selectConfirmedEstimateId(store.getState()));
  } catch (error) {
    logger.warn('The drivers were not called off:', error);
    // The call may have worked although its answer got lost, so the backend is asked.
    const isFree = await isSearchGone();
    if (isFree) dispatch(wishTakenBack('postSelect2'));
    else tellFailure('FailedtochangenPleaseretry', 1500);
    return isFree;
  }
}

/**
 * Asks drivers once more for the search on screen, with other vehicles or another tip, and tells whether they are
 * asked. The search changes only once the backend has agreed.
 */
export async function raiseSearch(boost: Boost): Promise<boolean> {
  const state = store.getState();
  const phase = searchPhase(state);
  if (phase === 'asking' || phase === 'callingOff') return false;
  const searchId = selectSearchId(state);

  if (isLooking()) {
    dispatch(driverSearch.asked({ searchId }));
    notePendingBoost(searchId, boost);
    const isStillMeant = watchPress();
    // Otherwise two drivers could be on their way. Meanwhile a push may have opened the ride.
    const isFree = (await freeTheSearch()) && isLooking();
    if (!isFree || !isStillMeant()) {
      notePendingBoost(searchId, undefined);
      dispatch(driverSearch.answered({ searchId }));
      if (isFree) endSearch({ type: 'expired' }, TripMode.DynamicOffer);
      return false;
    }
  }
  const isAsked = await confirmRide(boost);
  if (!isAsked && isLooking()) endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  return isAsked;
}
