import { selectAwaitedBookingId, selectConfirmedEstimateId } from '@/app/rider/user-selectors';
import { isSearchOver, isWaitingForDriver } from '@/app/session/driver-search';
import type { AppState } from '@/app/store/store';
import { selectIsBeingBooked } from '../../search/record/search-selectors';
import { selectLookingForRides } from './looking-for-rides-slice';

type SearchPhase =
  | 'none'
  /** The rider has asked for a ride, for other vehicles or for another tip, and there is no answer yet. */
  | 'asking'
  | 'looking'
  /** The rider gives the search up, and the backend has yet to agree. */
  | 'callingOff'
  /** Nobody has come, or the ride was cancelled, and the rider has yet to turn to something else. */
  | 'over';

/**
 * How far the search for a driver has come. Only while it is "looking" does an answer that comes belong to
 * this search for sure, and not to the one before or after it.
 */
export function searchPhase(state: AppState): SearchPhase {
  const { bottomSheetStage: stage } = state.session;
  // Also when the app was closed before the answer came.
  if (selectIsBeingBooked(state)) return 'asking';
  if (isWaitingForDriver(stage)) return selectLookingForRides(state).isCancelling ? 'callingOff' : 'looking';
  return isSearchOver(stage) ? 'over' : 'none';
}

/** Whether a driver may still be found, also after the app has stopped looking. */
export const selectMayBeFound = (state: AppState) => searchPhase(state) !== 'none';

/**
 * Whether the backend has yet to say for what it asks drivers, if it does: its answer to the request got
 * lost, or the search was begun elsewhere. `watchSearch` finds out.
 */
export const selectIsUnheard = (state: AppState) =>
  ['looking', 'callingOff'].includes(searchPhase(state)) &&
  !selectConfirmedEstimateId(state) &&
  !selectAwaitedBookingId(state);
