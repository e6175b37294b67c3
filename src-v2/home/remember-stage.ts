import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';

/** The stages to which Back leads from the choice of a ride. */
const searchStages: readonly BottomSheetStage[] = [BottomSheetStage.Search, BottomSheetStage.UniversalSearch];

/** What the session keeps of a new stage, whichever screen shows it. */
export function rememberStage(stage: BottomSheetStage) {
  if (stage !== BottomSheetStage.Home) dispatch(sessionActions.setGreetedUser(true));
  if (searchStages.includes(stage)) dispatch(sessionActions.setChooseRideGoBackStage(stage));
}
