import type { BookingAPIEntity } from '@/api/entities/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { isUpcomingBooking } from '../booking/booking-kind';
import { selectBookingDetailsWithId } from '../booking/store/booking-selectors';

/** The booking has a driver, or a code with which the rider boards any car of the zone, and is not over yet. */
const isRunning = (booking?: BookingAPIEntity) =>
  !!booking &&
  (booking.status === 'TRIP_ASSIGNED' || booking.status === 'CONFIRMED') &&
  !isUpcomingBooking(booking);

/** The ride that the rider is in the middle of; the one asked for, as long as it is not done with. */
export function selectRunningBookingId(state: AppState, wantedId?: string): string | undefined {
  const active = selectActiveBookingIds(state);
  if (wantedId && active.includes(wantedId)) return wantedId;
  return active.find(id => isRunning(selectBookingDetailsWithId(state, id)));
}
