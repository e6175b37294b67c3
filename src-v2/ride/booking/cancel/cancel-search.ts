import { getSearchFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { quietly } from '@/app/async/quietly';
import { selectSearchId } from '@/app/rider/user-selectors';
import { forgetSearch, stopWaiting } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { findActiveBooking } from '@/booking/endpoints/find-active-booking';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';
import { tellOtherTabs } from '@/platform/storage/other-tabs';
import { returnToJourney } from '../../journey-leg';
import { depositBackOf, tellDepositBack } from '../../lifecycle/deposit/deposit-back';
import { searchedBooking, selectAsked, stopAskingAtPress } from '../../lifecycle/driver-search/call-off';
import { lookingForRidesActions } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { searchPhase } from '../../lifecycle/driver-search/phase';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';
import { isSearchedRide } from '../../lifecycle/news/ride-meant';
import { openFoundRide } from '../../lifecycle/open-ride';
import { isFixedFare } from '../../search/pricing/pricing-item';
import { chosenAmongFares } from '../../search/record/search-record';
import { selectSearch } from '../../search/record/search-selectors';
import { searchActions } from '../../search/record/search-slice';
import { returnToRental } from '../../search/rentals/rental-choice';
import { selectOpenRequest, takeBack } from '../confirm/open-request';

/** The search asks no driver any more, and is as it was before. */
function forgetWaiting() {
  const id = selectSearchId(store.getState());
  stopWaiting();
  tellOtherTabs('searchCalledOff', id);
  // Whoever followed an earlier ride has to be asked to follow the next one.
  dispatch(sessionActions.setFollowersToKeep([]));
  dispatch(searchActions.setPendingBoost({ id, payload: undefined }));
  dispatch(searchActions.setCustomerTip({ id, payload: undefined }));
}

/** The rider is back at the ride options, with the one chosen that they had chosen there. */
export function backToRideOptions(source: string) {
  forgetWaiting();
  if (returnToJourney(source === 'bsm_cancelEstimate' ? 'skipped' : 'open')) return;
  const state = store.getState();
  const search = selectSearch(state);
  const chosen = chosenAmongFares(search);
  const payload = chosen.length > 0 ? chosen : search.pricingItems.slice(0, 1);
  dispatch(searchActions.setSelectedPricingItems({ id: selectSearchId(state), payload }));
  // A fixed fare can't be booked twice, so new fares are searched for.
  if (payload[0] && isFixedFare(payload[0])) dispatch(sessionActions.setRetrySearch(true));
  gotoStage(BottomSheetStage.ChooseRide, source);
}

/** Leads back to the choice of places: a fixed fare can't be booked twice, so the rider searches again. */
function backToPlaces(bookingId: string) {
  const state = store.getState();
  const { fareProductType, pickupTime, chooseRideGoBackStage: stage } = state.session;
  const properties = { booking_id: bookingId, cancel_stage: 'searching' };
  logBookingFunnelEvent(getSearchFunnel(fareProductType, pickupTime !== null), 'cancelled', properties);
  forgetWaiting();
  if (returnToJourney('skipped')) return;
  dispatch(searchActions.setPricingItems({ id: selectSearchId(state), payload: [] }));
  forgetSearch();
  // A rental's hours and time are chosen on a screen of their own.
  if (state.session.goBackToRental) return returnToRental();
  gotoStage(stage ?? BottomSheetStage.Search, `bckPress_chooseRide${stage ?? ''}`);
}

/** A driver was being assigned when the rider gave up: should the ride be there by now, it is opened. */
async function meetTheDriver() {
  const booking = await quietly('No look for the booking:', () => findActiveBooking(isSearchedRide));
  if (booking) openFoundRide(booking.id, 'booking_status');
}

const refusedKey = 'UnabletoperformtheactionPleasetryagain';

/** Cancels the booking that waits for a driver. `watchSearch` sees by itself that one was over already. */
async function cancelAwaited(bookingId: string, isStillWaiting: () => boolean) {
  const deposit = depositBackOf(selectBookingDetailsWithId(store.getState(), bookingId), false);
  const outcome = await cancelBooking(bookingId, searchedBooking, { refusedKey });
  if (outcome === 'notKnown') dispatch(lookingForRidesActions.cancellationLost());
  // A push may have brought the rider to the ride meanwhile.
  if (outcome !== 'done' || !isStillWaiting()) return;
  backToPlaces(bookingId);
  tellDepositBack(deposit);
}

async function cancelEstimate(estimateId: string | null, isStillWaiting: () => boolean) {
  const stopped = await stopAskingAtPress(estimateId, refusedKey);
  if (stopped === 'notKnown') dispatch(lookingForRidesActions.cancellationLost());
  if (stopped === 'mayCome')
    showToast('FailedToCancelDriverAssignmentInProgress', {
      backgroundColor: colors.yellow550,
      durationMs: 2100,
    });
  if (!isStillWaiting()) return;
  if (stopped === 'done') backToRideOptions('bsm_cancelEstimate');
  else if (stopped === 'mayCome') await meetTheDriver();
}

/**
 * Gives up the search for a driver. The search stays as it is until the backend agrees. Does nothing while a
 * request for a ride still waits for its answer.
 */
export async function cancelSearch() {
  const state = store.getState();
  if (searchPhase(state) !== 'looking') return;
  const searchId = selectSearchId(state);
  const isStillWaiting = () => {
    const now = store.getState();
    return searchPhase(now) === 'callingOff' && selectSearchId(now) === searchId;
  };
  const { bookingId, estimateId } = selectAsked(state);
  const request = selectOpenRequest(state);
  if (request) takeBack(request);
  dispatch(lookingForRidesActions.searchCancelling(true));
  try {
    await (bookingId
      ? cancelAwaited(bookingId, isStillWaiting)
      : cancelEstimate(estimateId ?? request?.items[0].id ?? null, isStillWaiting));
    // There was no estimate to call off, and a booking may have come of it. Then its search comes back.
    if (request && isFixedFare(request.items[0])) dispatch(sessionActions.setRecallFlowStatus(true));
  } finally {
    dispatch(lookingForRidesActions.searchCancelling(false));
  }
}
