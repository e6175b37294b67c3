/*
 * Does the spherical arithmetic of the map geometry: distances, bearings, destinations and
 * averages. Points come in and go out in degrees, while the trigonometry runs in radians.
 * Distances rest on the central angle times the earth radius, and two converters translate between
 * the `lat`/`lon` and `latitude`/`longitude` shapes.
 */
import type { LatLngV2, LatLong } from '@/app/session/places';

/**
 * This radius gives about 111,195 m per degree, so flat-map lengths come out roughly 0.1 % longer
 * than spherical ones.
 */
export const EARTH_RADIUS_METRES = 6371000;
/**
 * Metres in a degree of latitude, and of longitude times the cosine of the latitude, on a locally flat map.
 */
export const METRES_PER_DEGREE = 111320;
export const DUPLICATE_POINT_METRES = 0.5;

export const toRadians = (degrees: number) => (degrees * Math.PI) / 180;
const toDegrees = (radians: number) => (radians * 180) / Math.PI;

export const toLatLng = ({ lat, lon }: LatLong): LatLngV2 => ({ latitude: lat, longitude: lon });
export const fromLatLng = ({ latitude, longitude }: LatLngV2): LatLong => ({ lat: latitude, lon: longitude });

/** The share of a great circle between two points, in radians. */
export function centralAngle(a: LatLong, b: LatLong): number {
  const halfLat = Math.sin(toRadians(b.lat - a.lat) / 2);
  const halfLon = Math.sin(toRadians(b.lon - a.lon) / 2);
  // The haversine term: 0 for equal points and 1 for opposite ones.
  const h = halfLat * halfLat + Math.cos(toRadians(a.lat)) * Math.cos(toRadians(b.lat)) * halfLon * halfLon;
  return 2 * Math.atan2(Math.sqrt(h), Math.sqrt(1 - h));
}

export const distanceMetres = (a: LatLong, b: LatLong) => EARTH_RADIUS_METRES * centralAngle(a, b);

/** The compass direction in which one leaves `from` for `to`: 0 is north, 90 is east. */
export function bearingDegrees(from: LatLong, to: LatLong): number {
  const [lat1, lat2, turn] = [toRadians(from.lat), toRadians(to.lat), toRadians(to.lon - from.lon)];
  const east = Math.sin(turn) * Math.cos(lat2);
  const north = Math.cos(lat1) * Math.sin(lat2) - Math.sin(lat1) * Math.cos(lat2) * Math.cos(turn);
  // `atan2` yields -180 to 180, so the shift turns -90 (west) into 270 and leaves 90 as it is.
  return (toDegrees(Math.atan2(east, north)) + 360) % 360;
}

export function destinationPoint(start: LatLong, bearing: number, distance: number): LatLong {
  const [lat1, heading, angle] = [toRadians(start.lat), toRadians(bearing), distance / EARTH_RADIUS_METRES];
  const lat2 = Math.asin(
    Math.sin(lat1) * Math.cos(angle) + Math.cos(lat1) * Math.sin(angle) * Math.cos(heading),
  );
  const turn = Math.atan2(
    Math.sin(heading) * Math.sin(angle) * Math.cos(lat1),
    Math.cos(angle) - Math.sin(lat1) * Math.sin(lat2),
  );
  const lon = start.lon + toDegrees(turn);
  // Wraps the longitude into -180 up to, but not including, 180: 190 becomes 730 % 360 - 180 =
  // -170. The inner `+ 360` is there because `%` keeps a negative sign.
  return { lat: toDegrees(lat2), lon: ((((lon + 540) % 360) + 360) % 360) - 180 };
}

export const midpoint = (a: LatLong, b: LatLong): LatLong => centroid([a, b]);

/**
 * Needs at least one point, since an empty list divides 0 by 0 and gives NaN.
 */
export function centroid(points: readonly LatLong[]): LatLong {
  const sum = points.reduce((total, { lat, lon }) => ({ lat: total.lat + lat, lon: total.lon + lon }), {
    lat: 0,
    lon: 0,
  });
  return { lat: sum.lat / points.length, lon: sum.lon / points.length };
}
