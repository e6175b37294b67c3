import { getBookingFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { isBookingAlreadyCancelledError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { selectBookingId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { tellFailure } from '@/design/toast/tell-failure';
import { isWaitingForDriver } from '../../booking/driver-search/waiting-stages';

const data = {
  additionalInfo: 'Others',
  reasonCode: '',
  reasonStage: 'OnSearch',
  reallocate: false,
} as const;

const forget = (bookingId: string) =>
  dispatch(userActions.removeActiveBookingId({ id: selectToken(store.getState()), payload: bookingId }));

/** Cancels a ride that is booked for later. True when it is over; otherwise the rider has been told. */
export async function cancelBookedRide(bookingId: string): Promise<boolean> {
  try {
    await dispatch(bookingApi.endpoints.cancelBooking.initiate({ bookingId, data })).unwrap();
  } catch (error) {
    const isOver = isBookingAlreadyCancelledError(error);
    if (isOver) {
      forget(bookingId);
    } else {
      logger.warn('cancel ride error', error);
      tellFailure('RidecancellationfailednPleaseretry', 2100);
    }
    return isOver;
  }
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  const properties = { booking_id: bookingId, cancel_stage: 'scheduled' };
  logBookingFunnelEvent(getBookingFunnel(booking), 'cancelled', properties);
  forget(bookingId);
  return true;
}

/** Whether another ride is on, or drivers are being asked for one. */
function isAnotherRideOn(bookingId: string) {
  const state = store.getState();
  const current = selectBookingId(state);
  return isWaitingForDriver(state.session.bottomSheetStage) || (!!current && current !== bookingId);
}

/** Leads home from a ride that is over. What belongs to another ride, or a search that is running, stays. */
export function cancelScheduledRide(bookingId: string) {
  if (!isAnotherRideOn(bookingId)) {
    dispatch(sessionActions.clearSession(['currentLocation']));
    resetIds(null);
    gotoStage(BottomSheetStage.Home, 'sr_cancelScheduledRide');
  }
  navigate('homeTab_homeScreen');
}
