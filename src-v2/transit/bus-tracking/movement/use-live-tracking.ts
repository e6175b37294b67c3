import { use, useEffect, useEffectEvent, useState } from 'react';
import { MapContext } from '@/maps/map-context';
import { TRACKING_POLL_MS } from '../../buses/serviceability/use-serviceability-poll';
import type { MoveTiming } from './plan-move';
import { createStaticLayer } from './static-layer';
import type { TrackedLists } from './tracked-records';
import { createVehicleLayer } from './vehicle-layer';
import { followRiderTo, type WalkingTarget } from './walking-path';

/** For vehicles that are polled: each glide ends just before the next answer. */
export const POLLED_TIMING: MoveTiming = { animationDuration: 2000, glideDurationMs: TRACKING_POLL_MS - 500 };

interface LiveTracking extends TrackedLists, MoveTiming {
  /** Also shows the rider, and their way on foot to this point. */
  trackFromUserTo?: WalkingTarget;
}

/**
 * Keeps the map behind a screen in step with its paths, stops and moving vehicles.
 * Nothing here renders the screen.
 */
export function useLiveTracking({
  paths,
  staticMarkers,
  trackedEntities,
  trackFromUserTo,
  animationDuration,
  glideDurationMs,
}: LiveTracking) {
  const { mapRef } = use(MapContext);
  const [layers] = useState(
    () =>
      mapRef.current && {
        ground: createStaticLayer(mapRef.current, 'tracked-stops'),
        vehicles: createVehicleLayer(mapRef.current),
      },
  );

  useEffect(
    () => layers?.ground.show(paths, staticMarkers, animationDuration),
    [layers, paths, staticMarkers, animationDuration],
  );
  useEffect(
    () => layers?.vehicles.show(trackedEntities, paths, { animationDuration, glideDurationMs }),
    [layers, trackedEntities, paths, animationDuration, glideDurationMs],
  );
  useEffect(
    () => () => {
      layers?.ground.clear();
      layers?.vehicles.clear();
    },
    [layers],
  );

  const startWalk = useEffectEvent(() =>
    mapRef.current && trackFromUserTo ? followRiderTo(mapRef.current, trackFromUserTo) : undefined,
  );
  const walkKey = JSON.stringify(trackFromUserTo);
  useEffect(() => (walkKey ? startWalk() : undefined), [walkKey]);
}
