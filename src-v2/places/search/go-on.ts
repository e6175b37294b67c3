/*
 * Reads the places from the session, lets `stageAfterSearch` decide what follows, and writes its
 * answer back to the store.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { type SearchStep, stageAfterSearch } from './stage-after-search';

/** Takes the home sheet on from the places as they stand now. */
export function goOn(step: SearchStep) {
  const { session } = store.getState();
  // A pin settles the pickup at any step; `skipConfirmPickup` does so only for the 'destination'
  // step.
  const { stage, src, activeInput } = stageAfterSearch({
    step,
    source: session.searchedSource,
    stops: session.searchedStops,
    isRental: session.fareProductType === 'RENTAL',
    isPickupSettled: session.sourceSetUsingPin || (step === 'destination' && session.skipConfirmPickup),
  });
  if (activeInput) dispatch(sessionActions.setActiveInput(activeInput));
  dispatch(sessionActions.setBottomSheetStage({ stage, src }));
}
