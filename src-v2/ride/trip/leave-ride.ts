import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { selectToken } from '@/app/rider/auth-slice';
import {
  selectActiveBookingIds,
  selectActiveRideSearchId,
  selectBookingId,
  selectRider,
} from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { forgetBooking } from '@/booking/store/booking-slice';
import { tellFailure } from '@/design/toast/tell-failure';
import { resumeSearch } from '../booking/open-ride';
import { returnToJourney, selectMultimodalProps } from '../journey-leg';
import { TripMode } from '../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../search/record/search-selectors';
import { isSosRunning } from './sos-running';

export type LeaveReason = 'completed' | 'cancelled' | 'driverCancelled' | 'reallocated';

/** The ride's live position is no longer shared. An alarm goes on until the rider ends it. */
export async function stopSharing(bookingId: string, on: string) {
  const state = store.getState();
  if (isSosRunning(state, bookingId) || !state.session.locationSharingContext) return;
  await quietly(`Failed to stop location service on ride ${on}:`, async () => {
    const { stopLocationSharing } = await import('@/safety/sharing/sharing-driver');
    if (!isSosRunning(store.getState(), bookingId)) await stopLocationSharing();
  });
}

/** Ends the ride on this device, and makes the home screen ready for the next one. */
export function endRide(bookingId: string, src: string) {
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.Home, src }));
  dispatch(sessionActions.clearSession());
  resetIds(bookingId);
}

/** The ride of a journey's leg leads back to that journey. */
export function returnHome(bookingId: string, src: string) {
  if (returnToJourney(src === 'ride_rated' ? 'completed' : 'open', bookingId)) return;
  endRide(bookingId, src);
  navigate('homeTab_homeScreen');
}

/** The search that the ride came from is still there: another ride is one press away. */
function offerAnotherRide(bookingId: string) {
  const state = store.getState();
  const { activeSearchId } = selectRider(state);
  resetIds(bookingId, { keepsSearch: true });
  dispatch(userActions.setSearchId({ id: selectToken(state), payload: activeSearchId }));
  const stage = activeSearchId ? BottomSheetStage.SearchErrorStates : BottomSheetStage.Home;
  dispatch(sessionActions.setBottomSheetStage({ stage, src: 'driver_cancelled' }));
  if (!activeSearchId) tellFailure('YourDriverCancelled', 5000);
  navigate('homeTab_homeScreen');
}

/** The ride has lost its driver, and the search for one goes on. */
function onFindAnotherDriver(bookingId: string) {
  const state = store.getState();
  const searchId = selectActiveRideSearchId(state);
  const [item] = selectSelectedPricingItems(state, searchId);
  const isFixedFare = !!item && item.tripMode !== TripMode.DynamicOffer;
  resetIds(bookingId, { keepsSearch: true });
  dispatch(forgetBooking({ id: bookingId }));
  // The next driver takes over the booking of a fixed fare; where drivers make offers there will be another one.
  void resumeSearch({
    source: 'ride_reallocated',
    searchId,
    bookingId: isFixedFare ? bookingId : undefined,
  });
}

const RATING = 'HomeTab/reviewAndFeedback';

const ways: Record<LeaveReason, (bookingId: string) => void> = {
  completed(bookingId) {
    // The ride that ends a journey is rated with the journey.
    if (selectMultimodalProps(store.getState(), bookingId)?.isLastMile)
      return void returnToJourney('completed', bookingId);
    logEvent('NAV_CROSS_TAB_POP_EXECUTING', { target: RATING });
    navigate('reviewAndFeedback', { bookingId });
  },
  cancelled(bookingId) {
    void stopSharing(bookingId, 'cancelled');
    returnHome(bookingId, 'rc_onRideConfirmedCancel');
  },
  driverCancelled(bookingId) {
    void stopSharing(bookingId, 'cancelled');
    if (returnToJourney('open', bookingId)) tellFailure('YourDriverCancelled', 5000);
    else offerAnotherRide(bookingId);
  },
  reallocated: onFindAnotherDriver,
};

/** The only way off the ride screen. A ride that was left already isn't left again. */
export function leaveRide(reason: LeaveReason, bookingId = selectBookingId(store.getState())) {
  if (bookingId && selectActiveBookingIds(store.getState()).includes(bookingId)) ways[reason](bookingId);
}
