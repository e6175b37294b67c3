import type { RefObject } from 'react';
import type MapView from 'react-native-maps';
import type { MapHost } from '../scene/camera-operations';
import type { MapCamera } from '../scene/map-records';

/**
 * Moves the camera of Google's map. That stops a move when the map's padding changes, which sheets do all the
 * time, and while another screen covers it there is no map. So the camera is sent on until it is there.
 */
export function createPhoneCamera(view: RefObject<MapView | null>) {
  let aim: { camera: Partial<MapCamera>; arrivesAt: number; isStopped?: boolean } | undefined;
  const go = () => {
    if (!aim) return;
    aim.isStopped = false;
    const camera = { pitch: 0, altitude: 0, ...aim.camera };
    const duration = aim.arrivesAt - performance.now();
    // Its `animateCamera` takes a duration of 0 for none, and then takes half a second.
    if (duration > 0) view.current?.animateCamera(camera, { duration });
    else view.current?.setCamera(camera);
  };
  return {
    moveCamera({ center, zoom, heading }, duration) {
      const camera = { ...aim?.camera };
      if (center) camera.center = center;
      if (zoom !== undefined) camera.zoom = zoom;
      if (heading !== undefined) camera.heading = heading;
      aim = { camera, arrivesAt: performance.now() + duration };
      go();
    },
    /**
     * Called when the padding changes, which stops a running move. That has to be noted: in a busy app,
     * `rest` may be called only after the move should have ended.
     */
    stop() {
      if (aim && performance.now() < aim.arrivesAt) aim.isStopped = true;
    },
    /** The map says that it rests. */
    rest() {
      if (aim && (aim.isStopped || performance.now() < aim.arrivesAt)) go();
    },
    /** The map is back on the screen. */
    comeBack: go,
    /** Whether it is the rider's, or nobody's. */
    isFree: () => !aim,
    /** The rider's finger has taken over. */
    letGo() {
      aim = undefined;
    },
  } satisfies Partial<MapHost> & Record<string, unknown>;
}
