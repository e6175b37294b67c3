import type { LatLngV2 } from '@/app/session/places';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import type { RouteRequest } from '@/maps/route/route-endpoints';
import { type DriveTarget, pointsOf } from './drive-target';

/** Asks for the road that a driver takes from where they are over all places that are still ahead. */
export const routeRequestOf = (driver: LatLngV2, target: DriveTarget): RouteRequest => ({
  calcPoints: true,
  mode: 'CAR',
  waypoints: [driver, ...(target.previousDrop ? [target.previousDrop] : []), ...pointsOf(target)].map(
    fromLatLng,
  ),
  rideId: target.rideId,
});
