import { Keyboard } from 'react-native';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { selectPresentRide, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { type SosRide, selectSos } from './sos-slice';

/**
 * The ride of a booking, by default of the one that the rider has now. That one also takes the place of a booking that is off:
 * since the screen was opened, another driver may have taken the ride over.
 */
export function sosRideOf(state: AppState, wished?: string): SosRide {
  const booking = selectBookingDetailsWithId(state, wished);
  const isOff = !!booking && stageOf(booking) === 'cancelled';
  const bookingId = (isOff ? undefined : wished) ?? selectPresentRide(state) ?? wished;
  const rideId = selectRideIdWithBookingId(state, bookingId) ?? undefined;
  return { bookingId: bookingId ?? undefined, rideId, isRideEnded: !!selectIsRideEndedWithId(state, rideId) };
}

/** Keeps a ride that ends or is resumed from covering an SOS. The rider can still open screens. */
export const keepSosInFront = () => holdFront(['SafetyTab', 'ProfileTab']);

/** Shows the SOS that is counting down or running, over whatever is open. */
export function openSosScreen() {
  const { bookingId = null, isRideEnded } = selectSos(store.getState());
  keepSosInFront();
  clearFront();
  Keyboard.dismiss();
  popTo('safetyTools', { bookingId, isRideEnded });
}
