/*
 * Builds the GeoJSON that the map's sources take. Coordinates go through `position` first, since
 * GeoJSON puts longitude before latitude; the feature builders expect that order.
 */
import type { LatLngV2 } from '@/app/session/places';

type Position = [longitude: number, latitude: number];
type Properties = Record<string, unknown>;
type Feature = GeoJSON.Feature<GeoJSON.Geometry, Properties>;

export const position = ({ latitude, longitude }: LatLngV2): Position => [longitude, latitude];

const feature = (geometry: GeoJSON.Geometry, properties: Properties): Feature => ({
  type: 'Feature',
  properties,
  geometry,
});

export const pointFeature = (coordinates: Position, properties: Properties) =>
  feature({ type: 'Point', coordinates }, properties);
export const lineFeature = (coordinates: Position[], properties: Properties) =>
  feature({ type: 'LineString', coordinates }, properties);

export function areaFeature(outline: Position[], properties: Properties) {
  // A GeoJSON ring ends where it begins, so corners A, B, C become A, B, C, A. An empty outline
  // gives one empty ring.
  const [first] = outline;
  return feature({ type: 'Polygon', coordinates: [first ? [...outline, first] : outline] }, properties);
}

export const collection = (features: Feature[]): GeoJSON.FeatureCollection => ({
  type: 'FeatureCollection',
  features,
});
