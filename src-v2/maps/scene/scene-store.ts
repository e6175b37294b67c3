import type { ReactNode } from 'react';
import type {
  MapCircle,
  MapMarker,
  MapPolygon,
  MapPolyline,
  NativeMarkerEntry,
  Padding,
} from './map-records';

/**
 * Everything that is drawn on a map. Its parts are replaced by new ones, never
 * changed in place, but for pins.
 */
export interface Scene {
  markers: ReadonlyMap<string, MapMarker>;
  polylines: ReadonlyMap<string, MapPolyline>;
  polygons: ReadonlyMap<string, MapPolygon>;
  circles: ReadonlyMap<string, MapCircle>;
  vehicles: readonly NativeMarkerEntry[];
  /** Stands over the middle of the free part of the map. */
  centerView: ReactNode;
  isCurrentLocationShown: boolean;
  /** The keys of the markers whose callouts may show; without a list, all may. */
  captionMarkerIds?: readonly string[];
  /** What sheets and bars cover of the map; unset until a screen says so. */
  staticMapPadding?: { sides: Padding; isAnimated: boolean };
}

export interface SceneStore {
  /** What is drawn right now, also within the call that changed it. */
  read(): Scene;
  change(part: Partial<Scene>): void;
  subscribe(listener: () => void): () => void;
}

export function createSceneStore(): SceneStore {
  let scene: Scene = {
    markers: new Map(),
    polylines: new Map(),
    polygons: new Map(),
    circles: new Map(),
    vehicles: [],
    centerView: null,
    isCurrentLocationShown: false,
  };
  const listeners = new Set<() => void>();
  return {
    read: () => scene,
    change(part) {
      scene = { ...scene, ...part };
      for (const listener of listeners) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** A copy of a table with one record put in. */
export const withRecord = <R extends { id: string }>(table: ReadonlyMap<string, R>, record: R) =>
  new Map(table).set(record.id, record);

export function withoutRecord<R>(table: ReadonlyMap<string, R>, id: string): ReadonlyMap<string, R> {
  if (!table.has(id)) return table;
  const rest = new Map(table);
  rest.delete(id);
  return rest;
}
