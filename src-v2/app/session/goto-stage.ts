import { setNumberItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { isSearchRunning, isWaitingForDriver } from './driver-search';
import type { BottomSheetStage } from './session-enums';
import { sessionActions } from './session-slice';

/** A search that stays at its stage for long is forgotten: `home/forget-old-search.ts`. */
export const noteStageChange = () => setNumberItem('SEARCH_STAGE_SINCE', Date.now());

/**
 * Moves the home sheet to a stage. `src` names the cause, for the logs. While a driver is looked for, the sheet stays at
 * that search: whoever wants to go on from it ends it first.
 */
export function gotoStage(stage: BottomSheetStage, src: string) {
  if (isSearchRunning() && !isWaitingForDriver(stage)) return;
  noteStageChange();
  dispatch(sessionActions.setBottomSheetStage({ stage, src }));
}
