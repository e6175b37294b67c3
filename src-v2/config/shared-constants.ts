import { buildSetting } from '@/platform/settings/build-settings';

/** The map's centre where neither a route nor the rider's position is known. */
export const initialCoordinate = { latitude: 13.0827, longitude: 80.2707 };

// Map zooms
export const DEFAULT_CAMERA_ZOOM = 17;
export const DEFAULT_CAMERA_ZOOM_CONFIRM_PICKUP = 17.6;

/** The z-index of plain markers. Markers that lie above them add to it. */
export const Z_INDEX_DEFAULT_MARKER = 100;

// Metres
export const COORD_ON_PATH_THRESHOLD_IN_M = 50;
export const GET_EXT_PATH_MIN_DISTANCE_IN_M = 25;
export const HOTSPOT_MAX_RADIUS = 250;
export const HOTSPOT_AUTO_SNAP_DISTANCE = 20;
export const HOTSPOT_REFRESH_THRESHOLD = 30;
export const HOTSPOT_DISPLAY_LIMIT = 5;

export const SHOW_RIDE_ASSIGNED_TIME_IN_MIN = 30;

// Milliseconds
export const RIDE_SEARCH_TIME = 90_000;
export const FETCH_TICKET_POLLING_INTERVAL = 3000;

/** The height of one station in a list, with the gap below it. */
export const SOURCE_METRO_STATION_TOTAL_ITEM_HEIGHT = 64;
export const DESTINATION_METRO_STATION_TOTAL_ITEM_HEIGHT = 56;

interface MapPoint {
  lat?: number | null;
  lng?: number | null;
  area?: string;
  address?: string;
}

/** A place as Google Maps takes it: its coordinates, or its address where it has none. */
const asMapsPlace = ({ lat, lng, area, address }: MapPoint) =>
  lat && lng ? `${lat},${lng}` : [area, address].filter(Boolean).join(', ');

/** Opens navigation to a place, over the stops on the way. */
export function getGoogleMapsURL(
  destination: MapPoint,
  stops: readonly MapPoint[] = [],
  travelMode?: string,
) {
  const query = new URLSearchParams({ api: '1', destination: asMapsPlace(destination) });
  if (stops.length > 0) query.set('waypoints', stops.map(asMapsPlace).join('|'));
  if (travelMode) query.set('travelmode', travelMode);
  return `https://www.google.com/maps/dir/?${query}`;
}

/** The festival's pandals near a point. */
export const PUJA_PANDALS_URL = (latitude = 0, longitude = 0) =>
  `${buildSetting('PUJA_PANDALS_URL')}?lat=${latitude}&lon=${longitude}`;
