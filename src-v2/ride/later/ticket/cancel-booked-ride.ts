import { getBookingFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { isBookingAlreadyCancelledError } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { tellOutcome, untilAnswered } from '@/payments/lost-answers/until-answered';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isBetweenSearches } from '../../lead-rider';

const data = {
  additionalInfo: 'Others',
  reasonCode: '',
  reasonStage: 'OnSearch',
  reallocate: false,
} as const;

/**
 * Cancels a ride that is booked for later. True when it is over; otherwise the rider has been told. `isKept` says
 * whether they have decided to keep the ride meanwhile.
 */
export async function cancelBookedRide(bookingId: string, isKept: () => boolean): Promise<boolean> {
  try {
    await untilAnswered(
      () => dispatch(bookingApi.endpoints.cancelBooking.initiate({ bookingId, data })).unwrap(),
      isKept,
    );
  } catch (error) {
    const isOver = isBookingAlreadyCancelledError(error);
    if (isOver) {
      resetIds(bookingId);
    } else {
      logger.warn('cancel ride error', error);
      tellOutcome(error, 'RidecancellationfailednPleaseretry', 2100);
    }
    return isOver;
  }
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  const properties = { booking_id: bookingId, cancel_stage: 'scheduled' };
  logBookingFunnelEvent(getBookingFunnel(booking), 'cancelled', properties);
  resetIds(bookingId);
  return true;
}

/** Leads home from a ride that is over. A trip that the rider is putting together stays, as does a search for a driver. */
export function cancelScheduledRide() {
  if (isBetweenSearches(store.getState())) leaveSearch('sr_cancelScheduledRide');
  navigate('homeTab_homeScreen');
}
