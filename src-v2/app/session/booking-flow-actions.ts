import { hear } from '../http/heard';
import { selectToken } from '../rider/auth-slice';
import { changeRider } from '../rider/change-rider';
import { selectAwaitedBookingId, selectSearchId } from '../rider/user-selectors';
import { dispatch, store } from '../store/store';
import { driverSearch } from './driver-search';
import { gotoStage } from './goto-stage';
import { forgetFollowers, selectAreFollowersOf } from './ride-followers';
import { BottomSheetStage } from './session-enums';

/** The booking is done with. Other rides, and a search that is on, are left alone. */
export function resetIds(bookingId: string) {
  const state = store.getState();
  changeRider.removeActiveBookingId(bookingId);
  if (selectAreFollowersOf(state, bookingId)) forgetFollowers();
}

/** Forgets the search on screen. A ride under way, and the search that it came from, are left alone. */
export const forgetSearch = () => changeRider.setSearchId(null);

/** Ends the search for a driver on this phone. Its trip stays, so that the rider can go on from it. */
export function endDriverSearch(hasExpired = false) {
  const state = store.getState();
  const [userToken, searchId] = [selectToken(state), selectSearchId(state)];
  dispatch(driverSearch.ended({ userToken, searchId, hasExpired }));
}

/** Ends the search for a driver and gives up the booking that waited for one. */
export function stopWaiting(hasExpired = false) {
  const awaited = selectAwaitedBookingId(store.getState());
  if (awaited) resetIds(awaited);
  endDriverSearch(hasExpired);
}

/**
 * From this stage on, `DriverSearch` looks for the driver. The backend has just said that drivers are asked.
 */
export function gotoLookingForRides(source = 'gotoLookingForRides') {
  hear(`search ${selectSearchId(store.getState())}`);
  gotoStage(BottomSheetStage.LookingForRides, source);
}
export const gotoSelectQuote = (source: string) => gotoStage(BottomSheetStage.SelectQuote, source);
