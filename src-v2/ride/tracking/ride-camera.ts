import { use, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';
import { store } from '@/app/store/store';
import { computeLength, getDistanceBtwPoints } from '@/maps/geometry/path-proximity';
import { MapContext } from '@/maps/map-context';
import { ROUTE_START_MARKER_ID } from '@/maps/route/route-ids';
import type { MapHandle } from '@/maps/scene/map-handle';

const REFIT_AFTER_MS = 6000;
const FIT_MS = 1000;
/** By this time the sheet has its height, and the map can be zoomed so that all stands above it. */
export const SHEET_MEASURED_MS = 800;
/** Nearer than this, the car counts as arrived, and its callout shows no distance. */
const THERE_METRES = 30;
/** When the car is this near to the rider, the map shows both. */
const NEAR_RIDER_METRES = 400;

/** Keeps the car and the road ahead of it in view, until the rider moves the map. */
function createRideCamera(getMap: () => MapHandle | null) {
  let ahead: readonly LatLngV2[] = [];
  let fittedAt = Number.NEGATIVE_INFINITY;
  let wasThere = false;

  const showRoad = () => {
    const rider = store.getState().session.currentLocationCoords?.coords;
    const end = ahead.at(-1);
    const isRiderNear = rider && end && getDistanceBtwPoints(rider, end) < NEAR_RIDER_METRES;
    fittedAt = Date.now();
    getMap()?.fitToCoordinates({ coordinates: isRiderNear ? [...ahead, rider] : ahead, duration: FIT_MS });
  };
  const keepInView = () => {
    if (!getMap()?.currentRegion.current.isGesture) showRoad();
  };
  return {
    onProgress(road: readonly LatLngV2[], isNewRoute: boolean) {
      ahead = road;
      const map = getMap();
      const isThere = computeLength(road) < THERE_METRES;
      if (isThere) map?.updateCalloutText(ROUTE_START_MARKER_ID, '');
      const isDue = isNewRoute || isThere !== wasThere || Date.now() - fittedAt > REFIT_AFTER_MS;
      wasThere = isThere;
      if (isDue) keepInView();
    },
    keepInView,
    recenter: showRoad,
  };
}

export type RideCamera = ReturnType<typeof createRideCamera>;

/**
 * The camera of the screen's map. It also follows when the phone is turned, even while the car stands still.
 */
export function useRideCamera(): RideCamera {
  const { mapRef } = use(MapContext);
  const [camera] = useState(() => createRideCamera(() => mapRef.current));
  const { width, height } = useWindowDimensions();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each size of the screen needs another view
  useEffect(() => {
    const timer = setTimeout(camera.keepInView, SHEET_MEASURED_MS);
    return () => clearTimeout(timer);
  }, [camera, width, height]);
  return camera;
}
