import type { AppState } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { selectIsSosRunning } from '@/safety/sos/sos-slice';

/** Whether the rider has raised an alarm that nobody has ended yet, be it sent or not. */
export function isSosRunning(state: AppState, bookingId: string): boolean {
  if (selectIsSosRunning(state) || state.session.locationSharingContext?.sosOrigin) return true;
  const { sosStatus } = selectBookingDetailsWithId(state, bookingId) ?? {};
  return sosStatus === 'Pending' || sosStatus === 'NotResolved';
}
