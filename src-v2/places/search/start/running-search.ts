import { BottomSheetStage } from '@/app/session/session-enums';
import { store } from '@/app/store/store';

const runningStages: readonly BottomSheetStage[] = [
  BottomSheetStage.LookingForRides,
  BottomSheetStage.SelectQuote,
  BottomSheetStage.RetryBoostedSearch,
];

/** Whether a driver is being looked for. That goes on wherever the rider looks meanwhile. */
export const isSearchRunning = () => runningStages.includes(store.getState().session.bottomSheetStage);
