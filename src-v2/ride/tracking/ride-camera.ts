import type { LatLngV2 } from '@/app/session/places';
import type { MapHandle } from '@/maps/scene/map-handle';

const REFIT_AFTER_MS = 6000;
const FIT_MS = 1000;

/** Keeps the car and the road ahead of it in view, until the rider moves the map. */
export function createRideCamera(getMap: () => MapHandle | null) {
  let ahead: readonly LatLngV2[] = [];
  let fittedAt = Number.NEGATIVE_INFINITY;

  const showRoad = () => {
    fittedAt = Date.now();
    getMap()?.fitToCoordinates({ coordinates: ahead, duration: FIT_MS });
  };
  return {
    onProgress(road: readonly LatLngV2[], isNewRoute: boolean) {
      ahead = road;
      const isRiderLooking = getMap()?.currentRegion.current.isGesture;
      if (!isRiderLooking && (isNewRoute || Date.now() - fittedAt > REFIT_AFTER_MS)) showRoad();
    },
    recenter: showRoad,
  };
}

export type RideCamera = ReturnType<typeof createRideCamera>;
