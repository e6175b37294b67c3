import { Keyboard } from 'react-native';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { selectPresentRide } from '@/booking/rides';
import { selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { type SosRide, selectSos } from './sos-slice';

/** The ride of a booking, by default of the one that the rider has now. */
export function sosRideOf(state: AppState, bookingId = selectPresentRide(state)): SosRide {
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
