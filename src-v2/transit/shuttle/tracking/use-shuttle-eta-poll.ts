import { useIsVisible } from '@/app/session/use-is-visible';
import { dispatch } from '@/app/store/store';
import { useServiceabilityPoll } from '../../bus-tracking/serviceability/use-serviceability-poll';
import { isLegCancelled } from '../../legs/leg-status';
import { setShuttleServiceability, shuttlePollFailed, tripOf } from './shuttle-tracking-slice';
import type { BookedShuttle } from './use-tracked-shuttle';

export const SHUTTLE_POLL_MS = 5000;

/** Follows the booked shuttle while its ticket is in front. */
export function useShuttleEtaPoll({ journeyId, booking }: BookedShuttle) {
  const isVisible = useIsVisible();
  const { routeCode, vehicleNumber, originStopCode, destinationStopCode, leg } = booking;
  const isTracked = routeCode && vehicleNumber && originStopCode && destinationStopCode;
  const trip = tripOf(booking);
  useServiceabilityPoll({
    request:
      isVisible && isTracked && leg && !isLegCancelled(leg)
        ? {
            body: {
              routeCodes: [{ legOrder: 0, routeCodes: [routeCode] }],
              sourceStopCode: originStopCode,
              destinationStopCode,
              vehicleNumber,
              allowUpcomingTrips: true,
            },
          }
        : undefined,
    intervalMs: SHUTTLE_POLL_MS,
    onAnswer: response => void dispatch(setShuttleServiceability({ journeyId, trip, response })),
    onError: () => void dispatch(shuttlePollFailed({ journeyId, trip })),
  });
}
