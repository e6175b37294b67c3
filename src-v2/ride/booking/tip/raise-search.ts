import { watchPress } from '@/app/async/watch-press';
import { selectSearchId } from '@/app/rider/user-selectors';
import { resetIds } from '@/app/session/booking-flow-actions';
import { driverSearch } from '@/app/session/driver-search';
import { BottomSheetStage } from '@/app/session/session-enums';
import { dispatch, store } from '@/app/store/store';
import { searchedBooking, selectAsked, stopAskingAtPress } from '../../lifecycle/driver-search/call-off';
import { endSearch } from '../../lifecycle/driver-search/end-search';
import { notePendingBoost } from '../../lifecycle/driver-search/pending-boost';
import { searchPhase } from '../../lifecycle/driver-search/phase';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';
import { TripMode } from '../../search/pricing/pricing-item';
import type { Boost } from '../../search/record/search-record';
import { searchActions } from '../../search/record/search-slice';
import { confirmRide } from '../confirm/confirm-ride';

const isLooking = () => store.getState().session.bottomSheetStage === BottomSheetStage.LookingForRides;

/**
 * Cancels the booking that waits for its next driver. What follows for one that was over
 * already, the search finds out.
 */
async function cancelWaiting(bookingId: string): Promise<boolean> {
  const refusedKey = 'FailedtochangenPleaseretry';
  if ((await cancelBooking(bookingId, searchedBooking, { refusedKey })) !== 'done') return false;
  resetIds(bookingId);
  // The estimate that is asked for next may still name it.
  dispatch(searchActions.bookingLost({ id: selectSearchId(store.getState()), payload: bookingId }));
  return true;
}

/**
 * True when no driver is asked any more, nothing while nobody can tell.
 * Otherwise the search goes on as it was.
 */
async function freeTheSearch(isStillMeant: () => boolean): Promise<boolean | undefined> {
  const { estimateId, bookingId } = selectAsked(store.getState());
  if (bookingId) return cancelWaiting(bookingId);
  const stopped = await stopAskingAtPress(estimateId, 'FailedtochangenPleaseretry', () => !isStillMeant());
  return stopped === 'notKnown' ? undefined : stopped === 'done';
}

/**
 * Asks drivers once more for the search on screen, with other vehicles or another tip, and tells whether they
 * are asked. The search changes only once the backend has agreed.
 */
export async function raiseSearch(boost: Boost): Promise<boolean> {
  const state = store.getState();
  const phase = searchPhase(state);
  if (phase === 'asking' || phase === 'callingOff') return false;
  const searchId = selectSearchId(state);

  if (isLooking()) {
    dispatch(driverSearch.asked({ searchId }));
    notePendingBoost(searchId, boost);
    const isStillMeant = watchPress();
    // Otherwise two drivers could be on their way. Meanwhile a push may have opened the ride.
    const isFree = (await freeTheSearch(isStillMeant)) && isLooking();
    if (!isFree || !isStillMeant()) {
      // Kept while nobody knows whether the drivers are called off: if they are,
      // the rider is offered it again.
      if (isFree !== undefined) notePendingBoost(searchId, undefined);
      dispatch(driverSearch.answered({ searchId }));
      if (isFree) endSearch({ type: 'expired' }, TripMode.DynamicOffer);
      return false;
    }
  }
  const isAsked = await confirmRide(boost);
  if (!isAsked && isLooking()) endSearch({ type: 'expired' }, TripMode.DynamicOffer);
  return isAsked;
}
