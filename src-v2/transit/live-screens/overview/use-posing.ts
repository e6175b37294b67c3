import { use, useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';
import { wait } from '@/app/async/wait';
import { MapContext } from '@/maps/map-context';
import { captureMapSnapshotSafely, isMapSnapshotDue } from '@/maps/map-snapshots';

const LOOK_EVERY_MS = 250;
const SETTLE_MS = 500;
/** A map that is slow to load, or a browser's hidden page, gives no picture this time. */
const LONGEST_POSE_MS = 5000;

/**
 * Takes a picture of the journey's map if there is none
 * yet. Returns whether the map has to keep still for it.
 */
export function usePosing(journeyId: string) {
  const { mapRef } = use(MapContext);
  const [isPosing, setIsPosing] = useState(() => isMapSnapshotDue(journeyId));
  const pose = useEffectEvent(async () => {
    const tooLate = Date.now() + LONGEST_POSE_MS;
    while (Date.now() < tooLate && !(await mapRef.current?.getCamera())) await wait(LOOK_EVERY_MS);
    await captureMapSnapshotSafely(mapRef, journeyId, AppState.currentState, SETTLE_MS);
  });
  useEffect(() => {
    if (isPosing) void Promise.race([pose(), wait(LONGEST_POSE_MS)]).then(() => setIsPosing(false));
  }, [isPosing]);
  return isPosing;
}
