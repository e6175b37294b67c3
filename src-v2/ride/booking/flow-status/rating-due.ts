import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectNewFeatureFlags } from '@/config/selectors';

/** Whether a ride ended so long ago that the rider isn't asked for its rating any more. */
export function isTooOldToRate({ rideEndTime, rideList }: BookingAPIEntity): boolean {
  const { feedbackPendingExpiryTimeInMs } = selectNewFeatureFlags(store.getState());
  const end = rideEndTime ?? rideList[0]?.rideEndTime;
  return !!end && serverNow() - Date.parse(end) > feedbackPendingExpiryTimeInMs;
}
