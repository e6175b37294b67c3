/*
 * Ends a search through four dispatches in a row, with the token and the current location taken
 * from one reading of the state made before the first.
 */
import { selectToken } from '@/app/rider/auth-slice';
import { userActions } from '@/app/rider/user-slice';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

/** Gives a search up: home again, with nothing chosen but where the rider is. */
export function leaveSearch(src: string) {
  const state = store.getState();
  dispatch(userActions.setSearchId({ id: selectToken(state), payload: null }));
  dispatch(
    sessionActions.clearSession([
      'currentLocation',
      'currentLocationCoords',
      'hasRequestedLocationPermission',
      'hasRequestedForeGps',
    ]),
  );
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Home, src }));
  // Set after the clearing and from the earlier snapshot, so that the next search starts from
  // where the rider is.
  dispatch(sessionActions.setSearchedSource(state.session.currentLocation));
}
