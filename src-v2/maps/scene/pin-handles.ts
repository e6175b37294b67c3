import type { LatLngV2 } from '@/app/session/places';

/** How a drawn marker moves without being drawn anew. */
export interface MarkerHandle {
  moveMarker(
    point: LatLngV2,
    duration?: number,
    rotation?: number,
    rotationDuration?: number,
    useShortestRotation?: boolean,
  ): void;
  rotateMarker(angle: number, duration?: number, useShortestRotation?: boolean): void;
  cancelAnimation(): void;
}

export interface PinHandle extends MarkerHandle {
  updateText(text: string): void;
}

/** The pins that are drawn right now, by marker id. */
export type PinHandles = Map<string, PinHandle>;
