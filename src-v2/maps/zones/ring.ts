import { useEffect } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';
import { withAlpha } from '@/design/tokens/color-functions';
import { metresPerDp } from '../geometry/camera-geometry';
import type { MapHandle } from '../scene/map-handle';

/** A ring around a point. It fades while it grows from the start fill to the end fill of the screen. */
export interface AnimatedCircle {
  center: LatLngV2;
  /** In metres. */
  radius: number;
  color: string;
  fadeStartFill?: number;
  fadeEndFill?: number;
}

const RING_ID = 'animatedCircle';
const FILL_OPACITY = 0.07;

const ringDiameterPoints = (radius: number, latitude: number, zoom: number) =>
  (2 * radius) / (metresPerDp(zoom, latitude) || 1);

export function ringOpacityFor(diameter: number, screenSide: number, startFill?: number, endFill?: number) {
  if (startFill === undefined || endFill === undefined || screenSide <= 0 || endFill <= startFill) return 1;
  const progress = Math.min(1, Math.max(0, (diameter / screenSide - startFill) / (endFill - startFill)));
  return 1 - progress ** 2 * (3 - 2 * progress);
}

/** Draws the ring as a circle of the map, which so keeps its size while the camera moves. */
export function useRing(handle: MapHandle, ring: AnimatedCircle | undefined, zoom: number) {
  const { width, height } = useWindowDimensions();
  useEffect(() => {
    if (!ring) return undefined;
    const { center, radius, color, fadeStartFill, fadeEndFill } = ring;
    const diameter = ringDiameterPoints(radius, center.latitude, zoom);
    const opacity = ringOpacityFor(diameter, Math.min(width, height), fadeStartFill, fadeEndFill);
    handle.addCircle({
      id: RING_ID,
      center,
      radius,
      strokeWidth: 1.5,
      strokeColor: withAlpha(color, opacity),
      fillColor: withAlpha(color, opacity * FILL_OPACITY),
    });
    return () => handle.removeCircle(RING_ID);
  }, [handle, ring, zoom, width, height]);
}
