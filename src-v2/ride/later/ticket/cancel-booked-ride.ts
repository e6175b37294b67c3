import { getBookingFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { navigate } from '@/app/routes/navigate';
import { resetIds } from '@/app/session/booking-flow-actions';
import { store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isBetweenSearches } from '../../lead-rider';
import { cancelBooking } from '../../lifecycle/leaving/cancel-booking';

const data = {
  additionalInfo: 'Others',
  reasonCode: '',
  reasonStage: 'OnSearch',
  reallocate: false,
} as const;

/**
 * Cancels a ride that is booked for later. True when it is over; otherwise the rider has been told. `isKept`
 * says whether they have decided to keep the ride meanwhile.
 */
export async function cancelBookedRide(bookingId: string, isKept: () => boolean): Promise<boolean> {
  const outcome = await cancelBooking(bookingId, data, { isKept });
  if (outcome === 'kept' || outcome === 'notKnown') return false;
  const booking = selectBookingDetailsWithId(store.getState(), bookingId);
  const properties = { booking_id: bookingId, cancel_stage: 'scheduled' };
  if (outcome === 'done') logBookingFunnelEvent(getBookingFunnel(booking), 'cancelled', properties);
  resetIds(bookingId);
  return true;
}

/**
 * Leads home from a ride that is over. A trip that the rider is putting together stays,
 * as does a search for a driver.
 */
export function cancelScheduledRide() {
  if (isBetweenSearches(store.getState())) leaveSearch('sr_cancelScheduledRide');
  navigate('homeTab_homeScreen');
}
