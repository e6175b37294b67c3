import type { LatLong } from '@/app/session/places';
import { pathLengthMetres } from '@/maps/geometry/route-position';

/** How fast drivers get through the city. */
export const METRES_PER_SECOND = 8;

const CITY_METRES = 25_000;
const HIGHWAY_METRES_PER_SECOND = 18;

/** Seconds for a way: beyond the city, drivers take the highway. */
export const drivingSeconds = (distance: number) =>
  Math.round(
    Math.min(distance, CITY_METRES) / METRES_PER_SECOND +
      Math.max(0, distance - CITY_METRES) / HIGHWAY_METRES_PER_SECOND,
  );

const SLOW_FROM = 0.4;
const SLOW_TO = 0.55;

export const metres = (value: number) => ({ unit: 'Meter', value });

/** A way as the backend tells it, with one slow stretch in the middle. */
export function routeInfoOf(points: readonly LatLong[]) {
  const distance = Math.round(pathLengthMetres(points));
  const last = points.length - 1;
  const [slowStart, slowEnd] = [Math.floor(last * SLOW_FROM), Math.ceil(last * SLOW_TO)];
  return {
    boundingBox: null,
    distance,
    distanceWithUnit: metres(distance),
    duration: drivingSeconds(distance),
    staticDuration: Math.round(drivingSeconds(distance) * 0.85),
    points,
    snappedWaypoints: [points[0], points[last]].filter(Boolean),
    trafficSegments: [
      { startIndex: 0, endIndex: slowStart, speed: 'TrafficNormal' },
      { startIndex: slowStart, endIndex: slowEnd, speed: 'TrafficSlow' },
      { startIndex: slowEnd, endIndex: last, speed: 'TrafficNormal' },
    ],
  };
}
