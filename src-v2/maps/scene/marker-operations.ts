/*
 * Keeps the pins of a map as records in the scene store and passes movement on to the handles of
 * drawn pins. Changes take one of two paths: most replace a record and publish a new table through
 * store.change, which is what causes a redraw, while moves and callout texts alter the record in
 * place and tell the handle directly. Operations that find nothing to change leave the store
 * untouched, so its snapshot stays the same object.
 */
import { logger } from '@/app/log/logger';
import type { LatLngV2 } from '@/app/session/places';
import { areCoordsEqual, computeHeading, isValidCoordinate } from '../geometry/path-proximity';
import { type Etas, type MapMarker, MIDDLE } from './map-records';
import type { PinHandles } from './pin-handles';
import { type SceneStore, withoutRecord, withRecord } from './scene-store';

/** What a caller says of a pin; the rest has defaults. */
export type MarkerInput = Pick<MapMarker, 'id' | 'coordinate'> & Partial<Omit<MapMarker, 'drawing'>>;

export interface MarkersInput {
  markersArray: readonly MarkerInput[];
  forceUpdate?: boolean;
}

export interface MarkerMove {
  markerId: string;
  newPosition: LatLngV2;
  animationDuration?: number;
  rotation?: number;
  rotationDuration?: number;
  useShortestRotation?: boolean;
}

export function markerOperations(store: SceneStore, pins: PinHandles) {
  // Counts up and is not reset when pins are removed, so a pin that returns under an old id gets a
  // number of its own.
  let drawings = 0;
  const find = (id: string) => store.read().markers.get(id);
  const put = (marker: MapMarker) => store.change({ markers: withRecord(store.read().markers, marker) });
  // Publishes all the records in one change, on a copy of the table, so a snapshot read earlier
  // keeps its contents. If an id occurs twice, the later record wins.
  const putAll = (changed: readonly MapMarker[]) => {
    if (changed.length === 0) return;
    const markers = new Map(store.read().markers);
    for (const marker of changed) markers.set(marker.id, marker);
    store.change({ markers });
  };

  // Builds the whole record from the input; of an earlier pin with this id only the drawing number
  // survives, so arrival times or an open callout are lost unless given again. The defaults come
  // after the spread so that a field passed as undefined gets them too.
  const recordOf = (input: MarkerInput): MapMarker => ({
    ...input,
    drawing: find(input.id)?.drawing ?? ++drawings,
    markerKey: input.markerKey ?? input.id,
    zIndex: input.zIndex ?? 0,
    anchor: input.anchor ?? MIDDLE,
    rotation: input.rotation ?? 0,
    title: input.title ?? '',
    visible: input.visible ?? true,
  });

  const operations = {
    getMarkers: () => store.read().markers,
    hasMarkerWithoutRouteId: (id: string) => store.read().markers.has(id),

    /** Draws a pin. One that is there already keeps its place until it is moved. */
    addMarker: (input: MarkerInput) => put(recordOf(input)),

    /** Draws many pins at once. Those that are there already stay as they are, unless told otherwise. */
    addMarkersFromArray({ markersArray, forceUpdate = false }: MarkersInput) {
      putAll(markersArray.filter(({ id }) => forceUpdate || !find(id)).map(recordOf));
    },

    removeMarker(id: string) {
      const { markers } = store.read();
      if (markers.has(id)) store.change({ markers: withoutRecord(markers, id) });
      else logger.error('removeMarker: Marker does not exist with ID', id);
    },

    removeAllMarkers() {
      if (store.read().markers.size > 0) store.change({ markers: new Map() });
    },

    /** Lets a pin glide without anything being drawn anew. */
    moveMarker({
      markerId,
      newPosition,
      animationDuration = 2000,
      rotation,
      rotationDuration,
      useShortestRotation,
    }: MarkerMove) {
      const marker = find(markerId);
      if (!marker || !isValidCoordinate(newPosition)) return;
      pins
        .get(markerId)
        ?.moveMarker(newPosition, animationDuration, rotation, rotationDuration, useShortestRotation);
      // Changed in place and not through the store, which would redraw the pin. Later copies of
      // the record then start from the new place.
      marker.coordinate = newPosition;
      marker.rotation = rotation ?? marker.rotation;
    },

    rotateMarker(turn: { markerId: string; startLatLng: LatLngV2; endLatLng: LatLngV2; duration?: number }) {
      if (!find(turn.markerId)) {
        logger.error('rotateMarker: Marker does not exist with ID', turn.markerId);
        return;
      }
      const heading = computeHeading(turn.startLatLng, turn.endLatLng);
      pins.get(turn.markerId)?.rotateMarker(heading, turn.duration ?? 0);
    },

    // A pin without an opacity counts as different from one set to 1, so the first such call still
    // replaces the record.
    setMarkerOpacity(id: string, opacity: number) {
      const marker = find(id);
      if (!marker) logger.error('setMarkerOpacity: Marker does not exist with ID', id);
      else if (marker.opacity !== opacity) put({ ...marker, opacity });
    },

    // Works through the opacity and leaves the record's visible field alone.
    setMarkerVisibility: (id: string, isVisible: boolean) =>
      operations.setMarkerOpacity(id, isVisible ? 1 : 0),

    /** Changes the text above a pin without anything else being drawn anew. */
    updateCalloutText(id: string, text: string) {
      const marker = find(id);
      if (marker) marker.title = text;
      pins.get(id)?.updateText(text);
    },

    toggleMarkerCalloutVisibility(id: string) {
      const toggled = find(id);
      if (!toggled) {
        logger.error('Marker not found:', id);
        return;
      }
      // Closing the others goes into the same change as the toggle, so no snapshot shows two open
      // callouts: with a open, toggling b publishes b open and a closed together.
      const open = [...store.read().markers.values()].filter(
        marker => marker.showCallout && marker !== toggled,
      );
      putAll([
        { ...toggled, showCallout: !toggled.showCallout },
        ...open.map(marker => ({ ...marker, showCallout: false })),
      ]);
    },

    turnOffAllCallouts() {
      const open = [...store.read().markers.values()].filter(marker => marker.showCallout);
      putAll(open.map(marker => ({ ...marker, showCallout: false })));
    },

    // Both times are taken as given, so leaving one out clears it: a pin with 4 and 9 minutes that
    // receives only a primary 4 loses its secondary time.
    updateMarkersEta(etas: readonly (Etas & { id: string })[]) {
      putAll(
        etas.flatMap(({ id, primaryEtaMinutes, secondaryEtaMinutes }) => {
          const marker = find(id);
          const isSame =
            marker?.primaryEtaMinutes === primaryEtaMinutes &&
            marker?.secondaryEtaMinutes === secondaryEtaMinutes;
          // An empty array makes flatMap drop the entry, for an unknown id as for unchanged times.
          return marker && !isSame ? [{ ...marker, primaryEtaMinutes, secondaryEtaMinutes }] : [];
        }),
      );
    },
  };
  return operations;
}

/**
 * Whether a drawn pin can stay as it is: it shows the same, at the same place, and answers presses as wanted.
 */
export const isSamePin = (marker: MapMarker, wanted: MarkerInput) =>
  areCoordsEqual(marker.coordinate, wanted.coordinate) &&
  marker.iconType === wanted.iconType &&
  marker.vehicleVariant === wanted.vehicleVariant &&
  !marker.onClick === !wanted.onClick &&
  !marker.showEditIcon === !wanted.showEditIcon;
