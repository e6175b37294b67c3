import type { LatLong } from '@/app/session/places';
import { bearingDegrees, destinationPoint, toRadians } from '@/maps/geometry/spherical-geometry';
import { callsAlong, known, type NetworkParts, type Route, type Stop } from './network';
import { reversed } from './rail-network';
import { type BusTierType, serviceTiers } from './service-tiers';

/** A place where buses stop on both sides of the road. */
export interface BusPlace {
  code: string;
  name: string;
  address: string;
  /** Fast buses call here too. */
  isMajor: boolean;
}

/** Roads that several routes share. `hops[i]` leads from `places[i]` to the next. */
export interface Corridor {
  places: BusPlace[];
  hops: LatLong[][];
  routes: [number: string, tier: BusTierType][];
}

const KERB_METRES = 12;
/** Every n-th line reports no positions and is known by its timetable only. */
const UNTRACKED_EVERY = 4;

/** The corridor as a bus drives it that passes the minor stops. */
function withoutMinorStops({ places, hops, routes }: Corridor): Corridor {
  const kept = places.flatMap((place, at) => (place.isMajor || at === 0 || at === hops.length ? [at] : []));
  const joined = (from: number, to: number) =>
    hops.slice(from, to).flatMap((hop, i) => hop.slice(i > 0 ? 1 : 0));
  return {
    routes,
    places: kept.map(at => known(places[at])),
    hops: kept.slice(1).map((to, i) => joined(known(kept[i]), to)),
  };
}

/** Adds the corridors' routes with their reverses, and their stops in pairs across the road. */
export function withBuses(network: NetworkParts, corridors: Corridor[]): NetworkParts {
  const pairs = new Map<string, { heading: number; sides: [Stop, Stop] }>();
  const routes = [...network.routes];

  /**
   * The pair of stops at a place, the one first at which a bus calls that drives from `point` with `heading`.
   */
  function sidesAt({ code, name, address }: BusPlace, point: LatLong, heading: number): [Stop, Stop] {
    const side = (letter: string, turn: number): Stop => ({
      code: code + letter,
      placeCode: code,
      name,
      address,
      vehicleType: 'BUS',
      ...destinationPoint(point, heading + turn, KERB_METRES),
    });
    const pair = pairs.get(code) ?? { heading, sides: [side('A', -90), side('B', 90)] };
    pairs.set(code, pair);
    const [left, right] = pair.sides;
    return Math.cos(toRadians(heading - pair.heading)) >= 0 ? [left, right] : [right, left];
  }

  for (const corridor of corridors) {
    const sides = new Map(
      corridor.places.map((place, at) => {
        const hop = corridor.hops[at];
        const road = hop ?? known(corridor.hops.at(-1)).slice(-2);
        const heading = bearingDegrees(known(road[0]), known(road[1]));
        return [place, sidesAt(place, known(road[hop ? 0 : 1]), heading)];
      }),
    );
    for (const [shortName, tier] of corridor.routes) {
      const { kmh, headway, skipsStops, isReserved = false } = serviceTiers[tier];
      const { places, hops } = skipsStops ? withoutMinorStops(corridor) : corridor;
      const stopsOn = (side: 0 | 1) => places.map(place => known(sides.get(place))[side]);
      const isTracked = isReserved || (routes.length / 2) % UNTRACKED_EVERY !== 3;
      const route = (way: string, back: string, stops: Stop[], roads: LatLong[][]): Route => ({
        code: `${shortName}-${way}`,
        reverseCode: `${shortName}-${back}`,
        index: routes.length,
        shortName,
        vehicleType: 'BUS',
        tier,
        headway: known(headway),
        isTracked,
        calls: callsAlong(stops, roads, known(kmh)),
      });
      routes.push(route('UP', 'DOWN', stopsOn(0), hops));
      routes.push(route('DOWN', 'UP', stopsOn(1).reverse(), reversed(hops)));
    }
  }
  const stops = [...network.stops, ...[...pairs.values()].flatMap(pair => pair.sides)];
  return { stations: network.stations, stops, routes };
}
