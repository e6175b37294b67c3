import type {
  BusStopETA,
  LiveVehicleInfo,
  RouteServiceabilityResp,
} from '@/api/entities/transit/route-serviceability';
import { runsTripBefore } from '../../booking/premium/slot-tracking';
import { isLegCancelled } from '../../legs/leg-status';
import type { ShuttleBooking } from '../ticket/shuttle-booking';
import { minutesUntilEpoch, toEpochMs } from '../ticket/ticket-times';

export type ShuttleState = 'scheduled' | 'arriving' | 'onTheWay' | 'completed' | 'cancelled';

/** The booked shuttle in an answer: as it drives, and as the timetable has it. */
export function findBookedShuttle(response: RouteServiceabilityResp | undefined, booking: ShuttleBooking) {
  const { routeCode, vehicleNumber, tripId } = booking;
  const routes = (response?.legs ?? [])
    .flatMap(leg => leg.routeWithLiveVehicles)
    .filter(route => !!routeCode && route.routeCode === routeCode);
  const vehicles = routes
    .flatMap(route => route.liveVehicles)
    .filter(vehicle => !vehicleNumber || vehicle.number === vehicleNumber);
  const live =
    vehicles.find(vehicle => !tripId || vehicle.currentTripId === tripId) ??
    // Riders at the first stop would otherwise never see their shuttle come.
    vehicles.find(vehicle => tripId && vehicle.isUpcomingTrip && runsTripBefore(vehicle, tripId));
  const schedule = routes
    .flatMap(route => route.schedules)
    .find(trip => (tripId ? trip.tripId === tripId : trip.vehicleNumber === vehicleNumber));
  return { live, schedule };
}

const arrivalAt = (stops: readonly BusStopETA[] | undefined, stopCode: string) => {
  const stop = stops?.find(({ stop_id }) => stop_id === stopCode);
  return stop && stop.arrival_time_unix * 1000;
};

/** A driving shuttle names the stops ahead of it only. */
export const hasCrossedStop = (vehicle: Pick<LiveVehicleInfo, 'eta'> | undefined, stopCode: string) =>
  !!vehicle?.eta?.length && arrivalAt(vehicle.eta, stopCode) === undefined;

/** At the rider's stop, which the trip reaches some time after its start. */
export const bookedArrivalOf = ({ bookedStopETA, bookedPickupEpochMs }: ShuttleBooking) =>
  toEpochMs(bookedStopETA?.[0]) ?? bookedPickupEpochMs;

/**
 * All that a ticket tells of its shuttle, from the booking, the backend's last answer and the time. Before check-in
 * the minutes count to the pickup, and after it to the drop.
 */
export function trackShuttle(
  booking: ShuttleBooking,
  response: RouteServiceabilityResp | undefined,
  now: number,
) {
  const { originStopCode, destinationStopCode, isCheckedIn, bookedDropEpochMs } = booking;
  const { live, schedule } = findBookedShuttle(response, booking);
  const arrivalOf = (stopCode: string) =>
    arrivalAt(live?.eta, stopCode) ?? arrivalAt(schedule?.eta, stopCode);
  const [pickupEpochMs, dropEpochMs] = [arrivalOf(originStopCode), arrivalOf(destinationStopCode)];

  const target = isCheckedIn ? destinationStopCode : originStopCode;
  const arrival = isCheckedIn ? dropEpochMs : pickupEpochMs;
  const hasCrossedTarget = hasCrossedStop(live, target) || (arrival !== undefined && arrival <= now);

  const hasCrossedDrop = !!response && (dropEpochMs === undefined ? !live && !schedule : dropEpochMs <= now);
  // A late shuttle still has to arrive when the booked time is over.
  const isLate = !!live && dropEpochMs !== undefined && dropEpochMs > now;
  const isPastBooking = !isLate && bookedDropEpochMs !== undefined && bookedDropEpochMs <= now;
  const isOver = hasCrossedDrop || isPastBooking;
  // The backend can know nothing yet of a trip that is still to come.
  const isStillToCome = (bookedArrivalOf(booking) ?? 0) > now;

  function state(): ShuttleState {
    if (booking.leg && isLegCancelled(booking.leg)) return 'cancelled';
    if (isOver && !isStillToCome) return 'completed';
    if (isCheckedIn) return 'onTheWay';
    return live ? 'arriving' : 'scheduled';
  }
  return {
    state: state(),
    minutes: hasCrossedTarget ? undefined : minutesUntilEpoch(arrival, now),
    pickupEpochMs,
    dropEpochMs,
    vehicle: live,
  };
}

export type TrackedShuttle = ReturnType<typeof trackShuttle>;
