/*
 * Thins a route by rounding its points to six decimals and dropping those that barely differ from
 * the last one kept.
 */
import type { LatLngV2 } from '@/app/session/places';

const DECIMALS = 1e6;
const rounded = (degrees: number) => Math.round(degrees * DECIMALS);
const atSixDecimals = ({ latitude, longitude }: LatLngV2): LatLngV2 => ({
  latitude: rounded(latitude) / DECIMALS,
  longitude: rounded(longitude) / DECIMALS,
});

/**
 * Compares whole numbers, since the difference of two decimal fractions can land just beside
 * 0.000001.
 */
const isSamePoint = (a: LatLngV2, b: LatLngV2) =>
  Math.abs(rounded(a.latitude) - rounded(b.latitude)) <= 1 &&
  Math.abs(rounded(a.longitude) - rounded(b.longitude)) <= 1;

/** A route without the points that lie on the one before. It still ends where it ended. */
export function dedupCoords(points: readonly LatLngV2[]): LatLngV2[] {
  const kept: LatLngV2[] = [];
  for (const point of points.map(atSixDecimals)) {
    // Measured from the last kept point, so slow creeping adds up: of latitudes 0, 1 and 2 steps,
    // 0 and 2 stay.
    const last = kept.at(-1);
    if (!last || !isSamePoint(last, point)) kept.push(point);
  }
  // The end may have been dropped for lying one step from the last kept point; then it is put
  // back.
  const end = points.at(-1);
  const last = kept.at(-1);
  if (end && last) {
    const realEnd = atSixDecimals(end);
    if (realEnd.latitude !== last.latitude || realEnd.longitude !== last.longitude) kept.push(realEnd);
  }
  return kept;
}
