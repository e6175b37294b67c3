import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { hostEvents } from '@/platform/host/host-events';
import { selectSearch } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { selectLookingForRides } from './looking-for-rides-slice';
import { openPushedRide } from './open-pushed-ride';
import { isWaitingForDriver, selectMayBeFound } from './waiting-stages';
import { watchSearch } from './watch-search';

/** A search rests while the rider's wish is on its way to the backend: what is seen then belongs to neither. */
const selectIsWaiting = (state: AppState) =>
  isWaitingForDriver(state.session.bottomSheetStage) &&
  !selectSearch(state).estimatesStarted &&
  !selectLookingForRides(state).isCancelling;

/**
 * A wish that was on its way when the app was left has arrived by now, or never will. The choice of ride looks into that
 * itself.
 */
function forgetOldWish() {
  const state = store.getState();
  if (state.session.bottomSheetStage !== BottomSheetStage.ChooseRide)
    dispatch(searchActions.setEstimatesStarted({ id: selectSearchId(state), payload: false }));
}

/** Looks for a driver for as long as one is wanted, whatever is on screen meanwhile. It shows nothing. */
export function DriverSearch() {
  useEffect(forgetOldWish, []);
  const isWaiting = useAppSelector(selectIsWaiting);
  const mayBeFound = useAppSelector(selectMayBeFound);
  const searchId = useAppSelector(state => selectSearchId(state));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search is watched anew
  useEffect(() => (isWaiting ? watchSearch() : undefined), [isWaiting, searchId]);
  useEffect(
    () => (mayBeFound ? hostEvents.listen('onFCMReceived', openPushedRide) : undefined),
    [mayBeFound],
  );
  return null;
}
