import { around } from 'geokdbush';
import KDBush from 'kdbush';
import type { LatLong } from '@/app/session/places';
import { pathLengthMetres } from '@/maps/geometry/route-position';
import type { TierType, VehicleType } from './service-tiers';

/** Where a vehicle is boarded: a platform, or one side of the road. */
export interface Stop extends LatLong {
  code: string;
  name: string;
  address: string;
  vehicleType: VehicleType;
  /** What the platforms of a station, or the two sides of a road, have in common. A station has this code. */
  placeCode: string;
  platform?: string;
}

interface Gate extends LatLong {
  name: string;
}

export interface Station extends LatLong {
  code: string;
  name: string;
  address: string;
  vehicleType: VehicleType;
  isUnderground: boolean;
  gates: Gate[];
  outline: LatLong[];
}

/** A stop on a route. Its metres and seconds count from the route's start. */
export interface Call {
  stop: Stop;
  metres: number;
  seconds: number;
  /** The way here from the call before; empty for the first. */
  path: LatLong[];
}

/** One direction of a line. */
export interface Route {
  code: string;
  reverseCode: string;
  /** Its place among all routes. It gives the route its vehicles and its own minutes of departure. */
  index: number;
  shortName: string;
  vehicleType: VehicleType;
  /** Of a train, the class that riders take unless they choose another. */
  tier: TierType;
  colour?: string;
  /** Minutes between two trips in the rush hours. */
  headway: number;
  /** Whether its vehicles report where they are. */
  isTracked: boolean;
  calls: Call[];
}

/** A route at one of its stops: `at` is the place of the call. */
export interface RouteCall {
  route: Route;
  at: number;
}

export interface NetworkParts {
  stations: Station[];
  stops: Stop[];
  routes: Route[];
}

export function groupBy<T>(items: readonly T[], keyOf: (item: T) => string): Map<string, T[]> {
  const groups = new Map<string, T[]>();
  for (const item of items) {
    const group = groups.get(keyOf(item));
    if (group) group.push(item);
    else groups.set(keyOf(item), [item]);
  }
  return groups;
}

/** An item that the network's own data names, and that therefore exists. */
export function known<T>(item: T | undefined): T {
  if (item === undefined) throw new Error('The transit network names something that it lacks');
  return item;
}

export const callOf = (route: Route, at: number): Call => known(route.calls.at(at));

/** The place on a route of the call at a stop or a station; -1 when it doesn't call there. */
export const indexOnRoute = (route: Route, code: string) =>
  route.calls.findIndex(({ stop }) => stop.code === code || stop.placeCode === code);

export const longNameOf = (route: Route) => `${callOf(route, 0).stop.name} To ${callOf(route, -1).stop.name}`;

/** How long a vehicle stands at a stop. */
export const DWELL_SECONDS = 20;

/** The calls of a vehicle that drives `hops[i]` from `stops[i]` to the next. */
export function callsAlong(stops: readonly Stop[], hops: readonly LatLong[][], kmh: number): Call[] {
  let metres = 0;
  return stops.map((stop, at) => {
    const path = hops[at - 1] ?? [];
    metres += Math.round(pathLengthMetres(path));
    return { stop, path, metres, seconds: Math.round((metres * 3.6) / kmh) + at * DWELL_SECONDS };
  });
}

/** A city's stations, stops and routes, with the look-ups that all answers need. */
export function makeNetwork({ stations, stops, routes }: NetworkParts) {
  const byCode = <T extends { code: string }>(items: T[]) => new Map(items.map(item => [item.code, item]));
  const [stationsByCode, stopsByCode, routesByCode] = [byCode(stations), byCode(stops), byCode(routes)];
  const stopsByPlace = groupBy(stops, stop => stop.placeCode);
  const routeCalls = routes.flatMap(route => route.calls.map((_, at): RouteCall => ({ route, at })));
  const callsByStop = groupBy(routeCalls, ({ route, at }) => callOf(route, at).stop.code);

  const tree = new KDBush(stops.length);
  for (const { lon, lat } of stops) tree.add(lon, lat);
  tree.finish();

  return {
    stations,
    stops,
    routes,
    station: (code: string) => stationsByCode.get(code),
    stop: (code: string) => stopsByCode.get(code),
    route: (code: string) => routesByCode.get(code),
    callsAt: (stop: Stop): RouteCall[] => callsByStop.get(stop.code) ?? [],
    /** All stops of the place that a stop's or a station's code belongs to. */
    stopsOfPlace: (code: string): Stop[] => stopsByPlace.get(stopsByCode.get(code)?.placeCode ?? code) ?? [],
    /** Nearest first. */
    stopsNear: ({ lat, lon }: LatLong, metres: number): Stop[] =>
      stops.length === 0 ? [] : around(tree, lon, lat, undefined, metres / 1000).map(i => known(stops[i])),
  };
}

export type Network = ReturnType<typeof makeNetwork>;
