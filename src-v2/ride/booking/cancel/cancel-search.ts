import { getSearchFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking-funnel';
import { quietly } from '@/app/async/quietly';
import { selectBookingId, selectConfirmedEstimateId, selectSearchId } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { colors } from '@/design/tokens/colors';
import { TripMode } from '../../search/pricing-item';
import { selectSelectedPricingItems } from '../../search/search-selectors';
import { searchActions } from '../../search/search-slice';
import { resetIds } from '../booking-flow-actions';
import { callOffDrivers } from '../driver-search/call-off';
import { lookingForRidesActions } from '../driver-search/looking-for-rides-slice';
import { findActiveBooking } from '../find-active-booking';
import { openRide } from '../open-ride';
import { tellFailure } from '../tell-failure';

/** The rider is back at the ride options, with the same one chosen. */
export function backToRideOptions(source: string) {
  const state = store.getState();
  const id = selectSearchId(state);
  resetIds(selectBookingId(state), { keepsSearch: true });
  dispatch(lookingForRidesActions.searchReset());
  dispatch(searchActions.setIsSearchBoosted({ id, payload: false }));
  dispatch(searchActions.setIsEditClicked({ id, payload: false }));
  dispatch(searchActions.setCustomerTip({ id, payload: undefined }));
  dispatch(sessionActions.setBottomSheetStage({ stage: BottomSheetStage.ChooseRide, src: source }));
}

/** A driver was being assigned when the rider gave up: should the ride be there by now, it is opened. */
async function meetTheDriver() {
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      messageTextKey: 'FailedToCancelDriverAssignmentInProgress',
      backgroundColor: colors.yellow550,
      autoDismissAfter: 2100,
    }),
  );
  const booking = await quietly('No look for the booking:', findActiveBooking);
  if (booking) openRide(booking.id, 'booking_status');
}

/** Gives up the search for a driver. Until the backend agrees, the search stays as it is. */
export async function cancelSearch() {
  const state = store.getState();
  const [item] = selectSelectedPricingItems(state);
  const isOffered = !item || item.tripMode === TripMode.DynamicOffer;
  const bookingId = isOffered ? null : selectBookingId(state);
  const estimateId = item?.id ?? selectConfirmedEstimateId(state) ?? undefined;

  dispatch(lookingForRidesActions.searchCancelling(true));
  try {
    if (!(await callOffDrivers({ bookingId, estimateId }))) return await meetTheDriver();
    if (bookingId) {
      const { fareProductType, pickupTime } = state.session;
      const properties = { booking_id: bookingId, cancel_stage: 'searching' };
      logBookingFunnelEvent(getSearchFunnel(fareProductType, pickupTime !== null), 'cancelled', properties);
    }
    backToRideOptions('bsm_cancelEstimate');
  } catch (error) {
    console.warn('cancel search error : ', error);
    tellFailure('UnabletoperformtheactionPleasetryagain');
  } finally {
    dispatch(lookingForRidesActions.searchCancelling(false));
  }
}
