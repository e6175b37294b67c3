import type { LatLngV2 } from '@/app/session/places';
import { store } from '@/app/store/store';
import { computeLength, getDistanceBtwPoints } from '@/maps/geometry/path-proximity';
import { ROUTE_START_MARKER_ID } from '@/maps/route/route-ids';
import type { MapHandle } from '@/maps/scene/map-handle';

const REFIT_AFTER_MS = 6000;
const FIT_MS = 1000;
/** Nearer than this, the car counts as arrived, and its callout shows no distance. */
const THERE_METRES = 30;
/** When the car is this near to the rider, the map shows both. */
const NEAR_RIDER_METRES = 400;

/** Keeps the car and the road ahead of it in view, until the rider moves the map. */
export function createRideCamera(getMap: () => MapHandle | null) {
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
  return {
    onProgress(road: readonly LatLngV2[], isNewRoute: boolean) {
      ahead = road;
      const map = getMap();
      const isThere = computeLength(road) < THERE_METRES;
      if (isThere) map?.updateCalloutText(ROUTE_START_MARKER_ID, '');
      const isDue = isNewRoute || isThere !== wasThere || Date.now() - fittedAt > REFIT_AFTER_MS;
      wasThere = isThere;
      if (isDue && !map?.currentRegion.current.isGesture) showRoad();
    },
    recenter: showRoad,
  };
}

export type RideCamera = ReturnType<typeof createRideCamera>;
