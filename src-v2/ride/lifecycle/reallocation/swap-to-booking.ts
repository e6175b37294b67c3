import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { watchRider } from '@/app/rider/watch-rider';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { passOnUnsent } from '@/chat/send-message';
import { isRideOnScreen } from '../../shown-trip';
import { tellNextDriver } from '../news/ride-news';
import { keepFollowers, selectRideFollowers } from '../sharing/followers';

/** Lets a ride go on with another driver's booking, as if it had been that one all along. */
export function goOverTo(to: string, from: string) {
  const followers = selectRideFollowers(store.getState(), from);
  changeRider.replaceActiveBookingId({ from, to });
  passOnUnsent({ from, to });
  keepFollowers(followers, to);
}

/** Looks up that booking before, and tells the rider who comes. */
export async function swapToBooking(from: string, to: string, reason: string) {
  const isSameRider = watchRider();
  try {
    await dispatch(bookingApi.endpoints.getBookingDetails.initiate(to)).unwrap();
  } catch (error) {
    logger.logWarnWithPayload(`${reason}_swap_prefetch_failed`, reason, { to, error: String(error) });
  }
  if (!isSameRider()) return;
  goOverTo(to, from);
  // On the ride screen, a banner tells of a better driver.
  if (reason !== 'better_driver' || !isRideOnScreen(to)) tellNextDriver(to);
}
