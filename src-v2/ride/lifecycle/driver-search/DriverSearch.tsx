import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { driverSearch, isSearchRunning, isWaitingForDriver } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { hearOtherTabs } from '@/platform/storage/other-tabs';
import { isFixedFare } from '../../search/pricing/pricing-item';
import { selectIsBeingBooked, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { leaveCalledOff } from './end-search';
import { searchPhase } from './phase';
import { type SettleRequest, watchSearch } from './watch-search';

/**
 * A request for drivers that was on its way when the app was closed has no answer any more. The choice of
 * ride finds out what became of a fixed fare.
 */
function takeUpOldRequest() {
  const state = store.getState();
  if (!selectIsBeingBooked(state)) return;
  const { bottomSheetStage: stage } = state.session;
  const isOffered = !selectSelectedPricingItems(state).some(isFixedFare);
  if (!isOffered && stage === BottomSheetStage.ChooseRide) return;
  if (isOffered && !isWaitingForDriver(stage))
    gotoStage(BottomSheetStage.LookingForRides, 'closed_before_answer');
  dispatch(driverSearch.answered({ searchId: selectSearchId(state) }));
}

// Another tab of the browser may show the same search. Its looks at the backend don't tell
// that nobody is asked any more.
hearOtherTabs<string | null>('searchCalledOff', searchId => {
  if (isSearchRunning() && selectSearchId(store.getState()) === searchId)
    leaveCalledOff('calledOffInOtherTab');
});

/** Looks for a driver for as long as one is wanted, whatever is on screen meanwhile. It shows nothing. */
export function DriverSearch({ settleRequest }: { settleRequest: SettleRequest }) {
  useEffect(takeUpOldRequest, []);
  const isLooking = useAppSelector(state => searchPhase(state) === 'looking');
  const searchId = useAppSelector(state => selectSearchId(state));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search is watched anew
  useEffect(() => (isLooking ? watchSearch(settleRequest) : undefined), [isLooking, searchId]);
  return null;
}
