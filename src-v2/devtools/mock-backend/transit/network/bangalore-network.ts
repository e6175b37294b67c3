/*
 * Turns the packed city data into network parts. Rail lines are unpacked first, and `withBuses`
 * then appends the bus routes, whose indices run on from the rail ones. Corridors name their stops
 * by position in `busStops`, so reordering that list changes both routes and stop codes.
 */
import { unpackPaths } from '@/maps/city/city-data';
import { localName } from '@/maps/city/city-names';
import { type BusPlace, type Corridor, withBuses } from './bus-network';
import { known, type NetworkParts } from './network';
import { type PackedRailLine, unpackRailways } from './rail-network';

/** What `scripts/make-city.mjs` writes. */
export interface PackedTransit {
  railLines: PackedRailLine[];
  /** Name and address, and a mark for a hub. */
  busStops: string[][];
  busCorridors: { routes: string[][]; stops: number[]; hops: string }[];
}

const FIRST_STOP_NUMBER = 101;
/** Between the hubs, fast buses call only at every n-th stop. */
const MAJOR_EVERY = 4;

export function unpackTransit({ railLines, busStops, busCorridors }: PackedTransit): NetworkParts {
  // A third entry marks a hub merely by being present, even when empty. The count runs over the
  // whole list, not along a corridor: places 0, 4 and 8 are major too.
  const places = busStops.map(
    ([name = '', address = '', hub], i): BusPlace => ({
      code: `BS${FIRST_STOP_NUMBER + i}`,
      name: localName(name),
      address: localName(address),
      isMajor: hub !== undefined || i % MAJOR_EVERY === 0,
    }),
  );
  const corridors = busCorridors.map(({ routes, stops, hops }) => ({
    routes: routes as Corridor['routes'],
    places: stops.map(i => known(places[i])),
    hops: unpackPaths(hops),
  }));
  return withBuses(unpackRailways(railLines), corridors);
}
