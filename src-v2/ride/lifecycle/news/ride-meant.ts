import type { PushMessage } from '@/app/push/push-message';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { isFarOff } from '@/booking/booking-kind';
import { lostBookingIdsOf } from '../driver-search/lost-bookings';
import { selectMayBeFound } from '../driver-search/phase';
import { selectIsSilentReallocationActive } from '../reallocation/silent-reallocation';

/**
 * Whether a ride with a driver is the one for which a driver is looked for here. Only one ride for now is
 * possible at a time, so an unknown ride must be that one, unless it is already over.
 */
export function isSearchedRide({ id, isScheduled }: { id: string; isScheduled?: boolean }): boolean {
  const state = store.getState();
  if (id === selectAwaitedBookingId(state)) return true;
  const isKnown = selectActiveBookingIds(state).includes(id);
  return !isScheduled && !isKnown && !lostBookingIdsOf(state).includes(id);
}

/**
 * Which ride has found its driver, as a push tells it: that of the search on this phone, another one of the
 * rider's, or one that was booked elsewhere.
 */
export function rideMeant({ type, bookingId, isScheduled, rideTime }: PushMessage) {
  if (type !== 'DRIVER_ASSIGNMENT' || !bookingId) return undefined;
  const state = store.getState();
  const isSoon = !isScheduled || !isFarOff(rideTime);
  if (isSoon && selectMayBeFound(state) && isSearchedRide({ id: bookingId, isScheduled }))
    return { bookingId, is: 'searched' } as const;
  const known = selectActiveBookingIds(state);
  if (known.includes(bookingId)) return { bookingId, is: 'known' } as const;
  // `useSilentReallocationSwap` goes over to the next driver of a silent change.
  const isSilentChange = !isScheduled && known.some(id => selectIsSilentReallocationActive(state, id));
  return isSilentChange ? undefined : ({ bookingId, is: 'new' } as const);
}
