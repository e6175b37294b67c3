import { useFrfsReschedule } from '../../bus-boarding/reschedule/use-frfs-reschedule';
import { endShuttleReschedule, type useRescheduledRide } from '../reschedule-mode';
import type { ConfirmSelection } from './use-confirm-selection';

/** Moves the booked ride to the chosen trip. Nobody chooses a seat on a shuttle. */
export const useShuttleReschedule = (
  { journeyId, booked }: ReturnType<typeof useRescheduledRide>,
  { selected, routeCode, sourceStopCode, destinationStopCode }: ConfirmSelection,
) =>
  useFrfsReschedule({
    journeyId,
    legOrder: booked?.legOrder,
    tripId: selected?.tripId,
    routeCode,
    fromStationCode: sourceStopCode,
    toStationCode: destinationStopCode,
    onBeforeExit: endShuttleReschedule,
  });
