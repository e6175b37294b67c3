import { dispatch } from '@/app/store/store';
import type { BottomSheetStage } from './session-enums';
import { sessionActions } from './session-slice';

/** Moves the home sheet to a stage. `src` names the cause, for the logs. */
export const gotoStage = (stage: BottomSheetStage, src: string) =>
  void dispatch(sessionActions.setBottomSheetStage({ stage, src }));
