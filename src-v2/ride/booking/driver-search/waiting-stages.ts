import { BottomSheetStage } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectSearch } from '../../search/record/search-selectors';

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
