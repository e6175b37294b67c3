import { type Decoder, decoder, fieldTexts, isObject, itemsOf, parseJson } from '../../codec/decoder';
import type { LatLong } from './places';

/** The outline of a zone: one ring of points. */
export interface GeoJsonOutline {
  coordinates: LatLong[];
}
export const NO_OUTLINE: GeoJsonOutline = { coordinates: [] };

const isPosition = (json: unknown): json is [lon: number, lat: number] =>
  Array.isArray(json) && typeof json[0] === 'number' && typeof json[1] === 'number';
const isRing = (json: unknown) => Array.isArray(json) && json.every(isPosition);

const arrToLatLon = (ring: [number, number][]): LatLong[] => ring.map(([lon, lat]) => ({ lat, lon }));

/** Only the first polygon of a multi-polygon counts, and of that one only the outer ring. */
function getCoordinates(geometry: unknown): LatLong[] {
  const rings = itemsOf(isObject(geometry) && itemsOf(geometry.coordinates)[0]);
  const [outerRing = []] = rings.every(isRing) ? (rings as [number, number][][]) : [];
  return arrToLatLon(outerRing);
}

/** Reads a multi-polygon's JSON text. */
function getGeoJson(json: unknown): GeoJsonOutline | undefined {
  const coordinates = getCoordinates(typeof json === 'string' ? parseJson(json) : undefined);
  return coordinates.length > 0 ? { coordinates } : undefined;
}

export const decodeGeoJsonOutline: Decoder<GeoJsonOutline> = decoder({
  read: getGeoJson,
  explain: () => 'the outline has no points',
  texts: fieldTexts.scalar,
});
