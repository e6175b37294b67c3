import type { AppState } from '@/app/store/store';
import { selectIsRideEndedWithId } from '@/booking/ride-selectors';
import {
  isLongOver,
  selectPresentRides,
  selectRideInside,
  selectRidesJustLeft,
  selectRidesUnderWay,
  stageOf,
} from '@/booking/rides';
import {
  selectBookingDetailsWithId,
  selectBookingIdOfRide,
  selectBookingWithId,
} from '@/booking/store/booking-selectors';
import { isOwnRide, whoNeedsHelpOn } from '@/booking/who-rides';
import { type SosRide, selectIsSosRunning, selectSos } from './sos-slice';

const rideIdOf = (state: AppState, bookingId: string | undefined) => {
  const { rideId, left } = selectBookingWithId(state, bookingId);
  return rideId ?? left?.rideId;
};

/**
 * An SOS about who is in a ride; without one, about the rider wherever they are. One
 * that was raised before says when.
 */
export function rideOfSos(state: AppState, bookingId: string | undefined, raisedAt?: number): SosRide {
  const rideId = rideIdOf(state, bookingId);
  return {
    bookingId,
    rideId,
    isRideEnded: !!selectIsRideEndedWithId(state, rideId),
    passenger: whoNeedsHelpOn(state, bookingId, raisedAt),
  };
}

/**
 * The same for one that only the backend knew. Whether somebody else sits in its ride has
 * to be found out (`useWhoRides`).
 */
export function rideOfFoundSos(state: AppState, rideId: string | undefined): SosRide {
  return { ...rideOfSos(state, selectBookingIdOfRide(state, rideId)), rideId, passenger: 'unknown' };
}

/** Whether the running SOS is about this ride, and nobody knows yet who sits in it. */
export function selectIsSosOfUnknown(state: AppState, rideOfBooking: string | undefined) {
  const { rideId, passenger } = selectSos(state);
  return !!rideId && rideId === rideOfBooking && passenger === 'unknown' && selectIsSosRunning(state);
}

/**
 * The ride that an SOS is about: the one that the rider sits in, whatever they are looking at; else that of
 * the booking on screen, if it is on or has just ended; else the one that comes for them, or that they have
 * just left; else that of the booking on screen. The driver who has yet to come for somebody elsewhere comes
 * last. A booking without a driver has no ride that the safety team could find.
 */
export function sosRideOf(state: AppState, screenRide?: string): SosRide {
  const booking = selectBookingDetailsWithId(state, screenRide);
  const wished = isLongOver(booking) ? undefined : screenRide;
  // Another driver may have taken over a ride that is off.
  const isOff = !!booking && stageOf(booking) === 'cancelled';
  const near = isOff ? [] : [...selectRidesUnderWay(state), ...selectRidesJustLeft(state)];
  const isAboutRide = (id: string) => isOwnRide(state, id) || whoNeedsHelpOn(state, id) === 'other';
  const onScreen = near.find(id => id === wished && isAboutRide(id));
  const meant = [selectRideInside(state, wished), onScreen, ...selectPresentRides(state), wished];
  const bookingId = meant.find(id => rideIdOf(state, id)) ?? meant.find(id => id);
  return { ...rideOfSos(state, bookingId), isOnScreen: !!bookingId && bookingId === screenRide };
}
