/*
 * Offers the bus routes between two stops, each with its next departures, and reports which one
 * the rider picks or confirms. The view works from plain stop codes: it asks for the routes once
 * on mounting, sorts and trims the answer, and turns each route into a choice for the shared list.
 * The wrapper around it reads the stops and current route out of a bus leg and turns the view's
 * callbacks into actions dispatched with the leg's order.
 */
import { useEffect, useEffectEvent } from 'react';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { serverNow } from '@/app/time/each-second';
import { useMultimodalRouteAvailabilityPostMutation } from '../../endpoints/network-endpoints';
import { formatArrivalTime } from '../../journey/time-texts';
import { sortRoutes } from '../../legs/leg-routes';
import { ModeTile } from '../../modes/ModeIcon';
import { removeWordBuses } from '../../modes/tier-names';
import { midnightOf } from '../../timetable/departure-times';
import { dotted } from '../cells/LegRow';
import { planningTexts } from '../planning-texts';
import { type Choice, LegChoice } from './LegChoice';
import type { LegSheetProps } from './leg-sheet-props';

/**
 * Times and elapsed are both seconds since midnight, by the server's clock. At 36,000 elapsed, the
 * times 35,900, 36,090, 36,600 and 37,000 lose the first as gone and give 2 and 10 minutes. Times
 * must come in ascending order, because the first two left are taken unsorted. With none left the
 * text is empty.
 */
function nextBusesText(secondsSinceMidnight: readonly number[]) {
  const now = serverNow();
  const elapsed = (now - midnightOf(now)) / 1000;
  const coming = secondsSinceMidnight.filter(time => time >= elapsed).slice(0, 2);
  return coming.map(time => formatArrivalTime(Math.ceil((time - elapsed) / 60))).join(', ');
}

const MOST_ROUTES = 5;

/** The first few. The current route is always among them, if need be as the last. */
function shownRoutes<Route extends { routeCode: string }>(routes: Route[] | undefined, currentCode?: string) {
  // Looks past the first five only, so this is undefined when the current route is shown anyway.
  // With seven routes and the current one seventh, the result is the first four and then the
  // seventh.
  const current = routes?.slice(MOST_ROUTES).find(({ routeCode }) => routeCode === currentCode);
  return routes && (current ? [...routes.slice(0, MOST_ROUTES - 1), current] : routes.slice(0, MOST_ROUTES));
}

interface BusRouteSelectionProps {
  startStopCode: string;
  endStopCode: string;
  /** Where the stops are those of a journey's leg. */
  ofLeg?: { journeyId: string; legOrder: number };
  destination?: string;
  currentRouteCode?: string;
  onSwitchBusRoute?(route: AvailableRoute): void;
  onConfirmBusChange(route: AvailableRoute): void;
  onDismiss(): void;
}

/** The content of a sheet: the bus routes between two stops, with their next buses. */
export function BusRouteSelectionView({
  startStopCode,
  endStopCode,
  ofLeg,
  destination = '',
  currentRouteCode,
  ...on
}: BusRouteSelectionProps) {
  const [ask, { data: found, isError, isLoading }] = useMultimodalRouteAvailabilityPostMutation();
  // Spreading ofLeg adds the journey's id and the leg's order to the body, or nothing when it is
  // undefined.
  const refetch = () => void ask({ body: { startStopCode, endStopCode, onlyLive: false, ...ofLeg } });
  const load = useEffectEvent(refetch);
  // Runs on mounting only. Different stops in later props ask for nothing new until refetch is
  // called.
  useEffect(() => load(), []);

  const data = shownRoutes(sortRoutes(found), currentRouteCode)?.map(
    (route): Choice => ({
      id: route.routeCode,
      picture: <ModeTile type="bus" />,
      title: dotted(
        route.routeShortName,
        removeWordBuses(route.serviceTierName) || route.serviceTierType?.replaceAll('_', ' '),
      ),
      subtitle: route.routeLongName,
      departures: nextBusesText(route.routeTimings),
      isLive: route.source === 'LIVE',
      onPick: () => on.onSwitchBusRoute?.(route),
      onConfirm: () => on.onConfirmBusChange(route),
    }),
  );
  return (
    <LegChoice
      titleKey={planningTexts.BusesAvailableTo}
      titleArgs={[destination]}
      query={{ data, isError, isFetching: isLoading, refetch }}
      currentId={currentRouteCode}
      onClose={on.onDismiss}
    />
  );
}

/** Another bus for a leg, or for a ride that belongs to no journey. */
export function BusRouteChoice({
  journeyId,
  leg,
  mpDispatch,
}: Omit<LegSheetProps, 'journeyId'> & { journeyId?: string }) {
  const { order: legOrder, legExtraInfo: info } = leg;
  // The stops and route code below can be read only once the tag has narrowed the contents to
  // those of a bus.
  if (info.tag !== 'Bus') return null;
  const { originStop, destinationStop, routeCode } = info.contents;
  return (
    <BusRouteSelectionView
      startStopCode={originStop.code}
      endStopCode={destinationStop.code}
      ofLeg={journeyId ? { journeyId, legOrder } : undefined}
      destination={destinationStop.name}
      currentRouteCode={routeCode}
      onSwitchBusRoute={routeInfo => mpDispatch({ type: 'SWITCH_BUS_ROUTE', legOrder, routeInfo })}
      onConfirmBusChange={routeInfo => mpDispatch({ type: 'CONFIRM_BUS_CHANGE', legOrder, routeInfo })}
      onDismiss={() => mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}
