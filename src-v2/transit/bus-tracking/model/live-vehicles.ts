import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import type { SearchType } from '../../buses/tracking-params';
import { formatTime } from '../../network/departure-times';
import { getSingleLegRoutes, ridersStopsOn, stopsBefore } from './answer-routes';
import type { FilteredLiveVehicle, LiveVehicle, ResolvedStops, RouteStop } from './records';
import { findStop, indexOfStop } from './rider-stops';
import { secondsUntil } from './times';

/** What the rider tracks, for telling which buses and trips of an answer matter. */
export interface BusQuery {
  answer?: RouteServiceabilityResp;
  searchType: SearchType;
  stops: ResolvedStops;
  routeStops: readonly RouteStop[];
  /** Set for a ticket: only this bus is shown and, where seats are booked, only this trip. */
  bookedVehicle?: string;
  tripId?: string;
  /** The tier of the ticket: better buses don't count. */
  serviceTier?: string;
  now: number;
}

/** Buses that no longer list the rider's stop come first, then the others as they will come. */
export function sortLiveVehiclesByEtaSeconds<Entry extends FilteredLiveVehicle>(
  entries: readonly Entry[],
  stopCode: string | undefined,
  now: number,
) {
  return entries
    .map(entry => {
      const position = stopsBefore(entry.vehicle, entry.effectiveSourceStopCode ?? stopCode);
      return {
        entry,
        position,
        seconds: secondsUntil(entry.vehicle.eta?.[position], now) ?? Number.MAX_VALUE,
      };
    })
    .sort(
      (a, b) =>
        a.position - b.position ||
        a.seconds - b.seconds ||
        a.entry.vehicle.number.localeCompare(b.entry.vehicle.number),
    )
    .map(({ entry }) => entry);
}

/** The live buses to show. One is marked as missed once it has also left the stop after the rider's. */
export function filterLiveVehicles({ answer, searchType, stops, routeStops, bookedVehicle, now }: BusQuery) {
  const entries = getSingleLegRoutes(answer).flatMap(route => {
    const own = ridersStopsOn(route, stops, searchType);
    const source = indexOfStop(routeStops, own.effectiveSourceStopCode);
    const stopAfterSource =
      source < 0 || searchType === 'station' ? undefined : routeStops[source + 1]?.stopCode;
    return route.liveVehicles
      .filter(bus => (bookedVehicle ? bus.number === bookedVehicle : !bus.isUpcomingTrip && bus.eta?.length))
      .map((vehicle): FilteredLiveVehicle => {
        const isGone =
          stopsBefore(vehicle, own.effectiveSourceStopCode) < 0 &&
          vehicle.eta?.[0]?.stop_id !== stopAfterSource;
        return { ...own, vehicle, isMissed: isGone && !bookedVehicle };
      });
  });
  return sortLiveVehiclesByEtaSeconds(entries, stops.sourceCode, now);
}

/** Coming buses first, the soonest ahead. Of those that have passed, the nearest comes first. */
export function transformFilteredLiveVehiclesToLiveVehicles(
  entries: readonly FilteredLiveVehicle[],
  routeStops: readonly RouteStop[],
  now: number,
): LiveVehicle[] {
  const rank = (bus: LiveVehicle) =>
    bus.etaSeconds < 0 ? Number.MAX_SAFE_INTEGER - bus.allStopsEta.length : bus.etaSeconds;
  return entries
    .map(({ vehicle, routeCode, routeShortName, effectiveSourceStopCode, isMissed = false }): LiveVehicle => {
      const {
        number,
        position,
        eta = [],
        bearing,
        serviceTierType,
        serviceTierName,
        vehicleTagNumber,
        serviceSubTypes,
      } = vehicle;
      const seconds = secondsUntil(eta[stopsBefore(vehicle, effectiveSourceStopCode)], now);
      return {
        id: number,
        routeCode,
        routeShortName,
        isMissed,
        bearing,
        serviceTierType,
        serviceTierName,
        vehicleTagNumber,
        serviceSubTypes,
        coordinate: toLatLng(position),
        etaSeconds: seconds ?? -1,
        estimatedArrivalTime: seconds === undefined ? '' : formatTime(now + seconds * 1000),
        nextStopName: findStop(routeStops, eta[0]?.stop_id)?.stopName ?? eta[0]?.stopName ?? '',
        allStopsEta: eta,
      };
    })
    .sort((a, b) => rank(a) - rank(b));
}
