import type { FittedCamera } from '@/maps/geometry/camera-geometry';
import type { CameraStep } from '@/maps/scene/camera-runner';
import type { WalkEnd } from '../walk/walk-scene';

export const FLY_MS = 600;
const PREVIEW_FLY_MS = 400;
const DWELL_MS = 800;
/** From farther away, two walks are too small to be read together. */
const BOTH_LEGS_ZOOM = 15.5;

export interface FlyStep {
  kind: 'fly';
  target: FittedCamera;
  durationMs: number;
  /** The walks on which the camera settles. */
  rest: readonly WalkEnd[];
}

export type FocusStep = CameraStep<FlyStep>;

interface WalksToShow {
  legs: readonly { target: FittedCamera; end: WalkEnd }[];
  both?: FittedCamera;
  pace: 'preview' | 'applied';
  reduceMotion: boolean;
}

/** How the camera shows walks: together where they are near, else one after the other. */
export function planFocusWalk({ legs, both, pace, reduceMotion }: WalksToShow): FocusStep[] {
  const durationMs = reduceMotion ? 0 : pace === 'preview' ? PREVIEW_FLY_MS : FLY_MS;
  const visit = (target: FittedCamera, rest: WalkEnd[]): FocusStep[] => [
    { kind: 'fly', target, durationMs, rest },
    { kind: 'haptic' },
  ];
  const ends = legs.map(({ end }) => end);
  if (legs.length > 1 && both && both.zoom >= BOTH_LEGS_ZOOM) return visit(both, ends);
  return legs.flatMap(({ target, end }, i) => [
    ...(i > 0 ? [{ kind: 'dwell', ms: DWELL_MS } as const] : []),
    ...visit(target, [end]),
  ]);
}
