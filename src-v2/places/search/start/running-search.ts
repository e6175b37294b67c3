import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';

const runningStages: readonly BottomSheetStage[] = [
  BottomSheetStage.LookingForRides,
  BottomSheetStage.SelectQuote,
  BottomSheetStage.RetryBoostedSearch,
];

/** Whether a stage of the home sheet belongs to a search for a driver. */
export const isOfRunningSearch = (stage: BottomSheetStage) => runningStages.includes(stage);

/** Whether a driver is being looked for. That goes on wherever the rider looks meanwhile. */
export const isSearchRunning = () => isOfRunningSearch(store.getState().session.bottomSheetStage);
