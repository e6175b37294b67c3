/*
 * Keeps the polygons and circles of the scene in its store. Adding one fills in default looks and
 * puts the record in through store.change; a polygon must first pass isValidPolygon.
 */
import type { LatLngV2 } from '@/app/session/places';
import { isValidCoordinate } from '../geometry/path-proximity';
import type { MapCircle, MapPolygon } from './map-records';
import { type SceneStore, withoutRecord, withRecord } from './scene-store';

export type PolygonInput = Pick<MapPolygon, 'id' | 'coordinates'> & Partial<MapPolygon>;
export type CircleInput = Pick<MapCircle, 'id' | 'center' | 'radius'> & Partial<MapCircle>;

/** Whether a list of points encloses anything: three different corners at least, all of them on the globe. */
export function isValidPolygon(coordinates: readonly LatLngV2[]): boolean {
  // Points become strings because a Set compares objects by identity. A closed ring A, B, C, A has
  // three corners and passes; A, B, A has two and fails.
  const corners = new Set(coordinates.map(({ latitude, longitude }) => `${latitude},${longitude}`));
  return corners.size >= 3 && coordinates.every(isValidCoordinate);
}

export const areaOperations = (store: SceneStore) => ({
  hasPolygonWithoutRouteId: (id: string) => store.read().polygons.has(id),

  addPolygon(input: PolygonInput) {
    // A refused outline changes nothing, so a polygon already stored under that id stays.
    if (!isValidPolygon(input.coordinates)) return;
    // The input is spread last, so its values win over the defaults, even one explicitly set to
    // undefined.
    const polygon: MapPolygon = {
      strokeWidth: 3,
      strokeColor: '#000',
      fillColor: '#000',
      visible: true,
      lineDashPattern: [],
      ...input,
    };
    store.change({ polygons: withRecord(store.read().polygons, polygon) });
  },

  removePolygon: ({ polygonId }: { polygonId: string }) =>
    store.change({ polygons: withoutRecord(store.read().polygons, polygonId) }),

  addCircle(input: CircleInput) {
    const circle: MapCircle = {
      strokeWidth: 3,
      strokeColor: '#FFFFFF',
      fillColor: '#000000',
      visible: true,
      ...input,
    };
    store.change({ circles: withRecord(store.read().circles, circle) });
  },

  removeCircle: (id: string) => store.change({ circles: withoutRecord(store.read().circles, id) }),
});
