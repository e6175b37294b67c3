/*
 * Polls for buses around the rider and shows them beside the nearest bus stop. The rider's
 * position drives two separate paths: rounded, it goes to the server for the buses; exact, it
 * finds the stop in the local transport data. The answer is kept in local state, reduced to one
 * tile per line and handed to the card.
 */
import { useState } from 'react';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { navigateToBusTracking } from '@/transit/buses/open-bus-tracking';
import { findNearbyStations } from '@/transit/network/nearby-stations';
import { findRouteByCode } from '@/transit/network/network-lookups';
import { usePublicTransportData } from '@/transit/network/use-public-transport-data';
import { useSeenPosition } from '../seen-position';
import { type BusItem, NearbyBusStop } from './NearbyBusStop';
import { type NearbyBus, useNearbyBusBookingPostMutation } from './nearby-bus-endpoint';

/** One tile for each line; the nearest of its buses is followed. */
function busItemsOf(buses: readonly NearbyBus[], routes: readonly TransportRoute[]): BusItem[] {
  // Sorts a copy, because the array is React state and `sort` works in place. A bus without a
  // distance counts as 0 and so comes first.
  const nearestFirst = [...buses].sort((a, b) => (a.distance ?? 0) - (b.distance ?? 0));
  const lines = new Map<string, BusItem>();
  for (const { routeCode, shortName = routeCode, vehicleNumber } of nearestFirst) {
    // The first bus of a line is the nearest, so later ones are skipped. Without a short name the
    // route code stands for the line.
    if (lines.has(shortName)) continue;
    // Takes the last part of the route's long name: "Depot - Market" and "Depot to Market" both
    // give "Market". An unknown route or one without a long name gives an empty text.
    const destination =
      findRouteByCode(routeCode, routes)
        ?.longName?.split(/ - | to /i)
        .at(-1) ?? '';
    const onPress = () => navigateToBusTracking(routeCode, vehicleNumber);
    lines.set(shortName, { busNo: shortName, destination, onPress });
  }
  return [...lines.values()];
}

/**
 * The buses around the rider, kept fresh, and their nearest stop. The last ones
 * stay while others are asked for.
 */
export function NearbyBuses() {
  const coords = useSeenPosition();
  const { data } = usePublicTransportData();
  const [ask] = useNearbyBusBookingPostMutation();
  const [buses, setBuses] = useState<readonly NearbyBus[]>([]);
  const pollingInterval = useAppSelector(
    state => selectAppConfig(state).flowConfig.busTrackingConfig.nearbyRowPollIntervalMs,
  );
  // Three decimals make steps of about 110 metres in latitude, so small movements don't force a
  // new request: 12.9698 becomes 12.97. Without a position this is NaN, but polling is then
  // disabled.
  const riderLat = Number(coords?.latitude.toFixed(3));
  const riderLon = Number(coords?.longitude.toFixed(3));
  usePolling({
    callApiFn: body => ask({ body }).unwrap(),
    params: { riderLat, riderLon },
    pollingInterval,
    // Replaces the list only when an answer arrives, which keeps the former buses on show in the
    // meantime.
    postApiCall: answer => setBuses(answer.nearbyBuses),
    forceRefetchDeps: [riderLat, riderLon],
    enable: !!coords,
  });

  // Asks for a single bus stop. Without data or a position the empty array leaves `stop`
  // undefined, which becomes a null name below.
  const [stop] =
    data && coords
      ? findNearbyStations(coords.latitude, coords.longitude, data.stations, undefined, 'BUS', 1)
      : [];
  return <NearbyBusStop busList={busItemsOf(buses, data?.routes ?? [])} stopName={stop?.name ?? null} />;
}
