import type { LiveVehicleInfo } from '@/api/entities/transit/route-serviceability';
import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { BusTrackingMode } from '../../buses/tracking-params';
import { mayBeBookedTrip, type RunningTrip } from './answer-routes';
import type { BusStopOption, ResolvedStops, RouteStop } from './records';
import { indexOfNextStop, positionOf, riddenStopIndex, ridersStretch } from './rider-stops';
import { secondsUntil } from './times';

const ARRIVED_WITHIN_METRES = 100;
const ARRIVED_WITHIN_SECONDS = 30;

interface BookedTrip {
  /** The booked bus, while it reports. */
  bus?: LiveVehicleInfo;
  trip: RunningTrip;
  stops: ResolvedStops;
  routeStops: readonly RouteStop[];
  isCheckedIn: boolean;
  /** The ride is over, wherever its rider and the bus are by now. */
  hasArrived?: boolean;
  tripStartTime?: string;
  rider?: LatLong;
  now: number;
}

/** How far a booked trip has come. */
export function getBusTripPhaseFlags(booked: BookedTrip) {
  const {
    bus,
    trip,
    stops,
    routeStops,
    isCheckedIn,
    hasArrived = false,
    tripStartTime = '',
    rider,
    now,
  } = booked;
  const codes = routeStops.map(stop => stop.stopCode);
  const { source, destination } = ridersStretch(routeStops, stops);
  const isAtTerminus = bus?.eta?.[0]?.stop_id === codes.at(-1);
  // There, a bus may still report the end of its last round trip while its rider boards for the next one.
  const comesToRider =
    isAtTerminus && stops.sourceCode === codes.at(-1) && stops.sourceCode !== stops.destinationCode;
  const nextStop = comesToRider ? source : indexOfNextStop(codes, bus?.eta);
  const next = mayBeBookedTrip(trip) ? nextStop : -1;
  const hasPassed = (index: number) => trip === 'later' || (index >= 0 && next > index);
  const isStillToReach = (index: number) => next >= 0 && next <= index;
  const destinationPoint = positionOf(routeStops[destination]);
  // A bus stops reporting at its last stop, so it is never seen to pass it. Being there is enough.
  const lastStop = routeStops.length - 1;
  const stopAfterDestination =
    destination < 0 ? -1 : Math.max(destination, Math.min(destination + 1, lastStop - 1));
  const hasReachedLastStop =
    next >= 0 &&
    next === lastStop &&
    destination === lastStop &&
    (secondsUntil(bus?.eta?.[0], now) ?? Infinity) <= ARRIVED_WITHIN_SECONDS;
  // The trip's end is the ticket's. So a bus on who knows which trip must have its rider on board, and not be
  // on the trip before, for which riders may already have checked in.
  const endsByItself = trip !== 'unknown' || (isCheckedIn && !(Date.parse(tripStartTime) > now));
  const useUserLocationFallback = isCheckedIn && !bus && !!rider;
  return {
    isCheckedIn,
    hasArrived,
    isBusStillToReachSource: isStillToReach(source),
    isBusStillToReachDestination: isStillToReach(destination) && !hasReachedLastStop,
    bookedBusPassedSource: hasPassed(source),
    bookedBusPassedDestination: hasPassed(destination),
    /** Whether the trip ends soon after the bus has passed the destination. */
    endsByItself,
    busPassedDestinationNextStop: endsByItself && (hasReachedLastStop || hasPassed(stopAfterDestination)),
    bookedBusOnAnotherTrip: trip === 'previous' || trip === 'earlier',
    isPremiumPreviousTrip: trip === 'previous',
    userReachedDestination:
      hasArrived ||
      (!!rider && !!destinationPoint && distanceMetres(rider, destinationPoint) <= ARRIVED_WITHIN_METRES),
    /** The rider is on a bus that doesn't report, so their own position stands for it. */
    useUserLocationFallback,
    userNearestStopIndex: useUserLocationFallback
      ? riddenStopIndex(routeStops, Math.max(source, 0), rider)
      : undefined,
  };
}
export type TripPhaseFlags = ReturnType<typeof getBusTripPhaseFlags>;

export const NOT_BOOKED = getBusTripPhaseFlags({
  trip: 'unknown',
  stops: {},
  routeStops: [],
  isCheckedIn: false,
  now: 0,
});

/** Whether the sheet counts the stops to the destination, and no longer those to the boarding stop. */
export const isRiding = (phase: TripPhaseFlags) =>
  phase.bookedBusPassedSource || phase.useUserLocationFallback || phase.hasArrived;

export function deriveEndTripCardState(
  trip: TripPhaseFlags & { trackingMode: BusTrackingMode },
  options: readonly BusStopOption[],
) {
  const hasPassedDestination =
    trip.trackingMode === 'PostBooking' &&
    (trip.bookedBusPassedDestination ||
      options.some(option => option.busArrivalStatus === 'passedDestination'));
  return {
    hasPassedDestination,
    showEndTripCard: hasPassedDestination || (trip.isCheckedIn && trip.userReachedDestination),
  };
}
