import { Keyboard } from 'react-native';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { isLongOver, selectPresentRide, selectRideInside, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectBookingWithId } from '@/booking/store/booking-selectors';
import { type SosRide, selectSos } from './sos-slice';

/**
 * The ride that an SOS is about: the one that the rider sits in, whatever they are looking at; else that of the booking on
 * screen; else the one that comes for them, or that they have just left. A booking that is off comes last: since the screen
 * was opened, another driver may have taken the ride over.
 */
export function sosRideOf(state: AppState, screenRide?: string): SosRide {
  const booking = selectBookingDetailsWithId(state, screenRide);
  const wished = isLongOver(booking) ? undefined : screenRide;
  const isOff = !!booking && stageOf(booking) === 'cancelled';
  const onScreen = isOff ? undefined : wished;
  const bookingId = selectRideInside(state, wished) ?? onScreen ?? selectPresentRide(state) ?? wished;
  const { rideId, left } = selectBookingWithId(state, bookingId);
  const id = rideId ?? left?.rideId;
  return { bookingId, rideId: id, isRideEnded: !!selectIsRideEndedWithId(state, id) };
}

/** Shows the SOS that is counting down or running, over whatever is open. */
export function openSosScreen() {
  const { bookingId = null, isRideEnded } = selectSos(store.getState());
  holdFront();
  clearFront();
  Keyboard.dismiss();
  popTo('safetyTools', { bookingId, isRideEnded });
}
