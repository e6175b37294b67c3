import type { ReactNode } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { areaOperations } from './area-operations';
import { cameraOperations } from './camera-operations';
import { groupOperations } from './group-operations';
import type { SettledRegion } from './map-records';
import { markerOperations } from './marker-operations';
import type { PinHandles } from './pin-handles';
import { polylineOperations } from './polyline-operations';
import { createSceneStore } from './scene-store';
import { vehicleOperations } from './vehicle-operations';

export interface MapHandleOptions {
  mapId: string;
  initialCoordinate?: LatLngV2;
}

/**
 * The one way to draw on a map, to move its camera and to ask what it shows. It works without a drawn map,
 * too: what is drawn can be read back at once.
 *
 * No screen calls `updateRoute`, `updatePolyline`, `removeAllPolylines`, `hasPolyline`,
 * `hasPolylineWithoutRouteId`, `removeZone`, `setMarkerVisibility` or `fitToCoordinatesSerialized` yet.
 */
export function createMapHandle({ mapId, initialCoordinate }: MapHandleOptions) {
  const store = createSceneStore();
  const pins: PinHandles = new Map();
  const drawing = {
    ...markerOperations(store, pins),
    ...polylineOperations(store),
    ...areaOperations(store),
  };
  const currentRegion: { current: SettledRegion } = {
    current: { region: initialCoordinate ?? { latitude: 0, longitude: 0 }, isGesture: false },
  };
  /** Whether the map may go to the rider by itself. */
  const autoAnimation = { isOn: true };

  return {
    mapId,
    store,
    pins,
    currentRegion,
    /** The zoom at which the camera last settled. */
    currentZoom: { current: undefined as number | undefined },
    autoAnimation,
    ...drawing,
    ...groupOperations(store, drawing),
    ...vehicleOperations(store),
    ...cameraOperations(store, initialCoordinate),

    /** Puts a view over the middle of the map; one that returns nothing clears it. */
    setCenterView: (view: () => ReactNode) => store.change({ centerView: view() }),
    /**
     * No screen asks for it: the map's own dot shows the rider, and where a pin is
     * set, a second one would mislead.
     */
    setCurrentLocationMarkerVisibility: (isCurrentLocationShown: boolean) =>
      store.change({ isCurrentLocationShown }),
    setCaptionMarkerIds: (captionMarkerIds?: readonly string[]) => store.change({ captionMarkerIds }),
    changeAutoAnimationToCurrentLocation: (isOn: boolean) => {
      autoAnimation.isOn = isOn;
    },
  };
}

export type MapHandle = ReturnType<typeof createMapHandle>;
