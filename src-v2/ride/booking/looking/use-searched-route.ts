/*
 * Puts a route on the map for the search, and has a snapshot of the map taken when the search
 * belongs to a journey. The search's own route goes before the waypoints of the journey's leg, and
 * that choice also decides where the destination points and labels come from. Drawing leaves the
 * camera alone, so whoever uses the hook places it. On unmount the route is removed.
 */
import { use, useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';
import { selectSearchedSource, selectSearchedStops } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { captureMapSnapshotSafely } from '@/maps/map-snapshots';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { selectMultimodalProps } from '../../journey-leg';
import {
  selectJourneyRoute,
  selectRouteInfo,
  selectSelectedJourney,
} from '../../search/record/search-selectors';

const SNAPSHOT_DELAY_MS = 1000;

/**
 * Draws the way that the ride will take: the search's own route, or that of the
 * journey's leg which it stands for.
 */
export function useSearchedRoute() {
  const { mapRef } = use(MapContext);
  const { drawEstimateRoute } = useMapRoute();
  const route = useAppSelector(state => selectRouteInfo(state));
  const leg = useAppSelector(state => selectJourneyRoute(state));
  const source = useAppSelector(selectSearchedSource);
  const stops = useAppSelector(selectSearchedStops);
  const { lookingForRidesV2Enabled } = useAppSelector(selectAppConfig).flowMigration;

  // Stops, titles and the flag are read as they are when a route arrives; a change of those alone
  // doesn't draw again.
  const draw = useEffectEvent(() => {
    const coordinates = route ?? leg?.filteredRouteWaypoints?.map(toLatLng);
    if (!coordinates?.length) return;
    // Stops that lack a coordinate are left out: of three stops with one lacking `lat`, two become
    // points. A leg has no stops of its own here, so its last waypoint is the destination.
    const destinationPoints = route
      ? stops.flatMap(stop =>
          stop?.lat === undefined || stop.lng === undefined
            ? []
            : { latitude: stop.lat, longitude: stop.lng },
        )
      : coordinates.slice(-1);
    // A stop without a title keeps its place as an empty text, while a missing stop is left out.
    const titles = route ? stops.flatMap(stop => (stop ? (stop.title ?? '') : [])) : [];
    const labels = {
      sourceAddress: route ? source?.title : leg?.origin?.stationName,
      destAddress: route ? stops.at(-1)?.title : leg?.destination.stationName,
      destinationTitles: titles,
    };
    drawEstimateRoute({
      coordinates,
      destinationPoints,
      ...(lookingForRidesV2Enabled ? { destinationTitles: [] } : labels),
      keepsCamera: true,
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each route is drawn once
  useEffect(() => draw(), [route, leg]);
  // The map is taken when the effect runs, so the cleanup removes the route from that same map
  // even if the ref has changed by then.
  useEffect(() => {
    const { current: map } = mapRef;
    return () => {
      if (map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [mapRef]);

  // The journey that the ride is a leg of goes before one that is merely selected in the search.
  const journeyId = useAppSelector(
    state => selectMultimodalProps(state)?.journeyId ?? selectSelectedJourney(state)?.journeyId,
  );
  // Depends on the id alone besides the ref, so a route that is drawn again for the same journey
  // asks for no second snapshot.
  useEffect(() => {
    if (journeyId) void captureMapSnapshotSafely(mapRef, journeyId, AppState.currentState, SNAPSHOT_DELAY_MS);
  }, [mapRef, journeyId]);
}
