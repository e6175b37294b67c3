import { bookingJourney } from '@/app/analytics/telemetry/booking/booking-journey';
import type { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import { dispatch } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';

/** Fetches the whole booking, which the stores take over. Fails when the call does. */
export function fetchDetails(bookingId: string, trigger: DetailsFetchTrigger) {
  const request = dispatch(bookingApi.endpoints.getBookingDetails.initiate(bookingId, { track: false }));
  bookingJourney.noteDetailsRequested(bookingId, trigger, request.requestId);
  return request.unwrap();
}
