/*
 * Decides from a polled booking status whether the details must be fetched again and why, and
 * works out where a ride with stops is. The comparison looks at chosen fields, so other changes,
 * such as a cancellation's reason, cause no fetch.
 */
import type { StopInformation } from '@/api/entities/rides/rides';
import { DetailsFetchTrigger } from '@/app/analytics/telemetry/booking/ride-screen-visits';
import type { BookingStatusAPIEntity } from '@/app/endpoints/booking-status';
import { type StopCondition, StopStatus } from '@/booking/ride-record';

/** When one of these fields changes, the booking's details have to be fetched again. */
const watchedFields = [
  'bookingStatus',
  'destinationReachedAt',
  'driverArrivalStatus',
  'driverArrivalTime',
  'driversPreviousRideDropLocLat',
  'driversPreviousRideDropLocLon',
  'id',
  'isSilentReallocation',
  'returnStartedAt',
  'rideStatus',
  'sosStatus',
] as const satisfies readonly (keyof BookingStatusAPIEntity)[];

const watchedStopFields = ['stopOrder', 'rideId', 'waitingTimeStart', 'waitingTimeEnd'] as const;

/**
 * Stops are compared by place, so a new order is a change. A missing list equals another missing
 * one, but not an empty one.
 */
const areSameStops = (a?: readonly StopInformation[], b?: readonly StopInformation[]) =>
  a === b ||
  (!!a &&
    !!b &&
    a.length === b.length &&
    a.every((stop, i) => watchedStopFields.every(field => stop[field] === b[i]?.[field])));

/**
 * Without a previous status there is nothing to compare, which counts as changed.
 */
export const checkIfBookingChanged = (
  previous: BookingStatusAPIEntity | undefined,
  next: BookingStatusAPIEntity,
) =>
  !previous ||
  watchedFields.some(field => previous[field] !== next[field]) ||
  !areSameStops(previous.stopInfo, next.stopInfo);

export function resolveDetailsTrigger(changed: boolean, hasPrevious: boolean): DetailsFetchTrigger {
  if (!changed) return DetailsFetchTrigger.UpdateRequired;
  return hasPrevious ? DetailsFetchTrigger.StatusChange : DetailsFetchTrigger.FirstPoll;
}

/** The stop at which the driver waits, else the one to which the ride is on its way. */
export function getCurrentStopCondition(stopInfo: readonly StopInformation[] = []): StopCondition {
  // Copied first, because sort works in place and the list belongs to the caller.
  const visits = [...stopInfo].sort((a, b) => a.stopOrder - b.stopOrder);
  // An open visit doesn't count if the one before it has the same stopOrder.
  const stop = visits.findIndex(
    ({ waitingTimeStart, waitingTimeEnd, stopOrder }, i) =>
      waitingTimeStart && !waitingTimeEnd && visits[i - 1]?.stopOrder !== stopOrder,
  );
  // If none is found, the index is -1 and this is undefined, which leads to Approaching.
  const waitingTimeStart = visits[stop]?.waitingTimeStart;
  return waitingTimeStart
    ? { status: StopStatus.OnStop, stop, waitingTimeStart }
    : { status: StopStatus.Approaching, stop: visits.length };
}
