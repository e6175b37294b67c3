import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { forgetSearch } from '@/ride/booking/booking-flow-actions';

/** Gives a search up: home again, with nothing chosen but where the rider is. */
export function leaveSearch(src: string) {
  const { currentLocation } = store.getState().session;
  forgetSearch();
  dispatch(
    sessionActions.clearSession([
      'currentLocation',
      'currentLocationCoords',
      'hasRequestedLocationPermission',
      'hasRequestedForeGps',
    ]),
  );
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Home, src }));
  dispatch(sessionActions.setSearchedSource(currentLocation));
}
