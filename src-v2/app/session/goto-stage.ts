import { getNumberItem, setNumberItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { isSearchRunning, isWaitingForDriver } from './driver-search';
import { BottomSheetStage } from './session-enums';
import { sessionActions } from './session-slice';

const currentStage = () => store.getState().session.bottomSheetStage;

// Noted for every way in which a stage comes, whatever screen is open.
let lastStage = currentStage();
store.subscribe(() => {
  const stage = currentStage();
  if (stage === lastStage) return;
  lastStage = stage;
  if (stage !== BottomSheetStage.Home) setNumberItem('SEARCH_STAGE_SINCE', Date.now());
});

/** A search that is older than this is forgotten: its rider wants another trip by now. */
export const SEARCH_KEPT_MS = 30 * 60_000;

/** How long the search has stood at its stage, also over a restart. */
export const stageAgeMs = () => Date.now() - (getNumberItem('SEARCH_STAGE_SINCE') ?? 0);

/**
 * Moves the home sheet to a stage. `src` names the cause, for the logs. While a driver is looked for, the
 * sheet stays at that search: whoever wants to go on from it ends it first.
 */
export function gotoStage(stage: BottomSheetStage, src: string) {
  if (isSearchRunning() && !isWaitingForDriver(stage)) return;
  dispatch(sessionActions.setBottomSheetStage({ stage, src }));
}
