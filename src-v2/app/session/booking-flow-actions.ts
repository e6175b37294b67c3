import { selectToken } from '../rider/auth-slice';
import { selectAwaitedBookingId } from '../rider/user-selectors';
import { userActions } from '../rider/user-slice';
import { dispatch, store } from '../store/store';
import { driverSearch } from './driver-search';
import { gotoStage } from './goto-stage';
import { forgetFollowers, selectAreFollowersOf } from './ride-followers';
import { BottomSheetStage } from './session-enums';

/** The booking is done with. Other rides, and a search that is on, are left alone. */
export function resetIds(bookingId: string) {
  const state = store.getState();
  dispatch(userActions.removeActiveBookingId({ id: selectToken(state), payload: bookingId }));
  if (selectAreFollowersOf(state, bookingId)) forgetFollowers();
}

/** Forgets the search on screen. A ride under way, and the search that it came from, are left alone. */
export const forgetSearch = () =>
  void dispatch(userActions.setSearchId({ id: selectToken(store.getState()), payload: null }));

/** Stops waiting for a driver. The search stays, so that the rider can go on from it. */
export function stopWaiting() {
  const state = store.getState();
  dispatch(driverSearch.ended());
  const awaited = selectAwaitedBookingId(state);
  if (awaited) resetIds(awaited);
  const id = selectToken(state);
  dispatch(userActions.setAwaitedBookingId({ id, payload: null }));
  dispatch(userActions.setConfirmedEstimateId({ id, payload: null }));
}

export const gotoLookingForRides = (source = 'gotoLookingForRides') =>
  gotoStage(BottomSheetStage.LookingForRides, source);
export const gotoSelectQuote = (source: string) => gotoStage(BottomSheetStage.SelectQuote, source);
