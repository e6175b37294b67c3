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

/** Reads a multi-polygon's JSON text. Only its first polygon counts, and of that one only the outer ring. */
export const decodeGeoJsonOutline: Decoder<GeoJsonOutline> = decoder({
  read: json => {
    const geometry = typeof json === 'string' ? parseJson(json) : undefined;
    const rings = itemsOf(isObject(geometry) && itemsOf(geometry.coordinates)[0]);
    const [outerRing] = rings.every(isRing) ? (rings as [number, number][][]) : [];
    return outerRing?.length ? { coordinates: outerRing.map(([lon, lat]) => ({ lat, lon })) } : undefined;
  },
  explain: () => 'the outline has no points',
  texts: fieldTexts.scalar,
});
