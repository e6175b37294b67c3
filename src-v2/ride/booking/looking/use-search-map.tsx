/*
 * Centres the map on the search and keeps that view in step with it: the sheet's height becomes
 * padding, a pulse stands at the centre, and each new zoom moves the camera. The centre comes from
 * the search's seed, and the vehicle markers are narrowed to the tiers of the selected options.
 * The camera waits for both a sheet height and a centre, and gives way once the rider has moved
 * the map.
 */
import { use, useEffect, useRef } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectNearbyDriversConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { selectNearbyDrivers } from '@/maps/map-slice';
import { getNearbyDriverTierFilter } from '@/maps/nearby/tier-filter';
import { useNearbyVehicleMarkers } from '@/maps/nearby/use-nearby-vehicle-markers';
import { selectSearchSeed } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { SearchPulse } from './SearchPulse';
import { useSearchedRoute } from './use-searched-route';

const ZOOM_MS = 1200;

/**
 * Shows the pickup above the sheet, with the cars around it and the way that the ride will take. The camera
 * widens with the search, until the rider moves the map.
 */
export function useSearchMap(sheetHeight: number, zoom: number | undefined) {
  const { mapRef } = use(MapContext);
  // Without a seed the centre falls back to 0, 0, which the effects below take as not known: they
  // then show no pulse and leave the camera where it is.
  const { lat = 0, lon = 0 } = useAppSelector(selectSearchSeed)?.searchCentre ?? {};
  const items = useAppSelector(state => selectSelectedPricingItems(state));
  const { serviceTierTypeToVehicleVariant } = useAppSelector(
    state => selectNearbyDrivers(state).nearbyDrivers,
  );
  const tiers = items.flatMap(({ serviceTierType }) =>
    getNearbyDriverTierFilter(serviceTierType, serviceTierTypeToVehicleVariant),
  );
  const { enabled = true } = useAppSelector(selectNearbyDriversConfig);
  useNearbyVehicleMarkers({ enabled, travelMode: 'Taxi', tiers });

  useSearchedRoute();

  // This effect stands before the camera's because effects run in their order here: when the sheet
  // is first measured, the padding is set before the camera starts to move.
  useEffect(() => {
    if (sheetHeight > 0) mapRef.current?.addStaticMapPadding({ bottom: sheetHeight }, { animated: false });
  }, [mapRef, sheetHeight]);

  useEffect(() => {
    const { current: map } = mapRef;
    if (!map || (lat === 0 && lon === 0)) return undefined;
    map.setCenterView(() => <SearchPulse mapId={map.mapId} pickup={{ latitude: lat, longitude: lon }} />);
    return () => map.setCenterView(() => null);
  }, [mapRef, lat, lon]);

  // As a yes or no it changes once the sheet is measured, so a later change of height pads the map
  // without starting the camera again.
  const isPlaced = sheetHeight > 0;
  const hasLooked = useRef(false);
  useEffect(() => {
    const { current: map } = mapRef;
    // A gesture counts only after the camera has gone to the pickup once. A rider who dragged the
    // map before the search still gets the first move, but a drag after it stops the next zoom.
    const isRiderLooking = hasLooked.current && map?.currentRegion.current.isGesture;
    if (!map || !isPlaced || (lat === 0 && lon === 0) || isRiderLooking) return;
    hasLooked.current = true;
    map.animateCamera({ lat, lon, zoom, duration: ZOOM_MS });
  }, [mapRef, isPlaced, lat, lon, zoom]);

  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    return () => map?.changeAutoAnimationToCurrentLocation(true);
  }, [mapRef]);
}
