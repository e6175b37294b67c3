import { useEffect } from 'react';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { navigateToBusTracking } from '@/transit/bus-tracking/open-bus-tracking';
import { findNearbyStations } from '@/transit/data/nearby-stations';
import { findRouteByCode } from '@/transit/data/network-lookups';
import { usePublicTransportData } from '@/transit/data/use-public-transport-data';
import { useSeenPosition } from '../seen-position';
import { type BusItem, NearbyBusStop } from './NearbyBusStop';
import { type NearbyBus, useNearbyBusBookingPostMutation } from './nearby-bus-endpoint';

/** One tile for each line; the nearest of its buses is followed. */
function busItemsOf(buses: readonly NearbyBus[], routes: readonly TransportRoute[]): BusItem[] {
  const nearestFirst = [...buses].sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0));
  const lines = new Map<string, BusItem>();
  for (const { routeCode, shortName = routeCode, vehicleNumber } of nearestFirst) {
    if (lines.has(shortName)) continue;
    const destination =
      findRouteByCode(routeCode, routes)
        ?.longName?.split(/ - | to /i)
        .at(-1) ?? '';
    const onPress = () => navigateToBusTracking(routeCode, vehicleNumber);
    lines.set(shortName, { busNo: shortName, destination, onPress });
  }
  return [...lines.values()];
}

/** The buses around the rider and their nearest stop. They are asked for anew once the rider has moved on. */
export function NearbyBuses() {
  const coords = useSeenPosition();
  const { data } = usePublicTransportData();
  const [ask, { data: answer }] = useNearbyBusBookingPostMutation();
  const riderLat = coords && Number(coords.latitude.toFixed(3));
  const riderLon = coords && Number(coords.longitude.toFixed(3));
  useEffect(() => {
    if (riderLat !== undefined && riderLon !== undefined) void ask({ body: { riderLat, riderLon } });
  }, [ask, riderLat, riderLon]);

  const [stop] =
    data && coords
      ? findNearbyStations(coords.latitude, coords.longitude, data.stations, undefined, 'BUS', 1)
      : [];
  return (
    <NearbyBusStop
      busList={busItemsOf(answer?.nearbyBuses ?? [], data?.routes ?? [])}
      stopName={stop?.name ?? null}
    />
  );
}
