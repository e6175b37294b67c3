import type { ScheduledVehicleInfo } from '@/api/entities/transit/route-serviceability';
import { BUS_TIERS } from '@/maps/markers/bus-tiers';
import { hasLeft } from '../../network/departure-times';
import { getSingleLegRoutes, limitItemsPerRoute, ridersStopsOn, stopsBefore } from './answer-routes';
import type { BusQuery } from './live-vehicles';
import type { FilteredSchedule } from './records';
import { indexOfStop } from './rider-stops';

const LOOK_AHEAD_SECONDS = 2 * 3600;

/** When a trip is at the rider's stop, in seconds since the epoch; 0 when it doesn't say. */
export const dueAtSource = ({ schedule, effectiveSourceStopCode }: FilteredSchedule) =>
  schedule.eta?.[stopsBefore(schedule, effectiveSourceStopCode)]?.arrival_time_unix ?? 0;

function outranks({ serviceTierType }: ScheduledVehicleInfo, ticketTier = '') {
  const [ofBus, ofTicket] = [BUS_TIERS[serviceTierType]?.rank, BUS_TIERS[ticketTier]?.rank];
  return ofBus !== undefined && ofTicket !== undefined && ofBus > ofTicket;
}

function isWanted(
  entry: FilteredSchedule,
  { searchType, routeStops, bookedVehicle, tripId, serviceTier, now }: BusQuery,
) {
  const { schedule, effectiveSourceStopCode: source, effectiveDestinationStopCode: destination } = entry;
  const isAtStop = searchType === 'station';
  if (tripId) return schedule.vehicleNumber === bookedVehicle && schedule.tripId === tripId;
  if (bookedVehicle && !isAtStop) return schedule.vehicleNumber === bookedVehicle;
  // An active trip shows as a live bus.
  if (schedule.isActiveTrip || outranks(schedule, serviceTier)) return false;
  const goesAnotherWay = isAtStop
    ? !!destination && stopsBefore(schedule, source) >= stopsBefore(schedule, destination)
    : indexOfStop(routeStops, source) < indexOfStop(routeStops, schedule.eta?.[0]?.stop_id);
  const secondsAhead = dueAtSource(entry) - Math.floor(now / 1000);
  return !goesAnotherWay && !hasLeft(secondsAhead) && secondsAhead < LOOK_AHEAD_SECONDS;
}

/** The timetable's trips that the rider can still take, the earliest first. */
export const extractAndFilterSchedulesFromAlternateRoutes = (query: BusQuery): FilteredSchedule[] =>
  getSingleLegRoutes(query.answer)
    .flatMap(route => {
      const own = ridersStopsOn(route, query.stops, query.searchType);
      return route.schedules.map(schedule => ({ ...own, schedule }));
    })
    .filter(entry => isWanted(entry, query))
    .sort((a, b) => dueAtSource(a) - dueAtSource(b));

/**
 * Some trips of the current route, and the first of each other route. Without a
 * current route all count as current.
 */
export function splitSchedulesByRoute(
  schedules: readonly FilteredSchedule[],
  currentRouteCode: string | undefined,
  limitPerRoute: number,
) {
  const isCurrent = ({ routeCode }: FilteredSchedule) => !currentRouteCode || routeCode === currentRouteCode;
  return [
    limitItemsPerRoute(schedules.filter(isCurrent), limitPerRoute),
    limitItemsPerRoute(
      schedules.filter(entry => !isCurrent(entry)),
      1,
    ),
  ] as const;
}
