import { dispatch, store } from '../store/store';
import { sessionActions } from './session-slice';

/** Ends the search that is being put together, and leaves all else alone. */
export function clearSearch() {
  // A toast that goes by itself may tell of a friend's SOS. One that would stay is about the search.
  const isPassing = !!store.getState().session.toastProps.autoDismissAfter;
  dispatch(sessionActions.clearSession(isPassing ? ['toastProps'] : []));
}
