import { Keyboard } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectBookingId } from '@/app/rider/user-selectors';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { type AppState, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import { selectRunningBookingId } from '@/booking/running-ride';
import { selectBookingDetailsWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { type SosRide, selectSos } from './sos-slice';

/** For so long after a ride, an SOS may be about its driver. Later it is one outside a ride, of which all contacts hear. */
const JUST_LEFT_MS = 15 * 60_000;

function hasLeftLongAgo({ rideEndTime, rideList }: BookingAPIEntity) {
  const end = Date.parse(rideEndTime ?? rideList[0]?.rideEndTime ?? '');
  return serverNow() - end > JUST_LEFT_MS;
}

/** The ride that the rider is in, else the one that they have just left. A booking for later is neither. */
function selectPresentBookingId(state: AppState) {
  const id = selectBookingId(state);
  const inFront = selectBookingDetailsWithId(state, id);
  const running = selectRunningBookingId(state);
  if (!inFront || isUpcomingBooking(inFront)) return running;
  if (!isBookingOver(inFront.status)) return id;
  // A ride stays in front until it is rated, for a day at most.
  return running ?? (hasLeftLongAgo(inFront) ? undefined : id);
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
