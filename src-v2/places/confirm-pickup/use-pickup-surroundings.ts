import { use, useEffect, useEffectEvent, useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { RiderPreference } from '@/app/rider/rider-record';
import type { HotSpot, LatLong, LocationObject, PickupGate, SpecialLocation } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP, HOTSPOT_REFRESH_THRESHOLD } from '@/config/shared-constants';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { distanceMetres, fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { pinMarker } from '@/maps/scene/marker-factories';
import { handleSpecialLocationOnMap } from '@/maps/zones/draw-zone';
import { handleHotspotLocationsOnMap, shouldRefreshHotspots } from '@/maps/zones/hot-spots';
import { CUSTOM_PICKUP_PREFERENCE_MARKER_ID } from '@/maps/zones/pickup-marker-ids';
import { calculateDynamicZoomLevel } from '@/maps/zones/zone-geometry';

const WALK_LINE = 'walk-to-pickup';
export const LONGEST_WALK_METRES = 200;

interface Surroundings {
  place: LocationObject | null;
  isPickup: boolean;
  /** The rider's usual pickup. It is shown in place of the hot spots. */
  preference?: RiderPreference;
  onGatePress(gate: PickupGate): void;
  onHotSpotPress(point: LatLong): void;
  /** The map has gone to a hot spot that is just a step away. */
  onHotSpotNear(point: LatLong): void;
}

/**
 * Draws what is special around the pinned place, and the way there when the rider has
 * dragged the pin a short walk off.
 */
export function usePickupSurroundings({
  place,
  isPickup,
  preference,
  onGatePress,
  onHotSpotPress,
  onHotSpotNear,
}: Surroundings) {
  const { mapRef } = use(MapContext);
  const { APP_THEME_COLOR } = useThemeColors();
  const rider = useAppSelector(selectCurrentLocationCoords)?.coords;
  const { lat, lng } = place ?? {};

  /**
   * Where the hot spots were last drawn. A short move of the pin leaves them where they are, and the pin too.
   */
  const hotSpotsDrawnAt = useRef<LatLong>(undefined);

  const draw = useEffectEvent((at: LatLong) => {
    const { specialLocation, gateInfo, hotSpotInfo } = place ?? {};
    if (!specialLocation && isPickup && !preference && hotSpotInfo?.length) {
      if (!shouldRefreshHotspots(hotSpotsDrawnAt.current, at, HOTSPOT_REFRESH_THRESHOLD)) return;
      const near = handleHotspotLocationsOnMap(mapRef, hotSpotInfo, at, ({ centroidLatLong }: HotSpot) => {
        if (centroidLatLong) onHotSpotPress(centroidLatLong);
      });
      hotSpotsDrawnAt.current = near ?? at;
      if (near) onHotSpotNear(near);
      return;
    }
    hotSpotsDrawnAt.current = undefined;
    handleHotspotLocationsOnMap(mapRef, [], at);
    if (!specialLocation) return;
    handleSpecialLocationOnMap(mapRef, specialLocation, at, {
      selectedGateId: gateInfo?.id,
      onGatePress,
    });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: hot spots may arrive late, and a preference takes them away
  useEffect(() => {
    if (lat !== undefined && lng !== undefined) draw({ lat, lon: lng });
  }, [lat, lng, preference, place?.hotSpotInfo]);

  const usual = place?.specialLocation ? undefined : preference;
  useEffect(() => {
    const { current: map } = mapRef;
    if (!map || !usual || lat === undefined || lng === undefined) return undefined;
    const { sourceLat, sourceLon, pickupLat, pickupLon } = usual;
    logEvent('VR_USER_CUSTOM_PICKUP_PREFERENCE_SHOWN', { sourceLat, sourceLon, pickupLat, pickupLon });
    const coordinate = { latitude: pickupLat, longitude: pickupLon };
    map.addMarker(
      pinMarker({ id: CUSTOM_PICKUP_PREFERENCE_MARKER_ID, coordinate, pinIconType: 'customPickup' }),
    );
    return () => map.removeMarker(CUSTOM_PICKUP_PREFERENCE_MARKER_ID);
  }, [mapRef, usual, lat, lng]);

  useEffect(() => {
    const { current: map } = mapRef;
    if (!map || !rider || !isPickup || lat === undefined || lng === undefined) return undefined;
    const pin = { lat, lon: lng };
    const wasDragged = map.currentRegion.current?.isGesture;
    if (!wasDragged || distanceMetres(fromLatLng(rider), pin) > LONGEST_WALK_METRES) return undefined;
    map.addPolyline({
      id: WALK_LINE,
      coordinates: [rider, toLatLng(pin)],
      strokeColor: APP_THEME_COLOR,
      strokeWidth: 5,
      lineDashPattern: [5, 2, 3, 2],
    });
    return () => map.removePolyline(WALK_LINE);
  }, [mapRef, rider, isPickup, lat, lng, APP_THEME_COLOR]);

  useEffect(() => {
    const { current: map } = mapRef;
    return () => void handleHotspotLocationsOnMap({ current: map }, [], { lat: 0, lon: 0 });
  }, [mapRef]);
}

/**
 * Brings the map to a point that was chosen by other means than moving the map; in
 * a zone so that its gates show.
 */
export function lookAt(
  mapRef: { current: { animateCamera(move: object): void } | null },
  point: LatLong,
  zone?: SpecialLocation,
) {
  const zoom =
    calculateDynamicZoomLevel(zone?.geoJson?.coordinates ?? []) ?? DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP;
  mapRef.current?.animateCamera({ ...point, zoom, duration: 300 });
}
