/*
 * Works out a ride's stage again as time passes, from the booking, the ride, its stops and the
 * waiting terms. A driver sent away replaces the computed stage, and an end that went unheard
 * replaces both.
 */
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useRide } from '@/booking/use-ride';
import { selectWaitingTerms } from '../fares/waiting-terms';
import { isEndUnheard, silenceOf } from './last-heard';
import { rideStage } from './ride-stage';
import { RideStatus } from './ride-status';
import { mapToModernRideStatus } from './stage-table';

/** The stage of a booking's ride. It can change with time alone. The caller renders only when it does. */
export function useRideStatus(bookingId: string) {
  const { booking, ride, isDriverSentAway, stops, stopCondition } = useRide(bookingId);
  return useEachSecond(() => {
    const stage = isDriverSentAway
      ? RideStatus.DRIVER_SENT_AWAY
      : rideStage(
          booking,
          ride,
          { count: stops.length, condition: stopCondition },
          serverNow() - silenceOf(bookingId),
          selectWaitingTerms(store.getState(), booking),
        );
    if (!isEndUnheard(booking)) return stage;
    // The computed stage still decides here: RIDE_STARTED maps to 'enroute', which gives
    // END_UNHEARD_ON_ROAD. That stage is 'enroute' too, so useCanCancel goes on refusing.
    const wasOnRoad = mapToModernRideStatus(stage) === 'enroute';
    return wasOnRoad ? RideStatus.END_UNHEARD_ON_ROAD : RideStatus.END_UNHEARD;
  });
}
