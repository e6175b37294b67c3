import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { RideAPIEntity } from '@/api/entities/rides';
import type { LocationObject } from '@/app/session/places';
import { store } from '@/app/store/store';
import { serverNow, useEachSecond } from '@/app/time/each-second';
import type { StopCondition } from '../ride-record';
import { rideStage } from './ride-stage';
import { selectWaitingTerms } from './waiting-terms';

/** The stage of a ride. It moves on with the time, too, and only then is its caller drawn anew. */
export const useRideStatus = (
  ride: RideAPIEntity | undefined,
  booking: BookingAPIEntity | undefined,
  stops: readonly LocationObject[],
  condition?: StopCondition,
) =>
  useEachSecond(() =>
    rideStage(
      booking,
      ride,
      { count: stops.length, condition },
      serverNow(),
      selectWaitingTerms(store.getState(), booking?.serviceTierName),
    ),
  );
