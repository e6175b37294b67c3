import { BottomSheetStage } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectSearch } from '../../search/record/search-selectors';

/** Whether the home sheet waits for a driver, or for the rider's choice among drivers. */
export const isWaitingForDriver = (stage: BottomSheetStage) =>
  stage === BottomSheetStage.LookingForRides || stage === BottomSheetStage.SelectQuote;

/** Whether a driver may still be found, also after the app stopped waiting or during a new request. */
export function selectMayBeFound(state: AppState) {
  const { bottomSheetStage: stage } = state.session;
  return (
    isWaitingForDriver(stage) ||
    stage === BottomSheetStage.RetryBoostedSearch ||
    stage === BottomSheetStage.SearchErrorStates ||
    !!selectSearch(state).estimatesStarted
  );
}
