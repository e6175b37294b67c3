import type {
  PublicTransportData,
  TransportRoute,
  TransportStation,
} from '@/api/entities/transit/public-transport-data';
import type { LatLong } from '@/app/session/places';
import { capitalize } from '../live/engine/legs/leg-descriptions';
import { findNearestStationForBusOtp, stopsAhead, stopsOfRoute } from '../network/route-stops';

/** `Towards`: the stops of one direction. `Other`: all stations, or those that no direction lists. */
type StationType = 'Towards' | 'Other' | 'FrequentlyVisitedDestinations';

/** A group in a list of destinations. */
export interface StationSection {
  /** Shown as it stands; may be empty. */
  title: string;
  stations: TransportStation[];
  routeCode?: string;
  type: StationType;
}

/** Tells the two directions of a line apart. */
function arrowOf(route: TransportRoute, index: number, routes: readonly TransportRoute[]) {
  if (route.reverseRoute) return '↓';
  if (routes.some(other => other.reverseRoute === route.code)) return '↑';
  return index % 2 === 1 ? '↑' : '↓';
}

type Network = Pick<PublicTransportData, 'routes' | 'stations' | 'routeStopMappings'>;

/** A section for each route, with its stops in order. */
function createStationSectionsFromRoutes(network: Network): StationSection[] {
  return network.routes.flatMap((route, index, routes) => {
    const stations = stopsOfRoute(network, route);
    const last = stations.at(-1);
    if (!last) return [];
    const title = `${route.shortName} ${arrowOf(route, index, routes)} towards ${capitalize(last.name) ?? ''}`;
    return { title, stations, routeCode: route.code, type: 'Towards' as const };
  });
}

/**
 * The same sections, cut to what lies ahead of the rider's stop. A route that doesn't serve it, like the
 * opposite direction, is cut at its own stop nearest to the rider.
 */
export const computeFilteredRouteSections = (
  network: Network,
  stop: TransportStation | undefined,
  position: LatLong | undefined,
): StationSection[] =>
  createStationSectionsFromRoutes(network).map(section => {
    if (!stop) return section;
    const served = section.stations.find(({ code }) => code === stop.code);
    return {
      ...section,
      stations: stopsAhead(
        section.stations,
        served ?? findNearestStationForBusOtp(section.stations, position),
      ),
    };
  });
