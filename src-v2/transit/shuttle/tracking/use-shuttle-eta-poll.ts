/*
 * Asks the backend again and again about the booked shuttle and keeps the last answer in the
 * store, where the ticket reads it. Polling rests while the app isn't visible, the booking lacks a
 * code or its leg is cancelled.
 */
import { useRef } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { dispatch } from '@/app/store/store';
import { useServiceabilityPoll } from '../../buses/serviceability/use-serviceability-poll';
import { isLegCancelled } from '../../legs/leg-status';
import { clearShuttleTracking, setShuttleServiceability, tripOf } from './shuttle-tracking-slice';
import type { BookedShuttle } from './use-tracked-shuttle';

export const SHUTTLE_POLL_MS = 5000;
/** After so many failures in a row, what is known of the shuttle is too old to show. */
const MOST_FAILURES = 3;

/** Follows the booked shuttle while its ticket is in front. */
export function useShuttleEtaPoll({ journeyId, booking }: BookedShuttle) {
  const isVisible = useIsVisible();
  const { routeCode, vehicleNumber, originStopCode, destinationStopCode, leg } = booking;
  const isTracked = routeCode && vehicleNumber && originStopCode && destinationStopCode;
  // Stored with the answer, so that `selectShuttleServiceability` ignores it once the booking has
  // moved to another trip.
  const trip = tripOf(booking);
  // A ref, since counting failures needn't draw anything anew.
  const failures = useRef(0);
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
    onAnswer(response) {
      failures.current = 0;
      dispatch(setShuttleServiceability({ journeyId, trip, response }));
    },
    // Two failures in a row leave the last answer in place, and the third removes it. Any answer
    // between them starts the count again.
    onError() {
      failures.current += 1;
      if (failures.current >= MOST_FAILURES) dispatch(clearShuttleTracking({ journeyId }));
    },
  });
}
