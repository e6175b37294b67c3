import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { isUpcomingBooking } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';

/** The booking has a driver, or a code with which the rider boards any car of the zone, and is not over yet. */
const isRunning = (booking?: BookingAPIEntity) =>
  !!booking &&
  (booking.status === 'TRIP_ASSIGNED' || booking.status === 'CONFIRMED') &&
  !isUpcomingBooking(booking);

/** The ride that the rider is in the middle of; the first of those asked for that isn't done with goes before. */
export function selectRunningBookingId(state: AppState, ...wantedIds: (string | undefined)[]) {
  const active = selectActiveBookingIds(state);
  return (
    wantedIds.find(id => id && active.includes(id)) ??
    active.find(id => isRunning(selectBookingDetailsWithId(state, id)))
  );
}
