import { forgetSearch } from '@/app/session/booking-flow-actions';
import { clearSearch } from '@/app/session/clear-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

const resetSourceLocation = () =>
  dispatch(sessionActions.setSearchedSource(store.getState().session.currentLocation, true));

/** Gives a search up: home again, with nothing chosen but where the rider is. */
export function leaveSearch(src: string) {
  forgetSearch();
  clearSearch();
  gotoStage(BottomSheetStage.Home, src);
  resetSourceLocation();
}
