import { dispatch, store } from '../store/store';
import { sessionActions } from './session-slice';
import type { SessionState } from './session-state';

/** What is no part of a search: a ride may be under way beside it, or a payment, or news come in. */
const besideSearch = [
  'driverSearch',
  'appState',
  'networkState',
  'sessionId',
  // A phone that isn't moved reports no new position.
  'currentLocation',
  'currentLocationCoords',
  'hasRequestedLocationPermission',
  'hasRequestedForeGps',
  'rideChecksType',
  'rideCheckBookingId',
  'liveSharingEmergencyContacts',
  'followedBookingId',
  'currentEmergencyContact',
  'shouldOpenChatFromNotification',
  'shouldOpenDriverChatFromNotification',
  'paymentSdkActive',
  'hideLoader',
  'locationFromIntent',
  'deepLinkUrl',
  'pendingTappedNotification',
  'utmParams',
] as const satisfies readonly (keyof SessionState)[];

/** Ends the search that is being put together, and leaves all else alone. */
export function clearSearch() {
  // A toast that goes by itself may tell of a friend's SOS. One that would stay is about the search.
  const isPassing = !!store.getState().session.toastProps.autoDismissAfter;
  dispatch(sessionActions.clearSession([...besideSearch, ...(isPassing ? (['toastProps'] as const) : [])]));
}
