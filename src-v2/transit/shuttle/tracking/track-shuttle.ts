import type {
  BusStopETA,
  LiveVehicleInfo,
  RouteServiceabilityResp,
} from '@/api/entities/transit/route-serviceability';
import { MISSING_AFTER_MS, runsTripBefore } from '../../buses/premium/slot-tracking';
import { hasEndedTrip, runsTrip } from '../../buses/trip-ids';
import { isLegCancelled } from '../../legs/leg-status';
import { LATEST_MS } from '../../tickets/ticket-status';
import type { ShuttleBooking } from '../ticket/shuttle-booking';
import { minutesUntilEpoch, toEpochMs } from '../ticket/ticket-times';

export type ShuttleState =
  'scheduled' | 'missing' | 'arriving' | 'left' | 'onTheWay' | 'completed' | 'cancelled';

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
    vehicles.find(vehicle => !tripId || runsTrip(vehicle, tripId)) ??
    // Also finds the shuttle on the trip before, or riders at the first stop would never see it coming.
    vehicles.find(vehicle => tripId && vehicle.isUpcomingTrip && runsTripBefore(vehicle, tripId));
  const schedule = routes
    .flatMap(route => route.schedules)
    .find(trip => (tripId ? trip.tripId === tripId : trip.vehicleNumber === vehicleNumber));
  return { live, schedule, isTripOver: vehicles.some(vehicle => hasEndedTrip(vehicle, tripId)) };
}

const arrivalAt = (stops: readonly BusStopETA[] | undefined, stopCode: string) => {
  const stop = stops?.find(({ stop_id }) => stop_id === stopCode);
  return stop && stop.arrival_time_unix * 1000;
};

/** Whether the shuttle has passed a stop: it reports only the stops that lie ahead. */
export const hasCrossedStop = (vehicle: Pick<LiveVehicleInfo, 'eta'> | undefined, stopCode: string) =>
  !!vehicle?.eta?.length && arrivalAt(vehicle.eta, stopCode) === undefined;

/** When the shuttle is due at the rider's stop, or else when the trip starts. */
const bookedArrivalOf = ({ bookedStopETA, bookedPickupEpochMs }: ShuttleBooking) =>
  toEpochMs(bookedStopETA?.[0]) ?? bookedPickupEpochMs;

/** When the shuttle is at the rider's two stops: as it drives, else as the timetable has it. */
function extractShuttleStopTimes(response: RouteServiceabilityResp | undefined, booking: ShuttleBooking) {
  const { live, schedule } = findBookedShuttle(response, booking);
  const arrivalOf = (stopCode: string) =>
    arrivalAt(live?.eta, stopCode) ?? arrivalAt(schedule?.eta, stopCode);
  return {
    pickupEpochMs: arrivalOf(booking.originStopCode),
    dropEpochMs: arrivalOf(booking.destinationStopCode),
  };
}

/** How far the shuttle has come. Its target is the pickup, and after check-in the drop. */
function extractShuttleEta(
  response: RouteServiceabilityResp | undefined,
  booking: ShuttleBooking,
  now: number,
) {
  const { originStopCode, destinationStopCode, isCheckedIn, bookedDropEpochMs } = booking;
  const { live, schedule, isTripOver } = findBookedShuttle(response, booking);
  const { dropEpochMs } = extractShuttleStopTimes(response, booking);
  const targetStopCode = isCheckedIn ? destinationStopCode : originStopCode;
  const liveArrivalEpochMs = arrivalAt(live?.eta, targetStopCode);
  const scheduleArrivalEpochMs = arrivalAt(schedule?.eta, targetStopCode);
  const arrival = liveArrivalEpochMs ?? scheduleArrivalEpochMs;

  // A shuttle that is missing from the backend's answer may only be late, or not report for a while: as long
  // as the ticket of a rider who waits for it lasts, and on board until they should have arrived.
  const patienceMs = isCheckedIn ? 0 : LATEST_MS;
  const dueEpochMs = bookedDropEpochMs ?? dropEpochMs;
  const isAwaited = dueEpochMs !== undefined && dueEpochMs + patienceMs > now;
  const isGone = !live && !schedule && !isAwaited;
  // Neither the timetable nor the last that a shuttle has reported tells a rider
  // who waits that it has been there.
  const hasPassedDrop = (at: number) => at <= now && (isCheckedIn || !isAwaited);
  const hasCrossedDrop = !!response && (dropEpochMs === undefined ? isGone : hasPassedDrop(dropEpochMs));
  // A late shuttle still has to arrive when the booked time is over.
  const isLate = !!live && dropEpochMs !== undefined && dropEpochMs > now;
  const isPastBooking = !isLate && !isAwaited && bookedDropEpochMs !== undefined && bookedDropEpochMs <= now;
  return {
    liveArrivalEpochMs,
    scheduleArrivalEpochMs,
    hasLiveVehicle: !!live,
    hasLeftPickup: isTripOver || hasCrossedStop(live, originStopCode),
    crossedTargetStop: hasCrossedStop(live, targetStopCode) || (arrival !== undefined && arrival <= now),
    crossedDestinationStop: hasCrossedDrop || isPastBooking,
  };
}

/** All that a ticket tells of its shuttle, from the booking, the backend's last answer and the time. */
export function trackShuttle(
  booking: ShuttleBooking,
  response: RouteServiceabilityResp | undefined,
  now: number,
) {
  const eta = extractShuttleEta(response, booking, now);
  // A trip that is still to come may be missing from the backend's answer, so it isn't over.
  const isStillToCome = (bookedArrivalOf(booking) ?? 0) > now;

  function state(): ShuttleState {
    if (booking.leg && isLegCancelled(booking.leg)) return 'cancelled';
    if (eta.crossedDestinationStop && !isStillToCome) return 'completed';
    if (booking.isCheckedIn) return 'onTheWay';
    if (eta.hasLeftPickup) return 'left';
    if (eta.hasLiveVehicle) return 'arriving';
    const isOverdue = now > (bookedArrivalOf(booking) ?? now) + MISSING_AFTER_MS;
    return response && isOverdue ? 'missing' : 'scheduled';
  }
  return {
    ...extractShuttleStopTimes(response, booking),
    state: state(),
    minutes: eta.crossedTargetStop
      ? undefined
      : minutesUntilEpoch(eta.liveArrivalEpochMs ?? eta.scheduleArrivalEpochMs, now),
  };
}

export type TrackedShuttle = ReturnType<typeof trackShuttle>;
