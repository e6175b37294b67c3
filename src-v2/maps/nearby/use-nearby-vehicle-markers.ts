import { skipToken } from '@reduxjs/toolkit/query';
import { use, useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { MapContext } from '../map-context';
import { MAP_BEFORE_RIDE, selectCurrentRegion, setNearbyDrivers } from '../map-slice';
import { cellOf, type NearbyDriversRequest, useGetNearbyDriversQuery } from './nearby-drivers-endpoint';

const REFRESH_MS = 30000;

/** Keeps the drivers around the rider on the map while it is `enabled`, and takes them off after that. */
export function useNearbyVehicleMarkers(options: {
  enabled: boolean;
  travelMode: NearbyDriversRequest['travelMode'];
  /** Shows only drivers who serve one of these; without any, all. */
  tiers?: readonly string[];
}) {
  const { enabled, travelMode, tiers } = options;
  const { mapRef } = use(MapContext);
  const dispatch = useAppDispatch();
  const { radius, refreshInterval = REFRESH_MS } = selectNearbyDriversConfig();
  const rider = useAppSelector(({ session }) => session.currentLocationCoords?.coords);
  const looksAt = useAppSelector(state => selectCurrentRegion(state, mapRef.current?.mapId).region);
  const { latitude: lat, longitude: lon } = rider ?? looksAt;
  const isSomewhere = lat !== 0 || lon !== 0;

  const { currentData: nearbyDrivers } = useGetNearbyDriversQuery(
    enabled && isSomewhere ? { location: { lat, lon }, radius, travelMode } : skipToken,
    { pollingInterval: refreshInterval },
  );
  const geohash = cellOf({ lat, lon });

  useEffect(() => {
    if (!enabled || !nearbyDrivers) return;
    mapRef.current?.updateNearbyMarkers(nearbyDrivers, tiers);
    dispatch(setNearbyDrivers({ id: MAP_BEFORE_RIDE, payload: { geohash, nearbyDrivers } }));
  }, [enabled, nearbyDrivers, tiers, geohash, mapRef, dispatch]);

  useEffect(() => {
    if (!enabled) return undefined;
    return () => mapRef.current?.removeNearbyMarkers();
  }, [enabled, mapRef]);
}
