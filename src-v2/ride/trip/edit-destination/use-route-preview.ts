import { use, useEffect, useRef } from 'react';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { useRoutePostMutation } from '@/maps/route/route-endpoints';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { pointsOf } from '../../tracking/drive-target';

/** Draws the way through the places, above a card of that height. A late route to an earlier place is dropped. */
export function useRoutePreview(places: readonly LocationObject[], fareCardHeight: number) {
  const { mapRef } = use(MapContext);
  const drawing = useMapRoute();
  const [askRoute] = useRoutePostMutation();
  const routeCoordsRef = useRef<readonly LatLngV2[]>([]);

  useEffect(() => {
    mapRef.current?.addMapPadding({
      top: 80,
      left: 70,
      right: 70,
      bottom: fareCardHeight ? fareCardHeight + 40 : 200,
    });
    mapRef.current?.fitToCoordinates({ coordinates: routeCoordsRef.current });
  }, [mapRef, fareCardHeight]);

  useEffect(() => {
    const points = pointsOf({ places });
    let isWanted = true;
    void askRoute({ body: { calcPoints: true, mode: 'CAR', waypoints: points.map(fromLatLng) } }).then(
      ({ data }) => {
        if (!isWanted) return;
        const road = data?.[0]?.points.map(toLatLng) ?? [];
        routeCoordsRef.current = road.length > 1 ? road : points;
        drawing.drawEstimateRoute({
          coordinates: routeCoordsRef.current,
          sourceAddress: places[0]?.title,
          destAddress: places.at(-1)?.title,
          destinationPoints: points.slice(1),
          skipDefaultMapPadding: true,
        });
      },
    );
    return () => {
      isWanted = false;
      mapRef.current?.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [places, askRoute, drawing, mapRef]);

  return routeCoordsRef;
}
