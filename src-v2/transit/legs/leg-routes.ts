import type { LegInfo } from '@/api/entities/transit/journeys';
import type { TransportRoute } from '@/api/entities/transit/public-transport-data';

/** The number under which riders know a leg's route. */
export function getRouteCodeForTransit(
  { legExtraInfo: info }: Pick<LegInfo, 'legExtraInfo'>,
  getRouteByCode: (code: string) => Pick<TransportRoute, 'shortName'> | undefined,
): string | undefined {
  if (info.tag === 'Bus') return info.contents.routeName;
  if (info.tag !== 'Metro' && info.tag !== 'Subway') return undefined;
  const code = info.contents.routeInfo[0]?.routeCode;
  return info.tag === 'Subway' && code ? getRouteByCode(code)?.shortName : code;
}

interface TimedRoute {
  source: string;
  routeTimings: readonly number[];
}

/** Routes whose buses are tracked come first, and among equals the one whose bus comes sooner. */
export function sortRoutes<Route extends TimedRoute>(
  answer: { availableRoutes?: readonly Route[] } | null | undefined,
): Route[] | undefined {
  const isLive = (route: Route) => Number(route.source === 'LIVE');
  const wait = (route: Route) => route.routeTimings[0] || Number.MAX_SAFE_INTEGER;
  const routes = answer?.availableRoutes;
  return routes && [...routes].sort((a, b) => isLive(b) - isLive(a) || wait(a) - wait(b));
}
