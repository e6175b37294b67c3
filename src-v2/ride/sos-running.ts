import type { AppState } from '@/app/store/store';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { selectReports } from '@/safety/sos/reports-slice';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';

/**
 * Whether the rider has raised an alarm that nobody has ended yet, be it sent or not. The booking tells of an
 * open SOS also after a mere call for help.
 */
export function isSosRunning(state: AppState, bookingId: string): boolean {
  if (selectIsSosRunning(state) || state.session.locationSharingContext?.sosOrigin) return true;
  const rideId = selectRideIdWithBookingId(state, bookingId);
  if (rideId && selectReports(state).some(report => report.rideId === rideId)) return false;
  const { sosStatus } = selectBookingDetailsWithId(state, bookingId) ?? {};
  return sosStatus === 'Pending' || sosStatus === 'NotResolved';
}

/**
 * Only the rating of the ride is left. One that was cancelled isn't done with: another driver may take it.
 */
export const isDoneBesidesRating = (state: AppState, bookingId: string) =>
  selectBookingDetailsWithId(state, bookingId)?.status === 'COMPLETED' && !isSosRunning(state, bookingId);

export const unlessDone = (state: AppState, bookingId?: string | null) =>
  bookingId && isDoneBesidesRating(state, bookingId) ? undefined : bookingId;
