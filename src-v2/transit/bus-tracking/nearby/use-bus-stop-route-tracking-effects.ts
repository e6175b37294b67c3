/*
 * Polls the routes at each bus stop that shares the stop's name and makes one list of coming
 * buses, soonest first. `busesTowards` asks for the stops side by side, and `nextBusOf` takes at
 * most one bus for each route at each stop. The hook keeps the list and the kind of failure in
 * state, and adds the name of the last stop from the network data on each render.
 */
import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import type { PassingRoutes } from '@/api/entities/transit/passing-vehicles';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { usePolling } from '@/app/async/use-polling';
import { transitLookupApi } from '@/app/endpoints/transit-lookup';
import { answerOf } from '@/app/http/answer-of';
import { isNetworkError } from '@/app/http/api-error';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { BUS_TIERS } from '@/maps/markers/bus-tiers';
import { usePublicTransportUtils } from '../../data/use-public-transport-utils';
import { useStartingPoint } from '../map/use-starting-point';
import type { BusStopOption } from '../model/records';
import { clockTimeOf, formatEta, minutesOf, secondsUntil } from '../model/times';
import type { ServiceabilityError } from '../serviceability/use-bus-tracking-serviceability';

/** The next bus of a route, at one side of the road. */
export type ComingBus = BusStopOption & { stop: TransportStation; tier: string };

/**
 * Gives a list of one or none, so that `flatMap` drops routes with nothing to show. A live vehicle
 * goes before the timetable, and a route that ends at this stop is left out.
 */
function nextBusOf(route: PassingRoutes, stop: TransportStation): ComingBus[] {
  const { routeCode, routeShortName, liveVehicles, schedules, isLastStop } = route;
  // The first entry is taken as the next bus, which relies on both lists being in order of
  // arrival.
  const bus = liveVehicles[0] ?? schedules[0];
  if (!bus || isLastStop) return [];
  const isScheduled = liveVehicles.length === 0;
  const minsToReachStop = minutesOf(secondsUntil(bus.eta, serverNow()) ?? 0);
  // `arrival_time_unix` is in seconds, hence the factor 1000. A type that `BUS_TIERS` lacks is
  // shown by its own name with dashes, as `A_B_C` becomes `A-B-C`.
  return [
    {
      stop,
      routeCode,
      routeShortName,
      isScheduled,
      minsToReachStop,
      vehicleId: bus.vehicleNumber,
      isSelected: false,
      isMissed: false,
      infoType: 'time',
      destinationTime: '',
      timeOrInfo: formatEta(minsToReachStop),
      serviceTierFullName: bus.serviceTierName,
      scheduledTime: isScheduled ? clockTimeOf(bus.eta.arrival_time_unix * 1000) : undefined,
      tier: BUS_TIERS[bus.serviceTierType]?.caption ?? bus.serviceTierType.replaceAll('_', '-'),
    },
  ];
}

async function busesTowards(stops: readonly TransportStation[]) {
  const perStop = stops.map(async stop => {
    const call = transitLookupApi.endpoints.multimodalTrackStopStopCodeRoutesGet;
    // Without `forceRefetch` a later poll could be answered from the cache.
    const routes = await answerOf(dispatch(call.initiate({ stopCode: stop.code }, { forceRefetch: true })));
    return routes.flatMap(route => nextBusOf(route, stop));
  });
  // If the call for one stop rejects, the whole round does, so a list that lacks one side of the
  // road is never passed on as complete.
  return (await Promise.all(perStop))
    .flat()
    .sort((a, b) => (a.minsToReachStop ?? 0) - (b.minsToReachStop ?? 0));
}

/** Keeps the buses fresh that come to a stop or to its namesake across the road. */
export function useBusStopRouteTrackingEffects(stopCode: string | undefined) {
  const network = usePublicTransportUtils();
  const rider = useStartingPoint();
  const isFocused = useIsFocused();
  const pollingInterval = useAppSelector(
    state => selectAppConfig(state).flowConfig.busTrackingConfig.nearbyRowPollIntervalMs,
  );
  const [buses, setBuses] = useState<ComingBus[]>();
  const [error, setError] = useState<ServiceabilityError>();
  const code = stopCode ?? network.getNearestStation(rider, 'BUS')?.code ?? '';
  const stops = network.getStationsByName(code)?.filter(stop => stop.vehicleType === 'BUS') ?? [];

  // `stops` is a new array on each render, so the code, a plain string, is what tells that the
  // stop has changed.
  usePolling({
    callApiFn: busesTowards,
    params: stops,
    pollingInterval,
    postApiCall: setBuses,
    postApiCallError: failure => setError(isNetworkError(failure) ? 'network' : 'other'),
    forceRefetchDeps: [code],
    enable: isFocused && stops.length > 0,
  });

  // Takes what follows the last " To ": "A To B To C" gives "C". A name without it comes back
  // whole, and an unknown route gives undefined.
  const lastStopOf = (routeCode: string) => network.getRouteByCode(routeCode)?.longName.split(' To ').at(-1);
  // `buses` stays undefined until the first answer, which sets waiting apart from an empty list.
  return { stops, error, buses: buses?.map(bus => ({ ...bus, towards: lastStopOf(bus.routeCode) })) };
}
