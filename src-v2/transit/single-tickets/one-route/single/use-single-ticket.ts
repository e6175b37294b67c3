import { useState } from 'react';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { findNearestStation, stopsOfRoute } from '../../../network/route-stops';
import { usePublicTransportData } from '../../../network/use-public-transport-data';
import { twinOf, useRouteStations } from '../../picker/use-route-stations';
import { useBusRouteToggle } from './use-bus-route-toggle';

/**
 * A route, and the kind of bus that the rider has seen or chosen on it. Without
 * one, it is the route's usual kind.
 */
interface ChosenBus {
  routeCode: string;
  routeShortName?: string;
  serviceTier?: string;
  serviceName?: string;
  /** The rider's two stops, for a route that the stored network lacks. */
  stops?: TransportStation[];
}

export type SingleTicketAction =
  { type: 'TOGGLE_ROUTE' } | { type: 'CHANGE_ROUTE'; bus: ChosenBus } | { type: 'GO_BACK' };

/** A ride on a bus route that the rider has chosen: its stops, and the two between which they go. */
export function useSingleTicket(params: ScreenProps<'singleModeTicketBooking'>) {
  const opened: ChosenBus = {
    routeCode: params.routeCode,
    routeShortName: params.selectedRouteShortName,
    serviceTier: params.selectedServiceTier,
    serviceName: params.selectedServiceName,
  };
  const [bus, setBus] = useState(opened);
  const { data } = usePublicTransportData();
  const { route, stations: ownStops, ...loading } = useRouteStations(bus.routeCode);
  const stations = route ? ownStops : (bus.stops ?? []);
  const coords = useAppSelector(selectCurrentLocationCoords)?.coords;
  const rider = coords && { lat: coords.latitude, lon: coords.longitude };
  const [chosenSource, setSource] = useState(params.selectedSourceStopCode);
  const [destinationCode, setDestination] = useState(params.selectedDestinationStopCode);

  const boardable = stations.slice(0, -1);
  // A stop that the route doesn't serve gives way to the nearest one.
  const source = boardable.find(({ code }) => code === chosenSource) ?? findNearestStation(boardable, rider);
  const toggle = useBusRouteToggle(
    stations.map(({ code, name }) => ({ stopCode: code, stopName: name })),
    source?.code,
    destinationCode,
    setSource,
    setDestination,
  );
  const stationsOf = (entries: readonly { code: string }[]) =>
    stations.filter(({ code }) => entries.some(entry => entry.code === code));
  const ahead = stationsOf(toggle.destinationStopsList);
  const destination = ahead.find(stop => stop.code === destinationCode);

  function changeRoute(chosen: ChosenBus) {
    const next = data?.routes.find(each => each.code === chosen.routeCode);
    if (!data) return;
    if (!next) return setBus({ ...chosen, stops: [source, destination].flatMap(stop => stop ?? []) });
    const stops = stopsOfRoute(data, next);
    const from = twinOf(source, stops);
    const to = twinOf(destination, stops);
    setBus(chosen);
    setSource(from?.code);
    setDestination(from && to && stops.indexOf(from) < stops.indexOf(to) ? to.code : undefined);
  }

  function mpDispatch(action: SingleTicketAction) {
    switch (action.type) {
      case 'TOGGLE_ROUTE':
        if (!route?.reverseRoute) return undefined;
        return changeRoute(
          route.reverseRoute === opened.routeCode ? opened : { routeCode: route.reverseRoute },
        );
      case 'CHANGE_ROUTE':
        return changeRoute(action.bus);
      case 'GO_BACK':
        return goBack();
    }
  }

  return {
    serviceTier: bus.serviceTier ?? route?.serviceType,
    serviceName: bus.serviceName,
    route,
    routeCode: bus.routeCode,
    routeName: route?.shortName ?? bus.routeShortName ?? '',
    stations,
    loading,
    source,
    mpDispatch,
    destination,
    sourceStops: stationsOf(toggle.sourceStopsList),
    destinationStops: ahead,
    onSource: toggle.handleOnChangeSource,
    onDestination(stop: { code: string }) {
      toggle.handleOnChangeDestination(stop);
      // From here on, the stop nearest to the rider may be another one: the bus drives on.
      setSource(source?.code);
    },
  };
}
