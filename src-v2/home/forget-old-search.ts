import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { getNumberItem, setNumberItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';

const KEPT_MS = 30 * 60_000;

/** Stages of a search in which no driver is being looked for. */
const idleStages: readonly BottomSheetStage[] = [
  BottomSheetStage.Search,
  BottomSheetStage.ConfirmPickup,
  BottomSheetStage.IntercitySearchDetails,
  BottomSheetStage.ChooseRide,
  BottomSheetStage.ChooseTripMode,
  BottomSheetStage.RetryBoostedSearch,
  BottomSheetStage.SearchErrorStates,
];

export const noteStageChange = () => setNumberItem('SEARCH_STAGE_SINCE', Date.now());

/** After a restart, continues a search unless it is old. On the home stage, drops the old pickup. */
export function forgetOldSearch() {
  const { bottomSheetStage } = store.getState().session;
  if (bottomSheetStage === BottomSheetStage.Home) dispatch(sessionActions.setSearchedSource(null));
  const age = Date.now() - (getNumberItem('SEARCH_STAGE_SINCE') ?? 0);
  const isOld = idleStages.includes(bottomSheetStage) && age > KEPT_MS;
  // What was typed into a transit search isn't kept, so there is nothing to come back to.
  if (isOld || bottomSheetStage === BottomSheetStage.UniversalSearch) leaveSearch('old_search');
}
