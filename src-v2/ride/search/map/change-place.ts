import { forgetSearch } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { openSlot, PLACE_PRESSED } from '@/places/search/inputs/use-search-inputs';
import { selectIsBeingBooked } from '../record/search-selectors';
import { revertWalk } from '../walk/revert-walk';

/**
 * Takes the rider back to place search for one end of the trip. The fares found so
 * far are for another trip then.
 */
export function changePlace(end: 'source' | 'destination') {
  const state = store.getState();
  const { searchedStops, bottomSheetStage } = state.session;
  // The pins can still be pressed while the ride is being booked.
  if (bottomSheetStage !== BottomSheetStage.ChooseRide || selectIsBeingBooked(state)) return;
  const isSource = end === 'source';
  if (!isSource) dispatch(sessionActions.setSourceSetUsingPin(false));
  revertWalk();
  forgetSearch();
  openSlot(isSource ? 'source' : Math.max(0, searchedStops.length - 1));
  gotoStage(BottomSheetStage.Search, PLACE_PRESSED[end]);
}

export const onClickSource = () => changePlace('source');
export const onClickDestination = () => changePlace('destination');
