import { useEffect, useEffectEvent } from 'react';
import type { AvailableRoute } from '@/api/entities/transit/transit-routes';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { useMultimodalRouteAvailabilityPostMutation } from '../../endpoints/network-endpoints';
import { sortRoutes } from '../../legs/leg-routes';
import { ModeTile } from '../../modes/ModeIcon';
import { removeWordBuses } from '../../modes/tier-names';
import { departureOf, minutesUntil } from '../../network/departure-times';
import { dotted } from '../LegRow';
import { planningTexts } from '../planning-texts';
import { formatArrivalTime } from '../time-texts';
import { type Choice, LegChoice } from './LegChoice';
import type { LegSheetProps } from './leg-sheet-props';

const MOST_ROUTES = 5;
const MOST_TIMES = 5;

/** Buses that come in the same minute are named once. */
function nextBusesText(secondsSinceMidnight: readonly number[]) {
  const now = serverNow();
  const minutes = secondsSinceMidnight
    .map(seconds => departureOf(seconds * 1000, now))
    .filter(time => time >= now)
    .map(time => minutesUntil(time, now));
  return [...new Set(minutes)].slice(0, MOST_TIMES).map(formatArrivalTime).join(', ');
}

type RouteAndTier = Pick<AvailableRoute, 'routeCode' | 'serviceTierType'>;

/** One route may be listed in several tiers. */
const idOf = ({ routeCode, serviceTierType }: RouteAndTier) => `${routeCode}:${serviceTierType}`;

/** The first few. The current route is always among them, if need be as the last. */
function shownRoutes(routes: AvailableRoute[] | undefined, currentId?: string) {
  const current = routes?.slice(MOST_ROUTES).find(route => idOf(route) === currentId);
  return routes && (current ? [...routes.slice(0, MOST_ROUTES - 1), current] : routes.slice(0, MOST_ROUTES));
}

interface BusRouteSelectionProps {
  startStopCode: string;
  endStopCode: string;
  /** The journey's leg to which the stops belong, if there is one. */
  ofLeg?: { journeyId: string; legOrder: number };
  destination?: string;
  currentRoute?: RouteAndTier;
  /** Routes without a quote can be chosen too, because their fare is searched for afterwards. */
  alwaysShowBook?: boolean;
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
  currentRoute,
  alwaysShowBook,
  ...on
}: BusRouteSelectionProps) {
  const [ask, { data: found, isError, error, isLoading }] = useMultimodalRouteAvailabilityPostMutation();
  const refetch = () => void ask({ body: { startStopCode, endStopCode, onlyLive: false, ...ofLeg } });
  const load = useEffectEvent(refetch);
  useEffect(() => load(), []);

  const currentId = currentRoute && idOf(currentRoute);
  const routes = shownRoutes(sortRoutes(found), currentId);
  // The buses come nearer while the sheet is open.
  const departures = useEachSecond(() =>
    routes?.map(({ routeTimings }) => nextBusesText(routeTimings)).join('\n'),
  )?.split('\n');
  const data = routes?.map(
    (route, place): Choice => ({
      id: idOf(route),
      picture: <ModeTile type="bus" />,
      title: dotted(
        route.routeShortName,
        removeWordBuses(route.serviceTierName) || route.serviceTierType?.replaceAll('_', ' '),
      ),
      subtitle: route.routeLongName,
      departures: departures?.[place],
      isLive: route.source === 'LIVE',
      isUnavailable: !alwaysShowBook && !route.quoteId,
      onPick: () => on.onSwitchBusRoute?.(route),
      onConfirm: () => on.onConfirmBusChange(route),
    }),
  );
  return (
    <LegChoice
      titleKey={planningTexts.BusesAvailableTo}
      titleArgs={[destination]}
      query={{ data, isError, error, isFetching: isLoading, refetch }}
      currentId={currentId}
      emptyKey={planningTexts.NoBusesInRoute}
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
  if (info.tag !== 'Bus') return null;
  const { originStop, destinationStop, routeCode = '', selectedServiceTier } = info.contents;
  return (
    <BusRouteSelectionView
      startStopCode={originStop.code}
      endStopCode={destinationStop.code}
      ofLeg={journeyId ? { journeyId, legOrder } : undefined}
      destination={destinationStop.name}
      currentRoute={{ routeCode, serviceTierType: selectedServiceTier?.serviceTierType }}
      alwaysShowBook={!journeyId}
      onSwitchBusRoute={routeInfo => mpDispatch({ type: 'SWITCH_BUS_ROUTE', legOrder, routeInfo })}
      onConfirmBusChange={routeInfo => mpDispatch({ type: 'CONFIRM_BUS_CHANGE', legOrder, routeInfo })}
      onDismiss={() => mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}
