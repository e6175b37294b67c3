import { useFrfsReschedule } from '../../single-tickets/reschedule/use-frfs-reschedule';
import { endShuttleReschedule, type useRescheduledRide } from '../reschedule-mode';
import type { ShuttleConfirmSelection } from './use-shuttle-confirm-selection';

/** Moves the booked ride to the chosen trip. Nobody chooses a seat on a shuttle. */
export const useShuttleReschedule = (
  { journeyId, booked }: ReturnType<typeof useRescheduledRide>,
  { selectedTripId, routeCode, sourceStopCode, destinationStopCode }: ShuttleConfirmSelection,
) =>
  useFrfsReschedule({
    journeyId,
    legOrder: booked?.legOrder,
    tripId: selectedTripId,
    routeCode,
    fromStationCode: sourceStopCode,
    toStationCode: destinationStopCode,
    onBeforeExit: endShuttleReschedule,
  });
