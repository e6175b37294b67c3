/*
 * Keeps a route on the map in view above a card. One effect sets the map's padding whenever the
 * card's height changes, the other fetches and draws the route whenever the places change. They
 * share routeCoordsRef: the second fills it, the first fits the map to it, and the caller gets it
 * for recentering.
 */
import { use, useEffect, useRef } from 'react';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { pointsOf } from '../../tracking/drive-target';
import { useRoadThrough } from '../../tracking/route-request';

/**
 * Draws the way through the places, above a card of that height. A late route to an earlier place is dropped.
 */
export function useRoutePreview(places: readonly LocationObject[], fareCardHeight: number) {
  const { mapRef } = use(MapContext);
  const drawing = useMapRoute();
  const handleRoute = useRoadThrough();
  const routeCoordsRef = useRef<readonly LatLngV2[]>([]);

  useEffect(() => {
    // A card of 260 leaves 300 free at the bottom; an unmeasured one, with height 0, leaves 200.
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
    // Belongs to this run of the effect alone, so the cleanup of one run can't silence the route
    // of the next.
    let isWanted = true;
    void handleRoute(points).then(coordinates => {
      if (!isWanted) return;
      routeCoordsRef.current = coordinates;
      // The first point is the start, so only the others are destinations. The default padding is
      // skipped to keep the one set for the card.
      drawing.drawEstimateRoute({
        coordinates,
        sourceAddress: places[0]?.title,
        destAddress: places.at(-1)?.title,
        destinationPoints: points.slice(1),
        skipDefaultMapPadding: true,
      });
    });
    return () => {
      isWanted = false;
      mapRef.current?.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [places, handleRoute, drawing, mapRef]);

  return routeCoordsRef;
}
