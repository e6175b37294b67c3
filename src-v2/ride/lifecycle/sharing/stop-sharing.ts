import { quietly } from '@/app/async/quietly';
import { sessionActions } from '@/app/session/session-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectOwnRides } from '@/booking/rides';
import { isOwnRide, seemsToHaveStayed } from '@/booking/who-rides';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { getCurrentLocation } from '@/places/location/current-position';
import { selectJourneyToGoOn } from '../../journey-leg';
import { isSosRunning } from '../../sos-running';

/** The sharing that no SOS has begun, be it that one runs over it. */
function selectPlainSharing({ session: { locationSharingContext: sharing } }: AppState) {
  return sharing?.sosOrigin ? sharing.earlier : sharing;
}

/** An SOS takes up again what was shared before it, also when the ride has ended meanwhile. */
function stopSharingAfterSos(bookingId: string, on: string) {
  const { locationSharingContext: sharing } = store.getState().session;
  const before = selectPlainSharing(store.getState());
  if (!sharing || !before) return;
  const noted = { ...before, endedBookingId: bookingId };
  dispatch(
    sessionActions.setLocationSharingContext(sharing === before ? noted : { ...sharing, earlier: noted }),
  );
  const stopLooking = store.subscribe(() => {
    const state = store.getState();
    if (isSosRunning(state, bookingId)) return;
    stopLooking();
    if (selectPlainSharing(state)?.sosId === before.sosId) void stopSharing(bookingId, on);
  });
}

/** For a restart during the SOS. */
export function goOnStoppingSharing() {
  const { endedBookingId } = selectPlainSharing(store.getState()) ?? {};
  if (endedBookingId) void stopSharing(endedBookingId, 'ended');
}

/**
 * Stops sharing the rider's position with the end of a ride of their own, unless another one or the rest of a
 * journey still needs it, or until then an SOS.
 */
export async function stopSharing(bookingId: string, on: string) {
  const state = store.getState();
  if (!isOwnRide(state, bookingId)) return;
  const isInOtherRide = selectOwnRides(state).some(id => id !== bookingId);
  const journey = selectJourneyToGoOn(state, bookingId);
  const isUnderWay = isInOtherRide || (!!journey && !journey.isLastMile);
  const sharing = state.session.locationSharingContext;
  if (isUnderWay || !sharing) return;
  if (isSosRunning(state, bookingId)) return stopSharingAfterSos(bookingId, on);
  await quietly(`Failed to stop location service on ride ${on}:`, async () => {
    const { endSharingWithRide } = await import('@/safety/sharing/sharing-driver');
    const { goOnSharing } = await import('@/safety/sharing/start-sharing');
    const phone = await getCurrentLocation().catch(() => undefined);
    if (phone && seemsToHaveStayed(state, bookingId, fromLatLng(phone.coords))) return;
    const isStillOn = store.getState().session.locationSharingContext?.sosId === sharing.sosId;
    if (isStillOn && !isSosRunning(store.getState(), bookingId)) await endSharingWithRide(goOnSharing);
  });
}
