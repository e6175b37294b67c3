import type { LatLngV2, LatLong, PickupGate, SpecialLocation } from '@/app/session/places';
import { distanceMetres, METRES_PER_DEGREE, toLatLng, toRadians } from '../geometry/spherical-geometry';
import { THRESHOLD_FOR_CUSTOM_GATE } from './pickup-marker-ids';

type Zone = SpecialLocation | null | undefined;

/** Zooms for zones up to so many metres across. */
const ZOOM_BY_SPAN = [
  [200, 19],
  [400, 18],
  [800, 17],
  [1600, 16],
  [3200, 15],
] as const;
const WIDE_ZONE_ZOOM = 14;

/** How many metres the map shows at least, by the distance of the farthest gate shown. */
const SPAN_BY_DISTANCE = [
  [100, 100],
  [500, 200],
  [1000, 400],
] as const;
const WIDEST_SPAN = 800;
const FITTED_GATES = 4;
/** A gate this many times farther than the one before it isn't shown with it. */
const GATE_GAP = 10;

export const mapSpecialLocationCoords = (points: readonly LatLong[]) => points.map(toLatLng);

function boxOf(points: readonly LatLong[]) {
  const latitudes = points.map(({ lat }) => lat);
  const longitudes = points.map(({ lon }) => lon);
  const [south, north] = [Math.min(...latitudes), Math.max(...latitudes)];
  const [west, east] = [Math.min(...longitudes), Math.max(...longitudes)];
  return {
    centre: { lat: (south + north) / 2, lon: (west + east) / 2 },
    latSpan: north - south,
    lonSpan: east - west,
  };
}

/** The zoom at which a zone fills the map well. */
export function calculateDynamicZoomLevel(outline: readonly LatLong[]): number | undefined {
  if (outline.length === 0) return undefined;
  const { centre, latSpan, lonSpan } = boxOf(outline);
  const height = latSpan * METRES_PER_DEGREE;
  const width = lonSpan * METRES_PER_DEGREE * Math.cos(toRadians(centre.lat));
  const [longer, shorter] = [Math.max(width, height), Math.min(width, height)];
  const zoom = ZOOM_BY_SPAN.find(([span]) => longer < span)?.[1] ?? WIDE_ZONE_ZOOM;
  return longer > 2 * shorter ? zoom - 1 : zoom;
}

const byDistance = (gates: readonly PickupGate[], from: LatLong) =>
  gates
    .map(gate => ({ gate, distance: distanceMetres(gate.point, from) }))
    .sort((a, b) => a.distance - b.distance);

/** The gate nearest to a point, the earlier one of two that are as near. */
export const markNearestGates = (zone: SpecialLocation, from: LatLong): PickupGate | undefined =>
  byDistance(zone.gatesInfo, from)[0]?.gate;

/** Whether a point in an open zone can be a pickup of its own instead of one of the gates. */
export const isLocValidCustomLocation = (zone: Zone, lat: number, lng: number) =>
  (zone?.gatesInfo ?? []).every(
    ({ point }) => distanceMetres(point, { lat, lon: lng }) >= THRESHOLD_FOR_CUSTOM_GATE,
  );

/**
 * What the camera should show of a zone: its outline, or the gates that count for a point within it.
 * @public No map needs it.
 */
export function getSpecialZoneFitCoords(zone: SpecialLocation, from: LatLong): LatLngV2[] {
  const outline = mapSpecialLocationCoords(zone.geoJson?.coordinates ?? []);
  const nearest = byDistance(zone.gatesInfo, from).slice(0, FITTED_GATES);
  if (zone.render === 'ZONE_BASED' || nearest.length === 0) return outline;
  const gap = nearest.findIndex(
    ({ distance }, i) => i > 0 && distance > GATE_GAP * (nearest[i - 1]?.distance ?? 0),
  );
  const shown = gap < 0 ? nearest : nearest.slice(0, gap);
  const farthest = shown.at(-1)?.distance ?? 0;
  const least = SPAN_BY_DISTANCE.find(([limit]) => farthest < limit)?.[1] ?? WIDEST_SPAN;

  const { centre, latSpan, lonSpan } = boxOf([from, ...shown.map(({ gate }) => gate.point)]);
  const halfLat = Math.max(latSpan, least / METRES_PER_DEGREE) / 2;
  const halfLon = Math.max(lonSpan, least / (METRES_PER_DEGREE * Math.cos(toRadians(centre.lat)))) / 2;
  return [
    { latitude: centre.lat - halfLat, longitude: centre.lon - halfLon },
    { latitude: centre.lat + halfLat, longitude: centre.lon + halfLon },
  ];
}
