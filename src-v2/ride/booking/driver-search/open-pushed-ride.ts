import { safeJsonParse } from '@/app/log/safe-json-parse';
import { selectActiveBookingIds, selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import type { HostEvents } from '@/platform/host/host-events';
import { openRide } from '../open-ride';

interface AssignedRide {
  bookingId?: string;
  rideTime?: string;
  isScheduledBooking?: boolean;
}

/** The ride that has found its driver, as a push tells it. */
export const assignedRideIn = ({ notification_type, entity_data }: HostEvents['onFCMReceived']) =>
  notification_type === 'DRIVER_ASSIGNMENT'
    ? safeJsonParse<AssignedRide | null>(entity_data, null, 'driverAssignmentNotification')
    : null;

/**
 * Whether a ride from a push is the one for which a driver is looked for here. Only one ride for now is
 * possible at a time, so an unknown ride must be that one, unless it is already over.
 */
export function isSearchedRide({ id, isScheduled }: { id: string; isScheduled?: boolean }): boolean {
  const state = store.getState();
  if (id === selectAwaitedBookingId(state)) return true;
  const isKnown = selectActiveBookingIds(state).includes(id);
  return !isScheduled && !isKnown && !isBookingOver(selectBookingDetailsWithId(state, id)?.status);
}

/** Brings the rider to the ride of which a push tells, when its driver was looked for here. */
export function openPushedRide(push: HostEvents['onFCMReceived']) {
  const { bookingId: id, isScheduledBooking: isScheduled } = assignedRideIn(push) ?? {};
  if (id && isSearchedRide({ id, isScheduled })) openRide(id, 'fcm');
}
