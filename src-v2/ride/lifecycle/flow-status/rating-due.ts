import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { endOf } from '@/booking/booking-kind';
import { selectNewFeatureFlags } from '@/config/selectors';

/** Whether a ride ended so long ago that the rider isn't asked for its rating any more. */
export function isTooOldToRate(booking: BookingAPIEntity): boolean {
  const { feedbackPendingExpiryTimeInMs } = selectNewFeatureFlags(store.getState());
  const end = endOf(booking);
  return end !== undefined && serverNow() - end > feedbackPendingExpiryTimeInMs;
}
