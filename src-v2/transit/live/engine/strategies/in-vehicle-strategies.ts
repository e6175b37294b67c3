import { nearestPositionOnRoute, pathLengthMetres } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import {
  type ConfirmedBoardingData,
  type LiveJourneyLeg,
  type RouteStop,
  withRealTime,
} from '../../../journey/live-leg';
import type { VehicleState } from '../../../legs/vehicle-state';
import { distances } from '../checks/distances';
import { isLocationDataSuperReliable } from '../checks/fixes';
import { findClosestStop, routeSecondsAt } from '../checks/identify-train';
import { findNextStop, isPointInPolygon } from '../checks/route-geometry';
import {
  CONFIRMED,
  isMovingAlong,
  metresOffRoute,
  metresToDestination,
  POSSIBLE,
  type StrategyContext,
  stationOnTheWay,
  verifyInsideVehicle,
} from '../checks/verdicts';
import {
  calculateFullJourneyTime,
  calculateRouteBasedDistanceAndTime,
  calculateTravelTimeFromStops,
} from '../legs/travel-times';
import { type LegStateStrategy, withWayToGo } from './strategy';
import { atPlannedPace, straightWay } from './street-strategies';

/**
 * Whether the rider is at the leg's last stop, or has gone past
 * it: then the route's end is the point of it nearest to them.
 */
function isAtStop(leg: LiveJourneyLeg, metres: number) {
  const route = leg.staticInfo.filteredRouteWaypoints;
  const [place, end] = [nearestPositionOnRoute(route, leg.riderLocation), route.at(-1)];
  return (
    metresToDestination(leg) <= metres || (!!place && !!end && distanceMetres(place.point, end) <= metres)
  );
}

/** A rider on foot is rather beside a ride's line than in the ride. */
const metresOffRide = (leg: LiveJourneyLeg) => metresOffRoute(leg) + distances.atStop;

/**
 * Who doesn't know the stops in between isn't told how many are left: "one" would send them out at the next.
 */
const countedOn = (leg: LiveJourneyLeg, place: ReturnType<typeof findNextStop>) =>
  leg.staticInfo.lacksStops ? { ...place, remainingStops: undefined } : place;

/**
 * The last minute of a ride can be most of the way between two stops, so the minutes alone tell no arrival.
 */
function riding(
  leg: LiveJourneyLeg,
  way: { distance: number; time: number },
  minutes: number,
  arrived: VehicleState,
  stopMetres: number,
) {
  const underWay = minutes < 3 ? 'RIDECLOSETODESTINATION' : 'RIDESTARTED';
  const hasArrived = minutes <= 1 && isAtStop(leg, stopMetres);
  const moved = withWayToGo(
    { ...leg, userState: 'INVEHICLE', vehicleState: hasArrived ? arrived : underWay },
    way,
  );
  return withRealTime(moved, countedOn(leg, findNextStop(leg.riderLocation, leg.staticInfo.onRouteStops)));
}

export const BusInVehicleStrategy: LegStateStrategy = {
  verify: verifyInsideVehicle,
  update({ leg }) {
    const { destination, filteredRouteWaypoints: route } = leg.staticInfo;
    const [along, straight] = [
      calculateRouteBasedDistanceAndTime(leg.riderLocation, destination.latLong, route),
      straightWay(leg, 'BUS'),
    ];
    // Off the route, the rider's nearest point of it may be its end,
    // even from far away. The straight line is then the better guess.
    const way = atPlannedPace(
      along && along.distance > straight.distance ? along : straight,
      pathLengthMetres(route),
      leg,
    );
    return riding(leg, way, way.time / 60, 'RIDEREACHEDDESTINATION', distances.atStop);
  },
  metresOff: metresOffRide,
};

export const TrainInVehicleStrategy: LegStateStrategy = {
  verify: verifyInsideVehicle,
  update({ leg }) {
    const way = straightWay(leg, 'SUBWAY');
    return riding(leg, way, Math.round(way.time / 60), 'ARRIVEDATSTATIONPLATFORM', distances.onRoute);
  },
  metresOff: metresOffRide,
};

/** Without a good fix, a train is taken to be this late. */
const LATE_MS = 30_000;
/** The stored boarding time stays until good fixes tell one that differs by more than this. */
const DRIFT_MS = 45_000;
/** Without a newer fix, nothing is seen of the rider. */
const FRESH_MS = 30_000;
/** The last fix before a tunnel tells where the train was, but not one from long before. */
const LAST_FIX_MS = 300_000;

export const expectedArrival = ({ staticInfo }: LiveJourneyLeg, boardedAt: number) =>
  boardedAt + calculateFullJourneyTime(staticInfo.onRouteStops) * 1000;

function determineVehicleState(
  leg: LiveJourneyLeg,
  stop: RouteStop | undefined,
  boardedAt: number,
  now: number,
): VehicleState {
  const { origin, destination, preDestination, onRouteStops } = leg.staticInfo;
  const isSeen = isLocationDataSuperReliable(leg.riderLocation, now);
  const metres = metresToDestination(leg);
  if (stop?.stopCode === destination.stopCode) {
    const hasArrived = isSeen
      ? metres <= distances.onRoute
      : now >= expectedArrival(leg, boardedAt) + LATE_MS;
    return hasArrived ? 'ARRIVEDATSTATIONPLATFORM' : 'RIDECLOSETODESTINATION';
  }
  if (!stop || stop.stopCode !== preDestination?.stopCode || leg.insideSpecialZone) return 'RIDESTARTED';
  if (isSeen && metres < distances.atStop) return 'ARRIVEDATSTATIONPLATFORM';
  const seconds = calculateTravelTimeFromStops(origin.stopCode, stop.stopCode, onRouteStops, false);
  const isClose = isSeen
    ? metres < distances.offRoute
    : seconds !== undefined && now >= boardedAt + seconds * 1000 + LATE_MS;
  return isClose ? 'RIDECLOSETODESTINATION' : 'RIDESTARTED';
}

/**
 * When the train left the leg's origin. Above ground, its place on the route tells that; in a tunnel the last
 * known time is used. Who stays at a station on the way arrives as much later.
 */
function boardingOf({ leg, locationHistory, now }: StrategyContext): ConfirmedBoardingData {
  const { riderLocation: fix, realTimeInfo, staticInfo } = leg;
  const known = realTimeInfo.confirmedBoardingData;
  const isSeenRiding = isLocationDataSuperReliable(fix, now) && isMovingAlong(leg, locationHistory);
  const wasSeen = !known && now - fix.timestamp < LAST_FIX_MS;
  const place =
    isSeenRiding || wasSeen || stationOnTheWay(leg, now)
      ? findClosestStop(fix, staticInfo.filteredRouteWaypoints)
      : undefined;
  if (!place) return known ?? { confimationTimestamp: now, detectedWithSuperReliableLocation: false };
  const leftAt = Math.round(
    fix.timestamp - routeSecondsAt(place.closestRoutePoint, staticInfo.filteredRouteWaypoints) * 1000,
  );
  if (known && Math.abs(known.confimationTimestamp - leftAt) < DRIFT_MS) return known;
  return {
    confimationTimestamp: leftAt,
    lastCrossedStopCode: place.lastCrossedStop?.stopCode,
    detectedWithSuperReliableLocation: true,
  };
}

function stopByClock(
  stops: readonly RouteStop[],
  { confimationTimestamp, lastCrossedStopCode }: ConfirmedBoardingData,
  now: number,
) {
  const isPassed = ({ stopCode }: RouteStop) =>
    stopCode === lastCrossedStopCode ||
    confimationTimestamp +
      (calculateTravelTimeFromStops(stops[0]?.stopCode, stopCode, stops, false) ?? 0) * 1000 <=
      now;
  const at = Math.max(stops.findLastIndex(isPassed), 0);
  return { currentStop: stops[at], remainingStops: stops.length - at - 1 };
}

export const MetroInVehicleStrategy: LegStateStrategy = {
  verify(context) {
    const boarding = context.leg.realTimeInfo.confirmedBoardingData;
    if (!boarding) return verifyInsideVehicle(context);
    return context.now <= expectedArrival(context.leg, boarding.confimationTimestamp) ? CONFIRMED : POSSIBLE;
  },
  update(context) {
    const { leg, now } = context;
    const { onRouteStops } = leg.staticInfo;
    const boarding = boardingOf(context);
    const boardedAt = boarding.confimationTimestamp;
    // Whoever is found beside the line may as well sit in the bus that follows. The clock counts once they
    // are seen to ride, or no fix comes any more.
    const isConfirmed =
      !!leg.realTimeInfo.confirmedBoardingData ||
      now - leg.riderLocation.timestamp >= FRESH_MS ||
      isMovingAlong(leg, context.locationHistory);
    const isSeen = isLocationDataSuperReliable(leg.riderLocation, now);
    const place = isSeen
      ? findNextStop(leg.riderLocation, onRouteStops)
      : stopByClock(onRouteStops, boarding, now);
    const insideSpecialZone =
      isSeen && isPointInPolygon(leg.riderLocation, place.currentStop?.parsedGeoJson?.coordinates);
    const aboard = withRealTime(
      { ...leg, userState: 'INVEHICLE', insideSpecialZone },
      { ...countedOn(leg, place), confirmedBoardingData: isConfirmed ? boarding : undefined },
    );
    return withWayToGo(
      { ...aboard, vehicleState: determineVehicleState(aboard, place.currentStop, boardedAt, now) },
      { distance: metresToDestination(leg), time: Math.max(expectedArrival(leg, boardedAt) - now, 0) / 1000 },
    );
  },
  metresOff: metresOffRide,
};
