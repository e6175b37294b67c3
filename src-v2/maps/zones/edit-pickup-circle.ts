import { metresPerDp } from '../geometry/camera-geometry';

/** How much larger a circle has to be drawn so that its line lies outside the wanted radius. */
export const strokeInsetMeters = (latitude: number, zoom: number, strokeWidth: number) =>
  (strokeWidth / 2) * metresPerDp(zoom, latitude);
