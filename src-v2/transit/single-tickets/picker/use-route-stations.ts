import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { findRouteByCode } from '../../network/network-lookups';
import { stopsOfRoute } from '../../network/route-stops';
import { usePublicTransportData } from '../../network/use-public-transport-data';

/** A route of the city with its stops in the order of travel. */
export function useRouteStations(routeCode: string | undefined) {
  const { data, error, retry } = usePublicTransportData();
  const route = findRouteByCode(routeCode, data?.routes ?? []);
  return {
    route,
    stations: data && route ? stopsOfRoute(data, route) : [],
    isLoading: !data && !error,
    error,
    retry,
  };
}

/** The same stop on another route: by its code, else by its name, as for the stop across the road. */
export const twinOf = (stop: TransportStation | undefined, stops: readonly TransportStation[]) =>
  stop && (stops.find(({ code }) => code === stop.code) ?? stops.find(({ name }) => name === stop.name));
