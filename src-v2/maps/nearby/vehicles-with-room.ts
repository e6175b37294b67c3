import type { LatLngV2 } from '@/app/session/places';
import { metresPerDp } from '../geometry/camera-geometry';
import { getDistanceBtwPoints } from '../geometry/path-proximity';
import type { NativeMarkerEntry } from '../scene/map-records';

/** Points of the screen from one vehicle to the next: a little less than a car's length. */
const ROOM = 38;

/** The vehicles to draw at a zoom: none of them lies on another, nor on what is `taken`. */
export function vehiclesWithRoom(
  vehicles: readonly NativeMarkerEntry[],
  taken: readonly LatLngV2[],
  zoom: number,
): NativeMarkerEntry[] {
  const occupied = [...taken];
  return vehicles.filter(vehicle => {
    // Buses make room by forming clusters.
    if (vehicle.isCluster !== undefined) return true;
    const metres = ROOM * metresPerDp(zoom, vehicle.latitude);
    if (occupied.some(point => getDistanceBtwPoints(point, vehicle) < metres)) return false;
    occupied.push(vehicle);
    return true;
  });
}
