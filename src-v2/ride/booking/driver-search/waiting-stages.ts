import { isWaitingForDriver } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectSearch } from '../../search/record/search-selectors';
import { selectLookingForRides } from './looking-for-rides-slice';

/** Whether a driver may still be found, also after the app stopped waiting or during a new request. */
export function selectMayBeFound(state: AppState) {
  const { isSearchRunning, bottomSheetStage } = state.session;
  return (
    isSearchRunning ||
    bottomSheetStage === BottomSheetStage.SearchErrorStates ||
    // The app was closed before the answer came.
    !!selectSearch(state).estimatesStarted
  );
}

/**
 * Whether drivers are looked for and nothing else is asked about it. While a request for a ride or a cancellation is on its
 * way, an answer that comes may belong to the search before it or after it.
 */
export const selectIsWaiting = (state: AppState) =>
  isWaitingForDriver(state.session.bottomSheetStage) &&
  !selectSearch(state).estimatesStarted &&
  !selectLookingForRides(state).isCancelling;
