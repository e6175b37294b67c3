import { selectSearchId } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';

const runningStages: readonly BottomSheetStage[] = [
  BottomSheetStage.LookingForRides,
  BottomSheetStage.SelectQuote,
  BottomSheetStage.RetryBoostedSearch,
];

/** Whether a stage of the home sheet belongs to a search for a driver. */
export const isOfRunningSearch = (stage: BottomSheetStage) => runningStages.includes(stage);

/**
 * Whether the rider has just asked for a ride. Reads the search without its own selectors, which would bring all code
 * about searches into the first load. Before that code is there, the state has no searches.
 */
const isBeingBooked = (state: AppState) =>
  !!(state as Partial<AppState>).search?.[selectSearchId(state) ?? '']?.estimatesStarted;

/**
 * Whether a driver is being looked for, or will be once the backend has answered. That goes on wherever the rider looks
 * meanwhile, and nobody could call it off if another search took its place.
 */
export function isSearchRunning() {
  const state = store.getState();
  return isOfRunningSearch(state.session.bottomSheetStage) || isBeingBooked(state);
}
