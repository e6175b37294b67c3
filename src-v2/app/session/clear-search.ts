import { dispatch } from '../store/store';
import { sessionActions } from './session-slice';

/** Ends the search that is being put together. Where the rider stands stays known: a phone that lies still has no news. */
export const clearSearch = () =>
  void dispatch(
    sessionActions.clearSession([
      'currentLocation',
      'currentLocationCoords',
      'hasRequestedLocationPermission',
      'hasRequestedForeGps',
    ]),
  );
