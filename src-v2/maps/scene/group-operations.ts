import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { COORD_ON_PATH_THRESHOLD_IN_M } from '@/config/shared-constants';
import { isCoordinateOnPath } from '../geometry/path-proximity';
import { sliceRenderIndices } from '../geometry/simplify-path';
import type { areaOperations } from './area-operations';
import { isSamePin, type MarkerInput, type markerOperations } from './marker-operations';
import type { polylineOperations } from './polyline-operations';
import { type SceneStore, withRecord } from './scene-store';

type Kind = 'route' | 'zone' | 'pins';

/**
 * What belongs together on the map and goes away together: a ride's route, a
 * journey, a pickup zone, the stations.
 */
interface MapGroup {
  kind: Kind;
  polylineIds: readonly string[];
  polygonIds: readonly string[];
  markersIds: readonly string[];
}

type Drawing = ReturnType<typeof markerOperations> &
  ReturnType<typeof polylineOperations> &
  ReturnType<typeof areaOperations>;

export function groupOperations(store: SceneStore, drawing: Drawing) {
  const groups = new Map<string, MapGroup>();

  const emptyGroup = (kind: Kind): MapGroup => ({ kind, polylineIds: [], polygonIds: [], markersIds: [] });

  /** Takes a group and all that it holds off the map. Without the group, tells so in the words given. */
  const removeGroup = (id: string, otherwise: string) => {
    const group = groups.get(id);
    if (!group) {
      logger.error(otherwise, id);
      return;
    }
    groups.delete(id);
    for (const polylineId of group.polylineIds) drawing.removePolyline(polylineId);
    for (const polygonId of group.polygonIds) drawing.removePolygon({ polygonId });
    for (const markerId of group.markersIds) {
      if (drawing.hasMarkerWithoutRouteId(markerId)) drawing.removeMarker(markerId);
    }
  };

  const removeAll = (kind: Kind) => {
    for (const [id, group] of groups) if (group.kind === kind) removeGroup(id, '');
  };

  const operations = {
    /** Says what a route or a journey consists of. The start marker comes first. */
    buildRoute(id: string, polylineIds: readonly string[], markersIds: readonly string[]) {
      groups.set(id, { ...emptyGroup('route'), polylineIds, markersIds });
    },
    removeRoute: (id: string) => removeGroup(id, 'Route does not exist with ID'),
    clearRoute: () => removeAll('route'),
    hasRoute: (id: string) => groups.get(id)?.kind === 'route',
    hasMarker: (routeId: string, id: string) => !!groups.get(routeId)?.markersIds.includes(id),
    hasPolyline: (routeId: string, id: string) => !!groups.get(routeId)?.polylineIds.includes(id),
    getMarkerArray: (routeId: string) => groups.get(routeId)?.markersIds ?? [],

    /** Says which areas and pins a pickup zone consists of. Areas that it no longer has leave the map. */
    addZone(id: string, polygonIds: readonly string[], markersIds: readonly string[]) {
      for (const polygonId of groups.get(id)?.polygonIds ?? []) {
        if (!polygonIds.includes(polygonId)) drawing.removePolygon({ polygonId });
      }
      groups.set(id, { ...emptyGroup('zone'), polygonIds, markersIds });
    },
    removeZone: (id: string) => removeGroup(id, 'Zone does not exist with ID'),
    removeAllZone: () => removeAll('zone'),

    /**
     * Makes a group show exactly the wanted pins: new ones appear, those that stand elsewhere now move there,
     * those that nobody wants any more go. An id alone keeps the pin that is there as it is.
     */
    syncMarkers(groupId: string, wanted: readonly (MarkerInput | string)[], glideMs = 0) {
      const group = groups.get(groupId) ?? emptyGroup('pins');
      const wantedIds = wanted.map(pin => (typeof pin === 'string' ? pin : pin.id));
      for (const id of group.markersIds) {
        if (!wantedIds.includes(id) && drawing.hasMarkerWithoutRouteId(id)) drawing.removeMarker(id);
      }
      const { markers } = store.read();
      const changed = wanted.filter((input): input is MarkerInput => {
        if (typeof input === 'string') return false;
        const known = markers.get(input.id);
        if (!known || !isSamePin(known, input)) return true;
        known.onClick = input.onClick;
        return false;
      });
      drawing.addMarkersFromArray({ markersArray: changed, forceUpdate: true });
      for (const { id, coordinate, rotation = 0 } of changed) {
        if (markers.has(id)) {
          drawing.moveMarker({ markerId: id, newPosition: coordinate, animationDuration: glideMs, rotation });
        }
      }
      groups.set(groupId, { ...group, markersIds: wantedIds });
    },

    /** Cuts off what a vehicle at `coordinate` has driven already. False when it is not on the route. */
    updateRoute(id: string, coordinate: LatLngV2): boolean {
      const group = groups.get(id);
      const line = store.read().polylines.get(group?.polylineIds[0] ?? '');
      if (!group || !line) return false;
      const index = isCoordinateOnPath(line.coordinates, coordinate, COORD_ON_PATH_THRESHOLD_IN_M);
      if (index < 0) return false;
      const coordinates = line.coordinates.slice(index);
      const trimmed = {
        ...line,
        coordinates,
        strokeColors: line.strokeColors.slice(index),
        renderIndices: sliceRenderIndices(line.renderIndices, index),
      };
      store.change({ polylines: withRecord(store.read().polylines, trimmed) });
      const [startMarker] = group.markersIds;
      const [first, second] = coordinates;
      if (!startMarker) logger.error('updateRoute: Start marker does not exist');
      else if (first) {
        drawing.moveMarker({ markerId: startMarker, newPosition: first });
        if (second) drawing.rotateMarker({ markerId: startMarker, startLatLng: first, endLatLng: second });
      }
      return true;
    },
  };
  return operations;
}
