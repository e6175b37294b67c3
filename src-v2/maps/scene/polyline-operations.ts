/*
 * Keeps the polylines of a scene store: an operation reads the table of the moment, builds a
 * changed copy and hands it to `store.change`, which tells the listeners. Beside its coordinates a
 * line carries `renderIndices`, the vertices that are drawn. These are worked out whenever
 * coordinates are stored, by cutting the old list if the path only lost its head, or else by
 * simplifying again.
 */
import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { areCoordsEqual } from '../geometry/path-proximity';
import { simplifyPath, sliceRenderIndices } from '../geometry/simplify-path';
import type { MapPolyline } from './map-records';
import { type SceneStore, withoutRecord, withRecord } from './scene-store';

export type PolylineInput = Pick<MapPolyline, 'id' | 'coordinates'> &
  Partial<Pick<MapPolyline, 'visible' | 'strokeColor' | 'strokeColors' | 'strokeWidth' | 'lineDashPattern'>>;

/**
 * The lengths are compared before the items, so `b[i]` is never read past its end. The same array
 * passes without a walk.
 */
const isSameList = <T>(
  a: readonly T[],
  b: readonly T[],
  isSame: (x: T | undefined, y: T | undefined) => boolean,
) => a === b || (a.length === b.length && a.every((item, i) => isSame(item, b[i])));

const isSameText = (a?: string, b?: string) => a === b;

/**
 * A path that was cut from the head of the old one keeps its drawn vertices; another one is simplified anew.
 */
function renderIndicesFor(
  previous: MapPolyline | undefined,
  coordinates: readonly LatLngV2[],
  colors: readonly string[],
): readonly number[] {
  // Only a shorter path can be a remainder of the old one. With 10 old points and 7 new ones,
  // `cut` is 3, so old point 3 has to be new point 0.
  if (previous && coordinates.length >= 2 && coordinates.length < previous.coordinates.length) {
    const cut = previous.coordinates.length - coordinates.length;
    // The ends are compared by identity. A slice of the old array qualifies, while copies with
    // equal numbers are simplified anew.
    const isCutPath =
      previous.coordinates[cut] === coordinates[0] && previous.coordinates.at(-1) === coordinates.at(-1);
    const wereColors = previous.strokeColors.length > 0 ? previous.strokeColors.slice(cut) : [];
    if (isCutPath && isSameList(wereColors, colors, isSameText)) {
      return sliceRenderIndices(previous.renderIndices, cut);
    }
  }
  return simplifyPath(coordinates, colors);
}

export function polylineOperations(store: SceneStore) {
  const find = (id: string) => store.read().polylines.get(id);
  // The table is read at the moment of the call, so several changes in a row build on each other.
  const put = (line: MapPolyline) => store.change({ polylines: withRecord(store.read().polylines, line) });

  return {
    hasPolylineWithoutRouteId: (id: string) => store.read().polylines.has(id),

    /** Draws a line. Drawing the same one again costs nothing. */
    addPolyline(input: PolylineInput) {
      // The defaults take part in the comparison below. Adding a hidden line again without
      // `visible` therefore shows it, and leaving out the width sets it back to 4.5.
      const {
        id,
        coordinates,
        visible = true,
        strokeColor = '#00000000',
        strokeColors = [],
        strokeWidth = 4.5,
        lineDashPattern,
      } = input;
      const known = find(id);
      if (
        known &&
        known.visible === visible &&
        known.strokeColor === strokeColor &&
        known.strokeWidth === strokeWidth &&
        isSameList(known.strokeColors, strokeColors, isSameText) &&
        isSameList(known.coordinates, coordinates, areCoordsEqual)
      ) {
        return;
      }
      const renderIndices = renderIndicesFor(known, coordinates, strokeColors);
      put({
        id,
        coordinates,
        visible,
        strokeColor,
        strokeColors,
        strokeWidth,
        lineDashPattern,
        renderIndices,
      });
    },

    // Unlike `addPolyline`, this creates nothing: an unknown id is logged and left alone. A hidden
    // line becomes visible again.
    updatePolyline(update: {
      polylineId: string;
      newCoordinates: readonly LatLngV2[];
      strokeColor?: string;
      strokeWidth?: number;
    }) {
      const known = find(update.polylineId);
      if (!known) {
        logger.error('updatePolyline: Polyline does not exist with ID', update.polylineId);
        return;
      }
      // An empty colour or a width of 0 counts as not given and keeps the old value. Whatever
      // isn't named here, such as the dash pattern, is carried over.
      put({
        ...known,
        coordinates: update.newCoordinates,
        renderIndices: renderIndicesFor(known, update.newCoordinates, known.strokeColors),
        visible: true,
        strokeColor: update.strokeColor || known.strokeColor,
        strokeWidth: update.strokeWidth || known.strokeWidth,
      });
    },

    // An unknown or already hidden line causes no change, so no listener runs.
    hidePolyline(id: string) {
      const line = find(id);
      if (line?.visible) put({ ...line, visible: false });
    },

    // For an unknown id the table stays the same object. Listeners are still called, but readers
    // that compare by identity see nothing new.
    removePolyline: (id: string) => store.change({ polylines: withoutRecord(store.read().polylines, id) }),
    removeAllPolylines: () => store.change({ polylines: new Map() }),
  };
}
