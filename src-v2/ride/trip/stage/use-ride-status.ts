import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useRide } from '@/booking/use-ride';
import { rideStage } from './ride-stage';
import { selectWaitingTerms } from './waiting-terms';

/** The stage of a booking's ride. It moves on with the time, too, and only then is its caller drawn anew. */
export function useRideStatus(bookingId: string) {
  const { booking, ride, stops, stopCondition } = useRide(bookingId);
  return useEachSecond(() =>
    rideStage(
      booking,
      ride,
      { count: stops.length, condition: stopCondition },
      serverNow(),
      selectWaitingTerms(store.getState(), booking),
    ),
  );
}
