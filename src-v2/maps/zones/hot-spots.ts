import type { HotSpot, LatLong } from '@/app/session/places';
import {
  DEFAULT_CAMERA_ZOOM,
  HOTSPOT_AUTO_SNAP_DISTANCE,
  HOTSPOT_DISPLAY_LIMIT,
  HOTSPOT_MAX_RADIUS,
} from '@/config/shared-constants';
import { distanceMetres, toLatLng } from '../geometry/spherical-geometry';
import type { MapHandle } from '../scene/map-handle';

const GROUP_ID = 'hotSpots';

type HotSpots = readonly HotSpot[] | null | undefined;

/**
 * The suggested pickup points close enough to be worth the walk, nearest first,
 * with their distances in metres.
 */
export const filterAndSortHotspots = (hotspots: HotSpots, lat: number, lon: number) =>
  (hotspots ?? [])
    .flatMap(hotspot => {
      const point = hotspot.centroidLatLong;
      return point?.lat && point.lon
        ? [{ hotspot, point, distance: distanceMetres(point, { lat, lon }) }]
        : [];
    })
    .filter(({ distance }) => distance <= HOTSPOT_MAX_RADIUS)
    .sort((a, b) => a.distance - b.distance)
    .slice(0, HOTSPOT_DISPLAY_LIMIT);

/** Whether a pickup has moved so far that other hot spots may count. */
export const shouldRefreshHotspots = (drawnAt: LatLong | undefined, at: LatLong, threshold: number) =>
  !drawnAt || distanceMetres(drawnAt, at) > threshold;

/**
 * Shows the hot spots around a pickup, in place of any zone. The map goes to one that is just a step away,
 * and that point is returned: the pickup has to go along.
 */
export function handleHotspotLocationsOnMap(
  mapRef: { readonly current: MapHandle | null },
  hotspots: HotSpots,
  pickup: LatLong,
  onPress?: (hotspot: HotSpot) => void,
): LatLong | undefined {
  const { current: map } = mapRef;
  if (!map) return undefined;
  const shown = filterAndSortHotspots(hotspots, pickup.lat, pickup.lon);
  map.removeAllZone();
  map.syncMarkers(
    GROUP_ID,
    shown.map(({ hotspot, point }) => ({
      id: hotspot.geoHash,
      coordinate: toLatLng(point),
      iconType: 'specialZone',
      zIndex: 1,
      onClick: onPress && (() => onPress(hotspot)),
    })),
  );
  const [nearest] = shown;
  if (!nearest || nearest.distance > HOTSPOT_AUTO_SNAP_DISTANCE) return undefined;
  map.animateCamera({ ...nearest.point, zoom: DEFAULT_CAMERA_ZOOM, duration: 0 });
  return nearest.point;
}
