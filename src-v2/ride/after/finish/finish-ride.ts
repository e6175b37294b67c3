import { api } from '@/app/http/api';
import { changeRider } from '@/app/rider/change-rider';
import { selectBookingId } from '@/app/rider/user-selectors';
import { navigationRef } from '@/app/routes/navigation-ref';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, store } from '@/app/store/store';
import { NOT_RATED } from '@/booking/ride-record';
import { selectAppConfig } from '@/config/selectors';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { hearOtherTabs, tellOtherTabs } from '@/platform/storage/other-tabs';
import { sosActions } from '@/safety/sos/sos-slice';
import { triggerAppReviewNativePopup, triggerIfEligible } from '@/support/app-review/app-review';
import { legRideEnded, returnToJourney, selectJourneyToGoOn } from '../../journey-leg';
import { isBetweenSearches } from '../../lead-rider';
import { flowStatusApi } from '../../lifecycle/flow-status/flow-status-endpoints';
import { endRide, returnHome } from '../../lifecycle/leaving/leave-ride';
import { completeFirstRide } from './first-ride';

const GOOD_RATING = 4;

/** Asks a rider who liked the ride to review the app in the store. */
function askForReview() {
  if (selectAppConfig(store.getState()).flowConfig.showReviewPrePrompt) triggerIfEligible(true);
  else void triggerAppReviewNativePopup();
}

/** The ride may have earned some, so offers, earnings and rewards are asked for anew. */
const earnRewards = () => dispatch(api.util.invalidateTags(['Rewards']));

/** Puts away what belonged to the ride and brings the rider home. Money to collect comes first. */
export function finishRide(bookingId: string, rating = NOT_RATED) {
  tellOtherTabs('rideFinished', bookingId);
  earnRewards();
  // A journey that goes on must not be held up by the store's review or a first ride's earnings.
  if (selectJourneyToGoOn(store.getState(), bookingId)?.isLastMile === false)
    return void returnToJourney('completed', bookingId);

  // Clears the payment method, unless the rider has already chosen it for the next trip.
  if (isBetweenSearches(store.getState())) changeRider.setSelectedPaymentMethod(null);
  dispatch(sosActions.resetSosState());

  const collectEarnings = refsContext.collectReferralEarningModalRef.current;
  if (completeFirstRide() && collectEarnings) {
    resetIds(bookingId);
    collectEarnings.present();
  } else {
    returnHome(bookingId, 'ride_rated');
  }
  if (rating >= GOOD_RATING) askForReview();
}

// Another tab of the browser asks for the same stars.
hearOtherTabs<string>('rideFinished', bookingId => {
  const { name, params = {} } = navigationRef.getCurrentRoute() ?? {};
  const isAsked = name === 'reviewAndFeedback' && 'bookingId' in params && params.bookingId === bookingId;
  if (isAsked) returnHome(bookingId, 'ride_rated');
});

/**
 * Ends a ride whose rider left the review while the rating was sent. The rider stays on the current screen,
 * and a later ride is left alone.
 */
export function finishRideInBackground(bookingId: string) {
  earnRewards();
  const state = store.getState();
  if (selectJourneyToGoOn(state, bookingId)) dispatch(legRideEnded('completed'));
  if (selectBookingId(state) === bookingId) endRide(bookingId, 'ride_rated');
  else resetIds(bookingId);
}

/** The rider doesn't want to rate the ride. The backend is told, so that it doesn't ask again. */
export function skipRating(bookingId: string) {
  const { frontendNotifyEventPost } = flowStatusApi.endpoints;
  void dispatch(frontendNotifyEventPost.initiate({ event: 'RATE_DRIVER_SKIPPED' }, { track: false }));
  finishRide(bookingId);
}
