import type { AppState } from '@/app/store/store';
import { selectBookingDetailsWithId } from '../booking/store/booking-selectors';

/** Whether the rider has raised an alarm that nobody has ended yet. */
export function isSosRunning(state: AppState, bookingId: string): boolean {
  const { locationSharingContext } = state.session;
  const { sosStatus } = selectBookingDetailsWithId(state, bookingId) ?? {};
  return (
    locationSharingContext?.sosOrigin === 'SOS' || sosStatus === 'Pending' || sosStatus === 'NotResolved'
  );
}
