import { BottomSheetStage } from '@/app/session/session-enums';

/** Whether the home sheet waits for a driver, or for the rider's choice among drivers. */
export const isWaitingForDriver = (stage: BottomSheetStage) =>
  stage === BottomSheetStage.LookingForRides || stage === BottomSheetStage.SelectQuote;
