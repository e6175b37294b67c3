import { useCallback } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import {
  type RouteRequest,
  usePickupRoutePostMutation,
  useRoutePostMutation,
} from '@/maps/route/route-endpoints';
import { type DriveTarget, pointsOf } from './drive-target';

/** Asks for the road that a driver takes from where they are over all places that are still ahead. */
export const routeRequestOf = (driverLocation: LatLngV2, target: DriveTarget): RouteRequest => ({
  calcPoints: true,
  mode: 'CAR',
  waypoints: [driverLocation, ...(target.previousDrop ? [target.previousDrop] : []), ...pointsOf(target)].map(
    fromLatLng,
  ),
  rideId: target.rideId,
});

// Effects that draw on the map depend on the two functions below, so each has to stay the same.

/** Gives a function that fetches the driver's road. It fails when the call does. */
export function useFetchRoute() {
  const [askRoute] = usePickupRoutePostMutation();
  return useCallback(
    async (driverLocation: LatLngV2, target: DriveTarget) =>
      (await askRoute({ body: routeRequestOf(driverLocation, target) }).unwrap())[0],
    [askRoute],
  );
}

/** Gives a function that fetches the road through some points; straight lines where no road can be had. */
export function useRoadThrough() {
  const [askRoute] = useRoutePostMutation();
  return useCallback(
    async (points: readonly LatLngV2[]) => {
      const { data } = await askRoute({
        body: { calcPoints: true, mode: 'CAR', waypoints: points.map(fromLatLng) },
      });
      const road = data?.[0]?.points.map(toLatLng) ?? [];
      return road.length > 1 ? road : points;
    },
    [askRoute],
  );
}
