import { safeJsonParse } from '@/app/log/safe-json-parse';
import { serverNow } from '@/app/time/each-second';
import { getTimeDifferenceInSecondsBwTwoDates } from '@/app/time/time-of-day';
import { SHOW_RIDE_ASSIGNED_TIME_IN_MIN } from '@/config/shared-constants';
import type { HostEvents } from '@/platform/host/host-events';
import { openRide } from '../open-ride';

interface AssignedRide {
  bookingId?: string;
  rideTime?: string;
  isScheduledBooking?: boolean;
}

const secondsUntil = (time = '') =>
  getTimeDifferenceInSecondsBwTwoDates(new Date(serverNow()).toISOString(), time);

/** Brings the rider to the ride of which a push tells. A ride for later can wait until its time is near. */
export function openPushedRide(push: HostEvents['onFCMReceived']) {
  if (push.notification_type !== 'DRIVER_ASSIGNMENT') return;
  const told = safeJsonParse<AssignedRide | null>(push.entity_data, null, 'driverAssignmentNotification');
  const isNow =
    !told?.isScheduledBooking || secondsUntil(told.rideTime) <= SHOW_RIDE_ASSIGNED_TIME_IN_MIN * 60;
  if (told?.bookingId && isNow) openRide(told.bookingId, 'fcm');
}
