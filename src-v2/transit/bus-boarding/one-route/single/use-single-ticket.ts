import { useState } from 'react';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { usePublicTransportData } from '../../../data/use-public-transport-data';
import { findNearestStation, stopsOfRoute } from '../../stops/route-stops';
import { twinOf, useRouteStations } from '../../stops/use-route-stations';
import { useBusRouteToggle } from './use-bus-route-toggle';

export type SingleTicketAction =
  { type: 'TOGGLE_ROUTE' } | { type: 'CHANGE_ROUTE'; routeCode: string } | { type: 'GO_BACK' };

/** A ride on a bus route that the rider has chosen: its stops, and the two between which they go. */
export function useSingleTicket(params: ScreenProps<'singleModeTicketBooking'>) {
  const [routeCode, setRouteCode] = useState(params.routeCode);
  const { data } = usePublicTransportData();
  const { route, stations, ...loading } = useRouteStations(routeCode);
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

  function changeRoute(code: string) {
    const next = data?.routes.find(each => each.code === code);
    if (!data || !next) return;
    const stops = stopsOfRoute(data, next);
    const from = twinOf(source, stops);
    const to = twinOf(
      ahead.find(stop => stop.code === destinationCode),
      stops,
    );
    setRouteCode(code);
    setSource(from?.code);
    setDestination(from && to && stops.indexOf(from) < stops.indexOf(to) ? to.code : undefined);
  }

  function mpDispatch(action: SingleTicketAction) {
    switch (action.type) {
      case 'TOGGLE_ROUTE':
        return route?.reverseRoute ? changeRoute(route.reverseRoute) : undefined;
      case 'CHANGE_ROUTE':
        return changeRoute(action.routeCode);
      case 'GO_BACK':
        return goBack();
    }
  }

  return {
    route,
    stations,
    loading,
    source,
    mpDispatch,
    destination: ahead.find(stop => stop.code === destinationCode),
    sourceStops: stationsOf(toggle.sourceStopsList),
    destinationStops: ahead,
    onSource: toggle.handleOnChangeSource,
    onDestination(stop: { code: string }) {
      toggle.handleOnChangeDestination(stop);
      // From here on, the stop nearest to the rider may be another one: the bus drives on.
      setSource(source?.code);
    },
    /** Whether the screen still shows the route it opened with, and so the bus that the rider saw. */
    isOpeningRoute: routeCode === params.routeCode,
  };
}
