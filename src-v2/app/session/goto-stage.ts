import { dispatch } from '@/app/store/store';
import { isSearchRunning, isWaitingForDriver } from './driver-search';
import type { BottomSheetStage } from './session-enums';
import { sessionActions } from './session-slice';

/**
 * Moves the home sheet to a stage. `src` names the cause, for the logs. While a driver is looked for, the sheet stays at
 * that search: whoever wants to go on from it ends it first.
 */
export function gotoStage(stage: BottomSheetStage, src: string) {
  if (isSearchRunning() && !isWaitingForDriver(stage)) return;
  dispatch(sessionActions.setBottomSheetStage({ stage, src }));
}
