import { skipToken } from '@reduxjs/toolkit/query';
import type { UpcomingVehicleInfo } from '@/api/entities/transit/timetables';
import {
  type StopOnRoute,
  useNextVehicleDetailsRouteCodeStopCodeGetQuery,
} from '../endpoints/timetable-endpoints';

type ServiceTier = UpcomingVehicleInfo['serviceType'];

/** A route's vehicles, soonest first. One that has passed stays in the list but is never the next. */
export function selectUpcomingVehicles(
  vehicles: readonly UpcomingVehicleInfo[],
  routeCode: string | undefined,
  serviceTierType?: ServiceTier,
) {
  const allUpcomingVehicles = vehicles
    .filter(
      vehicle =>
        vehicle.routeCode === routeCode && (!serviceTierType || vehicle.serviceType === serviceTierType),
    )
    .sort((a, b) => a.arrivalTimeInSeconds - b.arrivalTimeInSeconds);
  return {
    allUpcomingVehicles,
    nextVehicle: allUpcomingVehicles.find(vehicle => vehicle.arrivalTimeInSeconds >= 0),
  };
}

interface UpcomingVehicleWish extends Partial<StopOnRoute> {
  serviceTierType?: ServiceTier;
  enabled?: boolean;
}

export function useUpcomingVehicle({
  routeCode,
  stopCode,
  vehicleType,
  serviceTierType,
  enabled = true,
}: UpcomingVehicleWish) {
  const { currentData, isLoading, error } = useNextVehicleDetailsRouteCodeStopCodeGetQuery(
    enabled && routeCode && stopCode ? { routeCode, stopCode, vehicleType } : skipToken,
  );
  const { allUpcomingVehicles, nextVehicle } = selectUpcomingVehicles(
    currentData?.upcomingVehicles ?? [],
    routeCode,
    serviceTierType,
  );
  return {
    upcomingVehicleInfo: nextVehicle,
    allUpcomingVehicles,
    isLoading,
    error: error && JSON.stringify(error),
  };
}
