import { logEvent } from '@/app/analytics/log-event';
import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { quietly } from '@/app/async/quietly';
import { appMonitor } from '@/app/log/app-monitor';
import { logger } from '@/app/log/logger';
import { takeUnheard } from '@/app/push/push-intake';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { RideChecksType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { rideThatCounts } from '@/booking/booking-kind';
import { notificationConcernsCurrentRide, selectRideNamed } from '@/booking/ride-named';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { successorOf } from './better-driver-slice';
import { fetchDetails } from './fetch-details';

/** These pushes say that the booking has changed, but not how. */
const newsOfRide = ['DRIVER_ASSIGNMENT', 'TRIP_STARTED', 'TRIP_FINISHED', 'TRIP_UPDATED'];

/** By type of push: what it asks a rider whose ride stands still or leaves its route. */
export const rideChecks: Partial<Record<string, RideChecksType>> = {
  SAFETY_ALERT_DEVIATION: RideChecksType.RideDeviation,
  SAFETY_ALERT_RIDE_STOPPAGE: RideChecksType.RideStoppage,
};

const tellNewVehicleType = () => showToast('CabTypeUpdated', { tone: 'success', durationMs: 1500 });

/** Why the ride screen is left at a status of the booking; nothing while the ride goes on. */
function decideRideScreenAction(bookingStatus?: string) {
  if (bookingStatus === 'REALLOCATED') return 'ON_REALLOCATION';
  return bookingStatus === 'CANCELLED' ? 'ON_RIDE_CANCELLED' : undefined;
}

/**
 * A push says that the ride has lost its driver. It may be late or about another ride, so the backend is
 * asked; its answer reaches the stores, and with them whoever follows the ride.
 */
async function confirmEnd(bookingId: string, message: PushMessage) {
  const { type: notificationType, ride: entityIds = '' } = message;
  const note = (name: string, payload: object) =>
    appMonitor.addEvent('reallocation', name, { notificationType, bookingId, ...payload });

  if (notificationType === 'REALLOCATE_PRODUCT')
    logEvent('VR_USER_RIDE_REALLOCATED', { bookingId: entityIds });
  else if (entityIds === bookingId) logEvent('VR_USER_RIDE_CANCELLED_BY_DRIVER', { bookingId });

  const rideId = selectRideIdWithBookingId(store.getState(), bookingId);
  if (!notificationConcernsCurrentRide(message, rideId, bookingId)) {
    note('skipped_other_ride', { entityIds, rideId });
    return;
  }
  try {
    const booking = await fetchDetails(bookingId, DetailsFetchTrigger.Notification);
    const supersededByBookingId = successorOf(store.getState(), booking);
    if (supersededByBookingId) {
      note('swap_ignored', { supersededByBookingId });
      return;
    }
    const { status: bookingStatus } = booking;
    const action = decideRideScreenAction(bookingStatus);
    const rideStatus = rideThatCounts(booking)?.status;
    note(action ? 'server_confirmed' : 'stale_ignored', { bookingStatus, rideStatus, action });
  } catch (error) {
    note('confirm_failed', { error: String(error) });
    logger.logDebug('[RideConfirmed] teardown confirm fetch failed; staying on ride', 'RideConfirmed');
  }
}

/**
 * Asks whether the rider is safe in the ride that a push names, which comes to the front: an SOS from there
 * is about that ride. A push that names none of them is about the one that they have now.
 */
export function askIfSafe(check: RideChecksType, message: PushMessage) {
  const state = store.getState();
  const named = selectRideNamed(state, message);
  if (named) changeRider.setBookingId(named);
  dispatch(sessionActions.setRideCheckType(check, named ?? selectRidesUnderWay(state)[0] ?? null));
}

/** What was the matter then may be so still. */
const MISSED_FOR_MS = 30 * 60_000;

/** A ride may have left its route while the app was closed. */
export function askWhatWasMissed() {
  for (const message of takeUnheard(Object.keys(rideChecks), MISSED_FOR_MS)) {
    const check = rideChecks[message.type];
    if (check !== undefined && selectRidesUnderWay(store.getState()).length > 0) askIfSafe(check, message);
  }
}

/** Does what a push message means for the ride on screen. */
export async function takeRidePush(bookingId: string, message: PushMessage) {
  const { type, payload } = message;
  const rideCheckType = rideChecks[type];
  if (rideCheckType !== undefined) askIfSafe(rideCheckType, message);
  if (type === 'REALLOCATE_PRODUCT' || type === 'CANCELLED_PRODUCT') await confirmEnd(bookingId, message);
  if (!newsOfRide.includes(type)) return;
  if (payload.notification_json.includes('Service tier changed')) tellNewVehicleType();
  await quietly('The booking could not be fetched after a push:', () =>
    fetchDetails(bookingId, DetailsFetchTrigger.Notification),
  );
}
