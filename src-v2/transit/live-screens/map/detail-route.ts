import type { LatLong } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { COORD_ON_PATH_THRESHOLD_IN_M } from '@/config/shared-constants';
import { routeApi } from '@/maps/route/route-endpoints';
import {
  goesBy,
  isIn,
  type Legs,
  type LiveJourneyLeg,
  legAfter,
  PUBLIC_MODES,
  RIDING,
  TAXI_MODES,
} from '../../journey/live-leg';
import { distanceToPath, findClosestWaypointIndex } from '../../live/engine/checks/route-geometry';
import { calculateRouteBasedDistanceAndTime } from '../../live/engine/legs/travel-times';

/** Before boarding the map shows the vehicle coming; on board, the way that is left. */
type Phase = 'PRE_PICKUP' | 'POST_PICKUP';

export interface DetailMapRoute {
  phase: Phase;
  /** What is left of the rider's own leg. */
  routeCoordinatesForMap: LatLong[];
  /** Where the rider boards, until they have. */
  effectiveSourceLocation?: LatLong;
  effectiveDestinationLocation: LatLong;
  /** The live vehicle that the rider is to take, and its way to the stop. */
  vehicle?: { id: string; name: string; location: LatLong; way: LatLong[]; passed: LatLong[] };
}

/** Farther from the route, the rider's position doesn't tell how much of it is left. */
const NEAR_ROUTE_METRES = 200;

/** The route from the rider on; all of it for a rider who isn't near it. */
function getPostPickupRouteCoords(allRouteCoordinates: readonly LatLong[], userMapLocation: LatLong) {
  const currentPositionIdx = findClosestWaypointIndex(
    userMapLocation,
    allRouteCoordinates,
    NEAR_ROUTE_METRES,
  );
  const destIdx = allRouteCoordinates.length - 1;
  return allRouteCoordinates.slice(Math.max(Math.min(currentPositionIdx, destIdx - 1), 0));
}

/**
 * The vehicle's way to the leg's first stop, empty once it is
 * past that, and the part of its route that it has driven.
 */
function getPrePickupRouteCoords({ staticInfo }: LiveJourneyLeg, vehicle: LatLong) {
  const [routePath, routeSourcePoint] = [staticInfo.routeWaypoints, staticInfo.origin.latLong];
  const [vehicleIdx = -1, sourceIdx = -1] = [vehicle, routeSourcePoint].map(point =>
    findClosestWaypointIndex(point, routePath),
  );
  return { way: routePath.slice(vehicleIdx, sourceIdx + 1), passed: routePath.slice(0, vehicleIdx + 1) };
}

export function calculateRoutes(mapLeg: LiveJourneyLeg, legs: Legs): DetailMapRoute {
  const { origin, destination, filteredRouteWaypoints: route } = mapLeg.staticInfo;
  const isAboard = goesBy(mapLeg, PUBLIC_MODES) && mapLeg.userState !== 'WAITING';
  const publicLeg = [mapLeg, legAfter(legs, mapLeg)].find(each => goesBy(each, PUBLIC_MODES));
  const live = isAboard ? undefined : publicLeg?.realTimeInfo.currentLiveVehicle;
  return {
    phase: isAboard ? 'POST_PICKUP' : 'PRE_PICKUP',
    routeCoordinatesForMap:
      mapLeg.userState === 'WAITING' ? route : getPostPickupRouteCoords(route, mapLeg.riderLocation),
    effectiveSourceLocation: isAboard ? undefined : origin.latLong,
    effectiveDestinationLocation: destination.latLong,
    vehicle: publicLeg &&
      live?.loc && {
        id: live.id,
        name: publicLeg.vehicleIdentifier ?? '',
        location: live.loc,
        ...getPrePickupRouteCoords(publicLeg, live.loc),
      },
  };
}

export function hasLeftRoad(leg: LiveJourneyLeg, road: readonly LatLong[]) {
  const isCurrentModeTaxi = goesBy(leg, TAXI_MODES) && isIn(leg, RIDING);
  const fix = leg.riderLocationHistory.at(-1);
  return (
    isCurrentModeTaxi && !!fix && distanceToPath(fix, road) > COORD_ON_PATH_THRESHOLD_IN_M + fix.accuracy
  );
}

/** The metres that a taxi still has to drive. Nothing while the rider isn't on its road. */
export function roadAhead(leg: LiveJourneyLeg) {
  const { filteredRouteWaypoints: road, destination } = leg.staticInfo;
  const isOnRoad =
    leg.riderLocation.timestamp > 0 && distanceToPath(leg.riderLocation, road) <= NEAR_ROUTE_METRES;
  return goesBy(leg, TAXI_MODES) && isOnRoad
    ? calculateRouteBasedDistanceAndTime(leg.riderLocation, destination.latLong, road)?.distance
    : undefined;
}

/** A new road for a taxi that has left the planned one. Empty when there is none. */
export async function getTaxiRouteOnUserDeviation({
  riderLocation: { lat, lon },
  staticInfo,
}: LiveJourneyLeg) {
  const body = {
    calcPoints: true,
    mode: 'CAR' as const,
    waypoints: [{ lat, lon }, staticInfo.destination.latLong],
  };
  const { data } = await dispatch(routeApi.endpoints.pickupRoutePost.initiate({ body }, { track: false }));
  return data?.[0]?.points ?? [];
}
