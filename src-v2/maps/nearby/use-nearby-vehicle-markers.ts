import { skipToken } from '@reduxjs/toolkit/query';
import { use, useEffect, useRef } from 'react';
import { useCatchUp } from '@/app/http/use-catch-up';
import type { LatLngV2 } from '@/app/session/places';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectNearbyDriversConfig } from '@/config/selectors';
import { decodeGeoHash } from '../geometry/geohash';
import { fromLatLng } from '../geometry/spherical-geometry';
import { MapContext } from '../map-context';
import { MAP_BEFORE_RIDE, selectCurrentRegion, setNearbyDrivers } from '../map-slice';
import type { BusMarkerOptions } from './bus-clusters';
import { filterNearbyDrivers } from './filter-nearby-drivers';
import { busesOf, filterNearbyPublicTransport, zoomForBusCount } from './nearby-buses';
import { cellOf, type NearbyDriversRequest, useGetNearbyDriversQuery } from './nearby-drivers-endpoint';

const REFRESH_MS = 30000;
/** So many levels of zoom take a cluster apart, or into smaller ones. */
const CLOSER = 2;

/**
 * Keeps the drivers, or the buses, around the rider on the map while it is `enabled`,
 * and takes them off after that.
 */
export function useNearbyVehicleMarkers(options: {
  enabled: boolean;
  travelMode: NearbyDriversRequest['travelMode'];
  /** Shows only drivers who serve one of these; without any, all. */
  tiers?: readonly string[];
  /** Where to look, in place of the rider's position. */
  center?: LatLngV2;
  /** Shows only so many of the nearest buses. */
  busLimit?: number;
  /**
   * Zooms by the number of buses, once, when they first show around the centre, unless the rider has moved the
   * map. A press on a cluster zooms in on it.
   */
  adjustsZoom?: boolean;
  onBusPress?: BusMarkerOptions['onBusPress'];
}) {
  const { enabled, travelMode, tiers, center, busLimit, adjustsZoom = false, onBusPress } = options;
  const { mapRef } = use(MapContext);
  const dispatch = useAppDispatch();
  const { radius, refreshInterval = REFRESH_MS } = useAppSelector(selectNearbyDriversConfig);
  const rider = useAppSelector(({ session }) => session.currentLocationCoords?.coords);
  const looksAt = useAppSelector(state => selectCurrentRegion(state, mapRef.current?.mapId).region);
  const { latitude: lat, longitude: lon } = center ?? rider ?? looksAt;
  const isSomewhere = lat !== 0 || lon !== 0;
  const isCentred = !!(center ?? rider);

  const isVisible = useIsVisible();
  const answer = useGetNearbyDriversQuery(
    enabled && isSomewhere ? { location: { lat, lon }, radius, travelMode } : skipToken,
    { pollingInterval: isVisible ? refreshInterval : 0 },
  );
  useCatchUp(answer, refreshInterval);
  const nearbyDrivers = answer.currentData;
  const geohash = cellOf({ lat, lon });

  useEffect(() => {
    if (!enabled || !nearbyDrivers || travelMode === 'Bus') return;
    const from = fromLatLng(decodeGeoHash(geohash));
    const shown = tiers
      ? nearbyDrivers
      : filterNearbyDrivers(nearbyDrivers, from, selectNearbyDriversConfig());
    mapRef.current?.updateNearbyMarkers(shown, tiers);
    dispatch(setNearbyDrivers({ id: MAP_BEFORE_RIDE, payload: { geohash, nearbyDrivers } }));
  }, [enabled, nearbyDrivers, travelMode, tiers, geohash, mapRef, dispatch]);

  const busConfig = useAppSelector(state => selectAppConfig(state).flowConfig.nearByBusConfig);
  const hasZoomed = useRef(false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: clusters follow the zoom, which is new when the camera settles
  useEffect(() => {
    const { current: map } = mapRef;
    if (!enabled || !nearbyDrivers || !map || travelMode !== 'Bus') return;
    const buses = filterNearbyPublicTransport(nearbyDrivers, busLimit);
    const within = { center: { lat, lon }, radius: busConfig.nearbyBusCircleRadius };
    const zoom = map.currentZoom.current ?? busConfig.defaultZoom;
    map.updateNearbyClusterMarkers(buses, {
      zoom,
      within,
      onBusPress,
      onClusterPress: adjustsZoom
        ? middle => map.animateCamera({ ...middle, zoom: zoom + CLOSER })
        : undefined,
    });

    if (!adjustsZoom || !isCentred || hasZoomed.current) return;
    hasZoomed.current = true;
    const firstZoom = zoomForBusCount(busesOf(buses).length, busConfig);
    if (firstZoom !== busConfig.defaultZoom && !map.currentRegion.current.isGesture)
      map.animateCamera({ lat, lon, zoom: firstZoom });
  }, [
    enabled,
    nearbyDrivers,
    travelMode,
    busLimit,
    adjustsZoom,
    isCentred,
    busConfig,
    lat,
    lon,
    looksAt,
    mapRef,
    onBusPress,
  ]);

  useEffect(() => {
    if (!enabled) return undefined;
    return () => mapRef.current?.removeNearbyMarkers();
  }, [enabled, mapRef]);

  return {
    /** Nothing is known yet of what is there. */
    isLooking: answer.isFetching && !nearbyDrivers,
    /** Stays while the next poll is under way. */
    hasFailed: !!answer.error,
    retry: answer.refetch,
  };
}
