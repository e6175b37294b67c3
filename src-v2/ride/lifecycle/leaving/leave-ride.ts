import { logEvent } from '@/app/analytics/log-event';
import { selectActiveBookingIds, selectBookingId } from '@/app/rider/user-selectors';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { isSearchRunning } from '@/app/session/driver-search';
import { store } from '@/app/store/store';
import { isRideOnScreen } from '@/booking/ride-on-screen';
import { isLongCalledOff, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { returnToJourney, selectJourneyToGoOn } from '../../journey-leg';
import { isBetweenSearches, isFrontTaken, leadRider } from '../../lead-rider';
import { depositThatComesBack } from '../deposit/deposit-step';
import { isTooOldToRate } from '../flow-status/rating-due';
import { tellRideNews } from '../news/ride-news';
import { stopSharing } from '../sharing/stop-sharing';
import { leaveAside } from './leave-aside';
import { findNextDriver, offerAnotherRide, tellDriverCancelled } from './lost-driver';

export type LeaveReason = 'completed' | 'cancelled' | 'driverCancelled' | 'reallocated';

/** Ends the ride on this device. The next one that is being put together, or looked for, stays as it is. */
export function endRide(bookingId: string, src: string) {
  if (isBetweenSearches(store.getState())) leaveSearch(src);
  resetIds(bookingId);
}

/** Leads home, or from the ride of a journey's leg back to that journey. */
export function returnHome(bookingId: string, src: string) {
  if (returnToJourney(src === 'ride_rated' ? 'completed' : 'open', bookingId)) return;
  endRide(bookingId, src);
  navigate('homeTab_homeScreen');
}

const RATING = 'HomeTab/reviewAndFeedback';

const ways: Record<LeaveReason, (bookingId: string) => void> = {
  completed(bookingId) {
    const leg = selectJourneyToGoOn(store.getState(), bookingId);
    // A rider who is looking at the journey goes on to its next leg, and can rate the ride there.
    if (leg && !leg.isLastMile && !isRideOnScreen(bookingId)) return resetIds(bookingId);
    const to = () => {
      const booking = selectBookingDetailsWithId(store.getState(), bookingId);
      // It may have been rated in another tab, or on another phone, or have ended days ago behind a locked one.
      if (booking && (stageOf(booking) === 'rated' || isTooOldToRate(booking)))
        return isRideOnScreen(bookingId)
          ? returnHome(bookingId, 'ride_rated')
          : endRide(bookingId, 'ride_rated');
      // The ride that ends a journey is rated with the journey.
      if (leg?.isLastMile && returnToJourney('completed', bookingId)) return;
      logEvent('NAV_CROSS_TAB_POP_EXECUTING', { target: RATING });
      navigate('reviewAndFeedback', { bookingId });
    };
    leadRider('rideEnded', { bookingId, to });
  },
  cancelled(bookingId) {
    void stopSharing(bookingId, 'cancelled');
    // The answer may take long, and another phone can cancel, too: the rider may be buying a ticket by then.
    leadRider('rideCancelled', { bookingId, to: () => returnHome(bookingId, 'rc_onRideConfirmedCancel') });
  },
  driverCancelled(bookingId) {
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    const isOldNews = !!booking && isLongCalledOff(booking);
    void stopSharing(bookingId, 'cancelled');
    if (isOldNews) returnHome(bookingId, 'driver_cancelled');
    else if (returnToJourney('open', bookingId)) tellDriverCancelled(booking);
    else offerAnotherRide(bookingId);
    if (booking && (isOldNews || depositThatComesBack(booking))) tellRideNews('cancelled', booking);
  },
  reallocated: bookingId => void findNextDriver(bookingId),
};

/**
 * The only way off the ride screen. A ride that was left already isn't left again, and one that ends beside another
 * ride or a running search disturbs neither.
 */
export function leaveRide(reason: LeaveReason, bookingId: string) {
  const state = store.getState();
  if (!selectActiveBookingIds(state).includes(bookingId)) return;
  if (reason === 'driverCancelled' && isFrontTaken()) {
    tellDriverCancelled(selectBookingDetailsWithId(state, bookingId));
    return void leadRider('rideCancelled', { bookingId, to: () => leaveRide(reason, bookingId) });
  }
  const isAside = selectBookingId(state) !== bookingId || isSearchRunning();
  if (isAside && reason !== 'completed') leaveAside(reason, bookingId);
  else ways[reason](bookingId);
}
