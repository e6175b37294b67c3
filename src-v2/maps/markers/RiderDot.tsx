/*
 * Draws the rider's position as a fixed picture in a marker, and moves that marker through its ref
 * whenever a new position object arrives.
 */
import { useEffect, useRef } from 'react';
import type { LatLngV2 } from '@/app/session/places';
import { MIDDLE } from '../scene/map-records';
import type { MarkerHandle } from '../scene/pin-handles';
import { AnimatedMarker } from '../surface/AnimatedMarker';
import { PictureView } from './PictureView';
import { circle, type Picture } from './picture';

/**
 * Painted from the back: a pale halo, a shadow one unit lower, a white disc and the blue one. The
 * radii 9.5 and 6.8 leave a white ring 2.7 wide.
 */
const dot: Picture = {
  width: 48,
  height: 48,
  box: [48, 48],
  anchor: MIDDLE,
  shapes: [
    { d: circle(24, 24, 23), fill: '#2F7BF0', opacity: 0.14 },
    { d: circle(24, 25, 10), fill: '#14171F', opacity: 0.16 },
    { d: circle(24, 24, 9.5), fill: '#FFFFFF' },
    { d: circle(24, 24, 6.8), fill: '#2F7BF0' },
  ],
};

const WALK_MS = 800;

/** Where the rider is. It glides from fix to fix. */
export function RiderDot({ at }: { at: LatLngV2 }) {
  const marker = useRef<MarkerHandle>(null);
  useEffect(() => marker.current?.moveMarker(at, WALK_MS), [at]);
  return (
    <AnimatedMarker ref={marker} coordinate={at} anchor={MIDDLE}>
      <PictureView picture={dot} />
    </AnimatedMarker>
  );
}
