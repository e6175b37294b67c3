import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useRide } from '@/booking/use-ride';
import { selectWaitingTerms } from '../../fares/waiting-terms';
import { rideStage } from './ride-stage';

/** The stage of a booking's ride. It can change with time alone. The caller renders only when it does. */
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
