/*
 * Draws the searched trip into the part of the map that the sheet leaves free, and asks for taxis
 * nearby to be marked. A route and a measured sheet height together set off the drawing, which
 * first pads the map and then draws within that padding. While the hook is mounted the map doesn't
 * move to the rider's location by itself; unmounting turns that on again and removes the route.
 */
import { use, useEffect, useEffectEvent } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';
import { selectSearchedStops } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { MapContext } from '@/maps/map-context';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { selectRouteInfo } from '../../search/search-selectors';

const ROOM_ABOVE = 110;
const ROOM_BESIDE = 56;
const ROOM_BELOW = 40;

/** Shows the trip above the sheet, with the cars around the rider that may take it. */
export function useSearchMap(sheetHeight: number) {
  const { mapRef } = use(MapContext);
  const { drawEstimateRoute } = useMapRoute();
  const { height } = useWindowDimensions();
  const route = useAppSelector(state => selectRouteInfo(state));
  const stops = useAppSelector(selectSearchedStops);
  useNearbyVehicleMarkers({ enabled: true, travelMode: 'Taxi' });

  // As an effect event it reads the latest stops and window height, without a change of those
  // drawing the route again.
  const draw = useEffectEvent((coordinates: readonly LatLngV2[]) => {
    const { current: map } = mapRef;
    // A tall sheet counts for half the window at most, so that the route keeps some room: a sheet
    // of 600 in a window of 800 gives 400 + 40 = 440.
    const bottom = Math.min(sheetHeight, height / 2) + ROOM_BELOW;
    map?.addMapPadding({ top: ROOM_ABOVE, left: ROOM_BESIDE, right: ROOM_BESIDE, bottom });
    drawEstimateRoute({
      coordinates,
      destinationPoints: stops.flatMap(stop =>
        stop?.lat === undefined || stop.lng === undefined ? [] : { latitude: stop.lat, longitude: stop.lng },
      ),
      destinationTitles: [],
      skipDefaultMapPadding: true,
    });
  });
  useEffect(() => {
    if (route && sheetHeight > 0) draw(route);
  }, [route, sheetHeight]);

  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    return () => {
      map?.changeAutoAnimationToCurrentLocation(true);
      // The route may not have been drawn, for example if the sheet was never measured, so its
      // presence is checked before it is removed.
      if (map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [mapRef]);
}
