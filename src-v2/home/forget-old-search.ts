import { useEffect, useEffectEvent, useRef } from 'react';
import { navigationRef } from '@/app/routes/navigation-ref';
import { endDriverSearch } from '@/app/session/booking-flow-actions';
import { isWaitingForDriver } from '@/app/session/driver-search';
import { SEARCH_KEPT_MS, stageAgeMs } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { dispatch, store } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isWhereRidesArePutTogether } from '@/ride/lead-rider';
import { selectIsBeingBooked } from '@/ride/search/record/search-selectors';

/** Whether the search that is being put together is one of long ago. */
function isSearchOld() {
  const { bottomSheetStage: stage } = store.getState().session;
  return stage !== BottomSheetStage.Home && !isWaitingForDriver(stage) && stageAgeMs() > SEARCH_KEPT_MS;
}

function forget() {
  endDriverSearch();
  leaveSearch('old_search');
}

/** After a restart, continues a search unless it is old. On the home stage, drops the old pickup. */
export function forgetOldSearch() {
  const { bottomSheetStage } = store.getState().session;
  if (bottomSheetStage === BottomSheetStage.Home) dispatch(sessionActions.setSearchedSource(null));
  // What was typed into a transit search isn't kept, so there is nothing to come back to.
  if (isSearchOld() || bottomSheetStage === BottomSheetStage.UniversalSearch) forget();
}

/**
 * A rider who comes back to the app after a long time is elsewhere by then, and the pickup that
 * they had confirmed isn't: their search is forgotten as after a restart, though not under a screen
 * that they are still looking at.
 */
export function useSearchForgottenMeanwhile() {
  const leftAtMs = useRef<number>(undefined);
  const wasAwayForLong = useRef(false);
  const look = useEffectEvent(() => {
    if (!wasAwayForLong.current || !isWhereRidesArePutTogether()) return;
    wasAwayForLong.current = false;
    if (isSearchOld() && !selectIsBeingBooked(store.getState())) forget();
  });
  useAppStateChange({
    onBackground() {
      leftAtMs.current = Date.now();
    },
    onActive() {
      wasAwayForLong.current ||= Date.now() - (leftAtMs.current ?? Date.now()) > SEARCH_KEPT_MS;
      leftAtMs.current = undefined;
      look();
    },
  });
  useEffect(() => navigationRef.addListener('state', () => look()), []);
}
