import { useEffect, useEffectEvent } from 'react';
import { serverNow } from '@/app/time/each-second';
import { useMultimodalRouteAvailabilityPostMutation } from '../../endpoints/network-endpoints';
import { formatArrivalTime } from '../../journey/time-texts';
import { legEnds } from '../../legs/leg-ends';
import { sortRoutes } from '../../legs/leg-routes';
import { ModeTile } from '../../modes/ModeIcon';
import { removeWordBuses } from '../../modes/tier-names';
import { midnightOf } from '../../timetable/departure-times';
import { dotted } from '../cells/LegRow';
import { planningTexts } from '../planning-texts';
import { type Choice, LegChoice } from './LegChoice';
import type { LegSheetProps } from './leg-sheet-props';

function nextBusesText(secondsSinceMidnight: readonly number[]) {
  const now = serverNow();
  const elapsed = (now - midnightOf(now)) / 1000;
  const coming = secondsSinceMidnight.filter(time => time >= elapsed).slice(0, 2);
  return coming.map(time => formatArrivalTime(Math.ceil((time - elapsed) / 60))).join(', ');
}

const MOST_ROUTES = 5;

/** The first few. The current route is always among them, if need be as the last. */
function shownRoutes<Route extends { routeCode: string }>(routes: Route[] | undefined, currentCode?: string) {
  const current = routes?.slice(MOST_ROUTES).find(({ routeCode }) => routeCode === currentCode);
  return routes && (current ? [...routes.slice(0, MOST_ROUTES - 1), current] : routes.slice(0, MOST_ROUTES));
}

/** The bus routes between the two stops of a leg, or of a ride that belongs to no journey. */
export function BusRouteChoice({
  journeyId,
  leg,
  mpDispatch,
}: Omit<LegSheetProps, 'journeyId'> & { journeyId?: string }) {
  const [ask, { data: found, isError, isLoading }] = useMultimodalRouteAvailabilityPostMutation();
  const { order: legOrder, legExtraInfo: info } = leg;
  const { origin, destination } = legEnds(leg);
  const stops = { startStopCode: origin?.stop?.code ?? '', endStopCode: destination?.stop?.code ?? '' };
  const refetch = () =>
    void ask({ body: { ...stops, onlyLive: false, ...(journeyId && { journeyId, legOrder }) } });
  const load = useEffectEvent(refetch);
  useEffect(() => load(), []);

  const currentId = info.tag === 'Bus' ? info.contents.routeCode : undefined;
  const data = shownRoutes(sortRoutes(found), currentId)?.map(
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
      onPick: () => mpDispatch({ type: 'SWITCH_BUS_ROUTE', legOrder, routeInfo: route }),
      onConfirm: () => mpDispatch({ type: 'CONFIRM_BUS_CHANGE', legOrder, routeInfo: route }),
    }),
  );
  return (
    <LegChoice
      titleKey={planningTexts.BusesAvailableTo}
      titleArgs={[destination?.stop?.name ?? '']}
      query={{ data, isError, isFetching: isLoading, refetch }}
      currentId={currentId}
      onClose={() => mpDispatch({ type: 'CLOSE_SHEET' })}
    />
  );
}
