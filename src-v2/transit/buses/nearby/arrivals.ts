import type { PassingRoutes, PassingVehicleInfo } from '@/api/entities/transit/passing-vehicles';
import { BUS_TIERS } from '@/maps/markers/bus-tiers';
import { hasLeft, minutesOf } from '../../network/departure-times';

/** A route at a stop, with the next of its buses. */
export interface NearbyBusArrival {
  busRouteCode: string;
  busRouteNumber: string;
  vehicleNumber: string;
  serviceTier?: string;
  destination?: string;
  /** Known by the timetable only. */
  isScheduled: boolean;
  /** 0 or less while the bus arrives. */
  etaMinutes?: number;
  /** In seconds since the epoch. */
  arrivalTimeUnix?: number;
  laterEtaMinutes: number[];
}

const MOST_LATER_BUSES = 2;

/** "Central To Airport" leads to "Airport". */
export function destinationNameOf(longName: string | undefined) {
  const name = longName ?? '';
  const at = name.lastIndexOf(' To ');
  return (at < 0 ? name : name.slice(at + 4)).trim() || undefined;
}

export const towardsNameOf = (label: string) => label.replace(/^towards\s+/i, '');

const soonestFirst = (a: PassingVehicleInfo, b: PassingVehicleInfo) =>
  a.eta.arrival_time_unix - b.eta.arrival_time_unix;

const byArrival = (a: NearbyBusArrival, b: NearbyBusArrival) =>
  (a.arrivalTimeUnix ?? 0) - (b.arrivalTimeUnix ?? 0);

/** One entry for each route that goes on from the stop, soonest first. */
export function toNearbyBuses(
  routes: readonly PassingRoutes[],
  { nowMs, longNameOf }: { nowMs: number; longNameOf(routeCode: string): string | undefined },
): NearbyBusArrival[] {
  const secondsTo = ({ eta }: PassingVehicleInfo) => eta.arrival_time_unix - nowMs / 1000;
  const minutesTo = (bus: PassingVehicleInfo) => minutesOf(secondsTo(bus));
  return routes
    .flatMap((route): NearbyBusArrival[] => {
      const scheduled = route.schedules.filter(trip => !hasLeft(secondsTo(trip)));
      const [next, ...later] = [...route.liveVehicles, ...scheduled].sort(soonestFirst);
      if (!next || route.isLastStop) return [];
      const type = next.serviceTierType;
      return [
        {
          busRouteCode: route.routeCode,
          busRouteNumber: route.routeShortName,
          vehicleNumber: next.vehicleNumber,
          serviceTier: BUS_TIERS[type]?.caption ?? type.replaceAll('_', '-'),
          destination: destinationNameOf(longNameOf(route.routeCode)),
          isScheduled: !route.liveVehicles.includes(next),
          etaMinutes: minutesTo(next),
          arrivalTimeUnix: next.eta.arrival_time_unix,
          laterEtaMinutes: later.slice(0, MOST_LATER_BUSES).map(minutesTo),
        },
      ];
    })
    .sort(byArrival);
}

/** The buses of several stops in one list, with the sooner one of a route that calls at two of them. */
export const soonestOfAll = (groups: readonly { buses: readonly NearbyBusArrival[] }[]) =>
  groups
    .flatMap(({ buses }) => buses)
    .sort(byArrival)
    .filter((bus, i, all) => all.findIndex(({ busRouteCode }) => busRouteCode === bus.busRouteCode) === i);

const TIER_ORDER = ['ORD', 'EXP', 'DLX', 'NON-AC', 'AC'];

export function serviceTiersOf(buses: readonly NearbyBusArrival[]) {
  const tiers = [...new Set(buses.flatMap(({ serviceTier }) => serviceTier || []))];
  return [
    ...TIER_ORDER.filter(tier => tiers.includes(tier)),
    ...tiers.filter(tier => !TIER_ORDER.includes(tier)).sort((a, b) => a.localeCompare(b)),
  ];
}

export const filterByServiceTier = (buses: readonly NearbyBusArrival[], tier: string | undefined) =>
  buses.filter(bus => !tier || bus.serviceTier === tier);
