import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import type { Id } from '@/app/store/keyed-slice';
import { wayBackOf } from './booking-kind';
import type { StopCondition } from './ride-record';
import { selectIsDriverSentAway, selectRideDetailsWithId, selectStopInfoWithId } from './ride-selectors';
import {
  selectBookedSourceWithId,
  selectBookedStopsWithId,
  selectBookingDetailsWithId,
  selectBookingWithId,
  selectRideIdWithBookingId,
} from './store/booking-selectors';

interface RideView {
  bookingId: Id;
  booking?: BookingAPIEntity;
  rideId?: string;
  /** Missing until a driver has taken the ride, and once the rider has sent them away. */
  ride?: RideAPIEntity;
  isDriverSentAway: boolean;
  source?: LocationObject;
  /** The last one is the destination. */
  stops: readonly LocationObject[];
  /** The way back of a round trip, once it has begun. */
  wayBack: readonly LocationObject[];
  /** Where the ride goes now. */
  headsFor: readonly LocationObject[];
  stopCondition?: StopCondition;
  /** What the rider tells the driver to start the ride. */
  startCode?: string;
}

/** A booking and its ride as one. */
export function useRide(bookingId: Id): RideView {
  const booking = useAppSelector(state => selectBookingDetailsWithId(state, bookingId));
  const isDriverSentAway = useAppSelector(state => selectIsDriverSentAway(state, bookingId));
  const lastRideId = useAppSelector(state => selectRideIdWithBookingId(state, bookingId));
  const rideId = isDriverSentAway ? undefined : lastRideId;
  const source = useAppSelector(state => selectBookedSourceWithId(state, bookingId));
  const stops = useAppSelector(state => selectBookedStopsWithId(state, bookingId));
  const otpCode = useAppSelector(state => selectBookingWithId(state, bookingId).otpCode);
  const ride = useAppSelector(state => selectRideDetailsWithId(state, rideId));
  const stopCondition = useAppSelector(state => selectStopInfoWithId(state, rideId));
  const wayBack = wayBackOf(ride, source);
  return {
    bookingId,
    booking,
    rideId,
    ride,
    isDriverSentAway,
    source,
    stops,
    wayBack,
    headsFor: wayBack.length > 0 ? wayBack : stops,
    stopCondition,
    startCode: getDisplayableRideOtp(ride, otpCode),
  };
}

/** A ride's own code goes before that of its booking, which the next driver may not know. */
export const getDisplayableRideOtp = (ride?: RideAPIEntity, otpCode?: string | null) =>
  ride?.rideOtp ?? otpCode ?? undefined;
