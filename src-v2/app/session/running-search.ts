import { selectSearchId } from '../rider/user-selectors';
import { type AppState, store } from '../store/store';
import { BottomSheetStage } from './session-enums';

/** Whether the home sheet waits for a driver, or for the rider's choice among drivers. */
export const isWaitingForDriver = (stage: BottomSheetStage) =>
  stage === BottomSheetStage.LookingForRides || stage === BottomSheetStage.SelectQuote;

/**
 * Whether a stage of the home sheet belongs to a search for a driver. When nobody has come, the rider may go on with the same
 * search.
 */
export const isOfRunningSearch = (stage: BottomSheetStage) =>
  isWaitingForDriver(stage) || stage === BottomSheetStage.RetryBoostedSearch;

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
