import { Keyboard } from 'react-native';
import { selectBookingId } from '@/app/rider/user-selectors';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import { isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { selectRunningBookingId } from '@/booking/running-ride';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { type SosRide, selectSos } from './sos-slice';

/** The ride that the rider is in, else the one that they have just left. A booking for later is neither. */
function selectPresentBookingId(state: AppState) {
  const id = selectBookingId(state);
  const inFront = selectBookingDetailsWithId(state, id);
  const running = selectRunningBookingId(state);
  if (!inFront || isUpcomingBooking(inFront)) return running;
  return isBookingOver(inFront.status) ? (running ?? id) : id;
}

/** The ride of a booking, by default of the one that the rider has now. */
export function sosRideOf(state: AppState, bookingId = selectPresentBookingId(state)): SosRide {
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
