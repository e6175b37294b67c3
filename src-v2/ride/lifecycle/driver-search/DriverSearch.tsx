import { useEffect } from 'react';
import { selectSearchId } from '@/app/rider/user-selectors';
import { driverSearch, isSearchRunning } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { hearOtherTabs } from '@/platform/storage/other-tabs';
import { selectIsBeingBooked } from '../../search/record/search-selectors';
import { leaveCalledOff } from './end-search';
import { searchPhase } from './phase';
import { watchSearch } from './watch-search';

/**
 * Clears the mark of a request that was on its way when the app was closed: it has arrived by now, or never
 * will. The choice of ride handles that case itself.
 */
function forgetOldWish() {
  const state = store.getState();
  if (selectIsBeingBooked(state) && state.session.bottomSheetStage !== BottomSheetStage.ChooseRide)
    dispatch(driverSearch.answered({ searchId: selectSearchId(state) }));
}

// Another tab of the browser may show the same search. Its looks at the backend don't tell that nobody is asked any more.
hearOtherTabs<string | null>('searchCalledOff', searchId => {
  if (isSearchRunning() && selectSearchId(store.getState()) === searchId)
    leaveCalledOff('calledOffInOtherTab');
});

/** Looks for a driver for as long as one is wanted, whatever is on screen meanwhile. It shows nothing. */
export function DriverSearch() {
  useEffect(forgetOldWish, []);
  const isLooking = useAppSelector(state => searchPhase(state) === 'looking');
  const searchId = useAppSelector(state => selectSearchId(state));
  // biome-ignore lint/correctness/useExhaustiveDependencies: another search is watched anew
  useEffect(() => (isLooking ? watchSearch() : undefined), [isLooking, searchId]);
  return null;
}
