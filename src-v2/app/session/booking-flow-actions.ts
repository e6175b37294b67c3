import { selectToken } from '../rider/auth-slice';
import { userActions } from '../rider/user-slice';
import { dispatch, store } from '../store/store';
import { gotoStage } from './goto-stage';
import { BottomSheetStage } from './session-enums';

/** Ends the rider's booking, and with it the search that it came from unless that goes on. */
export function resetIds(bookingId: string | null, { keepsSearch = false } = {}) {
  const id = selectToken(store.getState());
  if (bookingId) dispatch(userActions.removeActiveBookingId({ id, payload: bookingId }));
  dispatch(userActions.setBookingId({ id, payload: null }));
  dispatch(userActions.setConfirmedEstimateId({ id, payload: null }));
  if (keepsSearch) return;
  dispatch(userActions.setSearchId({ id, payload: null }));
  dispatch(userActions.setActiveSearchId({ id, payload: null }));
}

/** Forgets the search on screen. A ride under way, and the search that it came from, are left alone. */
export const forgetSearch = () =>
  void dispatch(userActions.setSearchId({ id: selectToken(store.getState()), payload: null }));

export const gotoLookingForRides = (source = 'gotoLookingForRides') =>
  gotoStage(BottomSheetStage.LookingForRides, source);
export const gotoSelectQuote = (source: string) => gotoStage(BottomSheetStage.SelectQuote, source);
