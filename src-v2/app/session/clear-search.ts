import { dispatch } from '../store/store';
import { sessionActions } from './session-slice';

/**
 * Ends the search that is being put together, but keeps the rider's position: a phone that isn't moved
 * reports no new one.
 */
export const clearSearch = () =>
  void dispatch(
    sessionActions.clearSession([
      'currentLocation',
      'currentLocationCoords',
      'hasRequestedLocationPermission',
      'hasRequestedForeGps',
    ]),
  );
