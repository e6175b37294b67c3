/*
 * Fills the long stretches of a path with points in between and keeps its own points in order.
 */
import type { LatLong } from '@/app/session/places';
import { GET_EXT_PATH_MIN_DISTANCE_IN_M } from '@/config/shared-constants';
import { between } from './route-position';
import { distanceMetres } from './spherical-geometry';

/** A path with points at least every few metres. */
export function getExtendedPath(path: readonly LatLong[], spacing = GET_EXT_PATH_MIN_DISTANCE_IN_M) {
  const points: LatLong[] = [];
  path.forEach((point, i) => {
    const before = path[i - 1];
    if (before) {
      // Rounded down, so with a spacing of 10 a stretch of 35 metres gets 3 steps, which means 2
      // new points about 11.7 metres apart. Below two spacings nothing is added.
      const steps = Math.floor(distanceMetres(before, point) / spacing);
      for (let step = 1; step < steps; step++) points.push(between(before, point, step / steps));
    }
    points.push(point);
  });
  return points;
}
