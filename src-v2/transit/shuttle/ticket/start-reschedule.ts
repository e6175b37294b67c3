/*
 * Builds the action that moves a booked seat to another trip. On a press it records the reschedule
 * in the journey slice, with the old trip and the number of seats, then in the shuttle slice, with
 * the two stops, and finally opens the trip list.
 */
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { dispatch } from '@/app/store/store';
import { journeyActions } from '../../journey/journey-slice';
import { getTransportData } from '../../network/transport-data-store';
import { wayTo } from '../../ticket-screens/ticket-exits';
import { shuttleActions } from '../shuttle-slice';
import { deriveShuttleStops } from '../stops/shuttle-stops';
import type { BookedShuttle } from '../tracking/use-tracked-shuttle';

/** The city's own record of a stop, or what the booking knows. A stop without a position stands at 0, 0. */
function stationOf(code: string, name: string, lat = 0, lon = 0): TransportStation {
  // Looked up at the press and not at render, so stations that were loaded in between are found.
  const known = deriveShuttleStops(getTransportData()?.stations ?? []).byCode.get(code);
  return known ?? { code, name, lat, lon, vehicleType: 'BUS' };
}

/** Lets the rider choose another trip for a booked seat. Nothing in a build without the trip list. */
export function rescheduleWay({ journeyId, booking }: BookedShuttle) {
  // Resolved before anything else, so that callers get undefined and can leave the button out.
  const showTrips = wayTo('shuttleTripSelection');
  if (!showTrips) return undefined;
  const { originStopCode, destinationStopCode, legOrder, routeCode, tripId = '' } = booking;
  return () => {
    // Both dispatches come before showTrips, so the list opens with the reschedule already in the
    // store. The rider count is a text: 03 becomes 3, and an empty one becomes 0 and thus 1 seat.
    dispatch(
      journeyActions.startJourneyReschedule({
        id: journeyId,
        payload: {
          legOrder,
          routeCode,
          destinationStopCode,
          sourceStopCode: originStopCode,
          originalTripEpochMs: booking.bookedPickupEpochMs,
          currentTripId: tripId,
          quantity: Number(booking.riderCount) || 1,
        },
      }),
    );
    const { pickupName, pickupLatitude, pickupLongitude } = booking;
    const { destinationName, dropLatitude, dropLongitude } = booking;
    dispatch(
      shuttleActions.startShuttleReschedule({
        journeyId,
        sourceStop: stationOf(originStopCode, pickupName, pickupLatitude, pickupLongitude),
        destinationStop: stationOf(destinationStopCode, destinationName, dropLatitude, dropLongitude),
      }),
    );
    showTrips();
  };
}
