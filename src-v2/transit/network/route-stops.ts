import type {
  PublicTransportData,
  RouteStopMapping,
  TransportRoute,
  TransportStation,
} from '@/api/entities/transit/public-transport-data';
import type { LatLong } from '@/app/session/places';
import { projectOntoSegment } from '@/maps/geometry/route-position';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { getStopsForRoute } from './network-lookups';

type Stations = readonly TransportStation[];

/** Closer than this to a stop, the rider boards there. */
const AT_STOP_METRES = 100;
/** Closer than this to the road between two stops, the rider is on it. */
const ON_ROAD_METRES = 50;

const byCode = (stations: Stations) => new Map(stations.map(station => [station.code, station]));

/** One station for each code, in the order of their first appearance. */
export const getUniqueStations = (stations: Stations): TransportStation[] => [...byCode(stations).values()];

/** The stops of a route in the order of travel. Without a route, all of them as they came. */
function sortStationsBySequence(
  stations: Stations,
  mappings: readonly RouteStopMapping[],
  routeCode: string | undefined,
): TransportStation[] {
  if (!routeCode) return [...stations];
  const known = byCode(stations);
  const codes = new Set(getStopsForRoute(routeCode, mappings).map(stop => stop.stopCode));
  return [...codes].flatMap(code => known.get(code) ?? []);
}

export const stopsOfRoute = (
  { stations, routeStopMappings }: Pick<PublicTransportData, 'stations' | 'routeStopMappings'>,
  route: TransportRoute | undefined,
) => sortStationsBySequence(stations, routeStopMappings, route?.code);

export function findNearestStation(
  stations: Stations,
  position: LatLong | undefined,
): TransportStation | undefined {
  if (!position) return undefined;
  let nearest: { station: TransportStation; distance: number } | undefined;
  for (const station of stations) {
    const distance = distanceMetres(position, station);
    if (!nearest || distance < nearest.distance) nearest = { station, distance };
  }
  return nearest?.station;
}

/**
 * The stop at which a rider on the bus counts as boarded: the one passed last,
 * unless the next is within reach.
 */
export function findNearestStationForBusOtp(
  stations: Stations,
  position: LatLong | undefined,
): TransportStation | undefined {
  const nearest = findNearestStation(stations, position);
  if (!position || !nearest || distanceMetres(position, nearest) <= AT_STOP_METRES) return nearest;
  const at = stations.indexOf(nearest);
  const [before, after] = [stations[at - 1], stations[at + 1]];
  if (!before || !after) return nearest;
  const isOnRoad = (from: LatLong, to: LatLong) =>
    distanceMetres(projectOntoSegment(from, to, position).point, position) <= ON_ROAD_METRES;
  return !isOnRoad(before, nearest) && isOnRoad(nearest, after) ? nearest : before;
}

/** The stops after `stop`. For a route's last two stops, `stop` itself is included, so it's never empty. */
export function stopsAhead(stops: Stations, stop: TransportStation | undefined): TransportStation[] {
  const at = stops.findIndex(({ code }) => code === stop?.code);
  if (at < 0) return [...stops];
  return stops.slice(at < stops.length - 2 ? at + 1 : at);
}
