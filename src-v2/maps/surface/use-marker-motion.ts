/*
 * Connects a marker's handle to the two animations that move and turn it. Calls on the handle
 * start a glide or a turn, and both are finished at once when the map goes out of sight and halted
 * when the marker unmounts.
 */
import { type Ref, useEffect, useImperativeHandle } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { isValidCoordinate } from '../geometry/path-proximity';
import type { MarkerHandle } from '../scene/pin-handles';
import type { createGlide, createTurn } from './glide';

interface MarkerMotion {
  /** Latitude and longitude. */
  place: ReturnType<typeof createGlide>;
  turn: ReturnType<typeof createTurn>;
}

/** Lets a marker glide and turn to where it is told. On a map that nobody sees it goes there at once. */
export function useMarkerMotion(ref: Ref<MarkerHandle> | undefined, { place, turn }: MarkerMotion) {
  const isVisible = useIsVisible();
  useEffect(() => {
    if (isVisible) return;
    place.arrive();
    turn.arrive();
  }, [isVisible, place, turn]);
  useEffect(
    () => () => {
      // Cancels the pending frames, which would otherwise go on calling `apply` after the marker
      // is gone.
      place.stop();
      turn.stop();
    },
    [place, turn],
  );
  const shown = (duration: number) => (isVisible ? duration : 0);
  useImperativeHandle(ref, () => ({
    moveMarker(point, duration = 500, angle, rotationDuration = duration, useShortestRotation = false) {
      // An invalid point drops the whole call, its angle included, and leaves any running movement
      // alone.
      if (!isValidCoordinate(point)) return;
      place.to([point.latitude, point.longitude], shown(duration));
      if (angle !== undefined) turn.to(angle, shown(rotationDuration), useShortestRotation);
    },
    rotateMarker: (angle, duration = 500, useShortestRotation = false) =>
      turn.to(angle, shown(duration), useShortestRotation),
    cancelAnimation() {
      place.stop();
      turn.stop();
    },
  }));
}
