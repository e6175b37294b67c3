import { liveByKeyOf, mergeLiveTrips, type ShuttleDayTrip } from '../../buses/premium/day-trips';
import { useShuttleTrips } from '../trips/use-shuttle-trips';

interface ShownTrips {
  /** As they were when the rider chose one. */
  dayTripsParam: readonly ShuttleDayTrip[];
  sourceStopCode: string;
  destinationStopCode: string;
  /** True during a payment, when nothing may change, and while another screen is in front. */
  isPaused: boolean;
}

/** The trips that the rider was given to choose from, with their seats and times as they are now. */
export function useShuttleLiveTrips({
  dayTripsParam,
  sourceStopCode,
  destinationStopCode,
  isPaused,
}: ShownTrips) {
  const { serviceabilityData, data } = useShuttleTrips({
    isPaused,
    keepsStops: true,
    sourceCode: sourceStopCode,
    destinationCode: destinationStopCode,
  });
  return {
    dayTrips: mergeLiveTrips(dayTripsParam, liveByKeyOf(data), !!serviceabilityData),
    serviceabilityData,
  };
}
