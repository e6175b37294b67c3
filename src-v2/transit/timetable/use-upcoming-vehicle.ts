/*
 * Polls for the vehicles due at one stop on a route and picks out the next to come. The hook
 * passes each answer through the selector, which filters, sorts and chooses. It also returns the
 * time of that answer, which arrivalsOf needs to turn relative seconds into clock times.
 */
import { skipToken } from '@reduxjs/toolkit/query';
import type { UpcomingVehicleInfo } from '@/api/entities/transit/timetables';
import { useCatchUp } from '@/app/http/use-catch-up';
import { useIsVisible } from '@/app/session/use-is-visible';
import { lastKnownClockOffsetMs } from '@/app/time/server-clock';
import {
  type StopOnRoute,
  useNextVehicleDetailsRouteCodeStopCodeGetQuery,
} from '../endpoints/timetable-endpoints';
import { byTime, type TimetableTime } from '../network/departure-times';

type ServiceTier = UpcomingVehicleInfo['serviceType'];

/** A route's vehicles, soonest first. One that has passed stays in the list but is never the next. */
export function selectUpcomingVehicles(
  vehicles: readonly UpcomingVehicleInfo[],
  routeCode: string | undefined,
  serviceTierType?: ServiceTier,
) {
  // filter makes a new array, so the in-place sort leaves the caller's read-only list, here the
  // query cache's, untouched.
  const allUpcomingVehicles = vehicles
    .filter(
      vehicle =>
        vehicle.routeCode === routeCode && (!serviceTierType || vehicle.serviceType === serviceTierType),
    )
    .sort((a, b) => a.arrivalTimeInSeconds - b.arrivalTimeInSeconds);
  // With arrivals of -20, 40 and 300 seconds, all three stay listed and the one at 40 is next; 0
  // still counts as upcoming. If all are negative or the list is empty, nextVehicle is undefined.
  return {
    allUpcomingVehicles,
    nextVehicle: allUpcomingVehicles.find(vehicle => vehicle.arrivalTimeInSeconds >= 0),
  };
}

interface UpcomingVehicleOptions extends Partial<StopOnRoute> {
  serviceTierType?: ServiceTier;
  enabled?: boolean;
}

const POLL_MS = 30_000;

/** When vehicles come. Their clock texts may be those of the timetable, which a late bus doesn't keep to. */
export const arrivalsOf = (vehicles: readonly UpcomingVehicleInfo[], answeredAt: number): TimetableTime[] =>
  vehicles
    .map(({ arrivalTimeInSeconds }, i) => ({ id: String(i), time: answeredAt + arrivalTimeInSeconds * 1000 }))
    .sort(byTime);

export function useUpcomingVehicle({
  routeCode,
  stopCode,
  vehicleType,
  serviceTierType,
  enabled = true,
}: UpcomingVehicleOptions) {
  const isVisible = useIsVisible();
  // Without both codes nothing is requested. An interval of 0 turns polling off while hidden.
  const query = useNextVehicleDetailsRouteCodeStopCodeGetQuery(
    enabled && routeCode && stopCode ? { routeCode, stopCode, vehicleType } : skipToken,
    { pollingInterval: isVisible ? POLL_MS : 0 },
  );
  useCatchUp(query, POLL_MS);
  // Unlike data, currentData is undefined while a newly chosen stop loads, so the previous stop's
  // vehicles don't show under it.
  const { currentData, isLoading, error, fulfilledTimeStamp = 0 } = query;
  const { allUpcomingVehicles, nextVehicle } = selectUpcomingVehicles(
    currentData?.upcomingVehicles ?? [],
    routeCode,
    serviceTierType,
  );
  // Before the first answer answeredAt is just the clock offset, not a usable time.
  return {
    upcomingVehicleInfo: nextVehicle,
    allUpcomingVehicles,
    answeredAt: fulfilledTimeStamp + lastKnownClockOffsetMs(),
    isLoading,
    error: error && JSON.stringify(error),
  };
}
