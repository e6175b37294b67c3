import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '../geometry/spherical-geometry';
import { getVehicleImageKeyFromVariant } from '../markers/vehicle-images';
import type { NearbyDriversRes } from './nearby-drivers-res';

/**
 * How many vehicles the map shows, how many of a hundred are autos, and how many the nearest of their kind.
 */
interface VehicleLimits {
  vehicleLimit?: number;
  autoCategorySplitPercent?: number;
  closeRangeDriversPercent?: number;
}

interface Driver {
  id: string;
  isAuto: boolean;
  distance: number;
}

/** The nearest ones, and others spread over the rest of the way out. */
function spread(drivers: readonly Driver[], count: number, closePercent: number): Driver[] {
  const sorted = [...drivers].sort((a, b) => a.distance - b.distance);
  if (sorted.length <= count) return sorted;
  const near = Math.round((count * closePercent) / 100);
  const step = (sorted.length - near) / (count - near);
  return sorted.filter((_, i) => i < near || Math.floor((i - near) % step) === 0).slice(0, count);
}

/**
 * Leaves so many drivers on the map that it stays readable: autos and other vehicles, near and farther ones.
 */
export function filterNearbyDrivers(
  answer: NearbyDriversRes,
  from: LatLong,
  { vehicleLimit, autoCategorySplitPercent = 50, closeRangeDriversPercent = 60 }: VehicleLimits,
): NearbyDriversRes {
  const drivers = answer.buckets.flatMap(({ variant, driverInfo }) =>
    driverInfo.map(driver => ({
      id: driver.driverId,
      isAuto: getVehicleImageKeyFromVariant(variant) === 'auto',
      distance: distanceMetres(driver, from),
    })),
  );
  if (vehicleLimit === undefined || drivers.length <= vehicleLimit) return answer;
  const autos = drivers.filter(({ isAuto }) => isAuto);
  const others = drivers.filter(({ isAuto }) => !isAuto);
  // Places that one kind can't fill go to the other.
  const wantedAutos = Math.round((vehicleLimit * autoCategorySplitPercent) / 100);
  const autoCount = Math.min(autos.length, Math.max(wantedAutos, vehicleLimit - others.length));
  const shown = new Set(
    [
      ...spread(autos, autoCount, closeRangeDriversPercent),
      ...spread(others, vehicleLimit - autoCount, closeRangeDriversPercent),
    ].map(({ id }) => id),
  );
  return {
    ...answer,
    buckets: answer.buckets.map(bucket => ({
      ...bucket,
      driverInfo: bucket.driverInfo.filter(({ driverId }) => shown.has(driverId)),
    })),
  };
}
