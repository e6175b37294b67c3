import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { noteStageChange } from './forget-old-search';

/** From these stages one comes to the choice of ride, and back to them from there. */
const searchStages: readonly BottomSheetStage[] = [BottomSheetStage.Search, BottomSheetStage.UniversalSearch];

/** What the session keeps of a new stage, whichever screen shows it. */
export function noteStage(stage: BottomSheetStage) {
  noteStageChange();
  if (stage !== BottomSheetStage.Home) dispatch(sessionActions.setGreetedUser(true));
  if (searchStages.includes(stage)) dispatch(sessionActions.setChooseRideGoBackStage(stage));
}
