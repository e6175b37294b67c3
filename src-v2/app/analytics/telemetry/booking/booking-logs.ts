/*
 * Logs what the booking list, status and details calls returned, each with its request id. The
 * details log also works with `bookingJourney`: it looks up why the request was made, then reports
 * the answer back to the visit being measured.
 */
import { logger } from '../../../log/logger';
import { logEvent } from '../../log-event';
import { withoutAbsent } from '../journey-event';
import { bookingJourney } from './booking-journey';

/** What the booking calls answered, told with the id of the call. */

export function logBookingListResponse(answer: { list?: readonly { status?: string }[] }, requestId: string) {
  // An empty or absent list is logged with count 0 and without a `booking_status` key.
  const [first] = answer.list ?? [];
  logEvent('VR_USER_BOOKING_LIST', {
    req_id: requestId,
    list_count: answer.list?.length ?? 0,
    has_booking: first ? 1 : 0,
    ...(first && { booking_status: first.status }),
  });
}

interface BookingStatus {
  bookingStatus: string;
  rideStatus?: string;
  stopInfo?: readonly unknown[];
  isBookingUpdated: boolean;
}

export function logBookingStatusResponse(status: BookingStatus, requestId: string) {
  // A missing `stopInfo` counts as an empty list and is logged as '0'.
  const { bookingStatus, rideStatus, stopInfo = [], isBookingUpdated } = status;
  const ride = rideStatus ? ` ride_status=${rideStatus}` : '';
  logger.logInfoWithPayload(
    `booking_status=${bookingStatus}${ride} req_id=${requestId}`,
    'booking_status_resp',
    withoutAbsent({
      req_id: requestId,
      booking_status: bookingStatus,
      has_stop_info: stopInfo.length > 0 ? '1' : '0',
      is_booking_updated: String(isBookingUpdated),
      ride_status: rideStatus,
    }),
  );
}

export function logBookingDetailsResponse(
  booking: { id: string; status?: string; rideList: readonly unknown[] },
  requestId: string,
) {
  const hasRide = booking.rideList.length > 0;
  logEvent(
    'VR_USER_BOOKING_DETAILS_RESP',
    withoutAbsent({
      req_id: requestId,
      booking_id: booking.id,
      booking_status: booking.status,
      has_ride: hasRide ? 1 : 0,
      trigger: bookingJourney.triggerForRequest(requestId),
    }),
  );
  // Must follow the log above: it forgets the request's trigger, which `triggerForRequest` would
  // then no longer find.
  bookingJourney.noteDetailsResponse(booking.id, requestId, hasRide);
}
