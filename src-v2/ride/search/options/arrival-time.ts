import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import type { NearbyDriversRes } from '@/maps/nearby/nearby-drivers-res';
import { getNearbyDriverTierFilter } from '@/maps/nearby/tier-filter';

/** Streets are longer than the straight line, and slow. */
const DETOUR = 1.4;
const METRES_PER_MINUTE = 300;

/** In how many minutes the nearest driver of a tier can be at the pickup; nothing when none is near. */
export function minutesAway(
  { buckets, serviceTierTypeToVehicleVariant }: NearbyDriversRes,
  pickup: LatLong,
  tier: string | undefined,
): number | undefined {
  const tiers = getNearbyDriverTierFilter(tier, serviceTierTypeToVehicleVariant);
  const distances = buckets
    .flatMap(({ driverInfo }) => driverInfo)
    .filter(({ applicableServiceTierTypes }) => applicableServiceTierTypes.some(type => tiers.includes(type)))
    .map(driver => distanceMetres(driver, pickup));
  if (distances.length === 0) return undefined;
  return Math.max(1, Math.ceil((Math.min(...distances) * DETOUR) / METRES_PER_MINUTE));
}
