/*
 * Builds stations, platforms and routes from packed rail lines. A station is created by the first
 * line that serves it and shared by later ones, while each direction of each line adds its own
 * platform there. Platforms are numbered by counting those made so far, so the order of lines and
 * directions decides the stop codes.
 */
import type { LatLong } from '@/app/session/places';
import { unpackPaths } from '@/maps/city/city-data';
import { localName } from '@/maps/city/city-names';
import { bearingDegrees, destinationPoint } from '@/maps/geometry/spherical-geometry';
import { callsAlong, known, type NetworkParts, type Route, type Station, type Stop } from './network';

/** As `scripts/make-city.mjs` writes it. `hops` are the tracks from each station to the next. */
export interface PackedRailLine {
  code: string;
  name: string;
  colour: string;
  vehicleType: string;
  stations: { code: string; name: string; isUnderground: boolean }[];
  hops: string;
}

/**
 * `as const` keeps each `tier` a literal, as `Route` requires; it would otherwise widen to string.
 */
const railways = {
  METRO: { tier: 'METRO', kmh: 42, headway: 4, address: 'Metro Station' },
  SUBWAY: { tier: 'SECOND_CLASS', kmh: 52, headway: 12, address: 'Railway Station' },
} as const;

const GATE_METRES = 45;
const CORNER_METRES = 110;
/** Degrees from the track to the corners of a station's outline. */
const CORNERS = [30, 150, 210, 330, 30];

/**
 * Both levels must turn: [[a, b], [b, c]] becomes [[c, b], [b, a]]. The input stays unchanged, so
 * the UP route can go on using it.
 */
export const reversed = (hops: LatLong[][]) => hops.map(hop => hop.toReversed()).reverse();

/** Stations with a platform for each line and direction, and the lines' routes up and down. */
export function unpackRailways(lines: PackedRailLine[]): NetworkParts {
  const stations = new Map<string, Station>();
  const stops: Stop[] = [];
  const routes: Route[] = [];

  function platformAt({ code, name, address, vehicleType, lat, lon }: Station): Stop {
    // The first line's UP platform is 1 and its DOWN platform 2; a second line at the same station
    // gets 3 and 4. Each stop must be pushed before the next is numbered, or codes would repeat.
    const platform = String(stops.filter(stop => stop.placeCode === code).length + 1);
    const stop = {
      code: `${code}-${platform}`,
      placeCode: code,
      name,
      address,
      vehicleType,
      lat,
      lon,
      platform,
    };
    stops.push(stop);
    return stop;
  }

  for (const line of lines) {
    const vehicleType = line.vehicleType === 'METRO' ? 'METRO' : 'SUBWAY';
    const { tier, kmh, headway, address } = railways[vehicleType];
    const hops = unpackPaths(line.hops);
    const served = line.stations.map((named, at) => {
      // There is one hop fewer than stations, so the last station takes the final hop backwards.
      // Either way `track[0]` is the station itself and `track[1]` gives the direction of the
      // rails.
      const track = hops[at] ?? known(hops.at(-1)).toReversed();
      const centre = known(track[0]);
      const heading = bearingDegrees(centre, known(track[1]));
      // A later line leaves position, gates and outline as the first one set them.
      const station = stations.get(named.code) ?? {
        ...named,
        ...centre,
        name: localName(named.name),
        vehicleType,
        address: `${localName(named.name)} ${address}`,
        gates: [
          { name: 'Gate A', ...destinationPoint(centre, heading - 90, GATE_METRES) },
          { name: 'Gate B', ...destinationPoint(centre, heading + 90, GATE_METRES) },
        ],
        outline: CORNERS.map(turn => destinationPoint(centre, heading + turn, CORNER_METRES)),
      };
      stations.set(named.code, station);
      return station;
    });

    const addRoute = (way: string, back: string, along: Station[], tracks: LatLong[][]) =>
      routes.push({
        code: `${line.code}-${way}`,
        reverseCode: `${line.code}-${back}`,
        index: routes.length,
        shortName: line.name,
        colour: line.colour,
        vehicleType,
        tier,
        headway,
        isTracked: false,
        calls: callsAlong(along.map(platformAt), tracks, kmh),
      });
    // Adding routes in pairs keeps their number even, which `withBuses` relies on when it halves
    // the count to choose untracked lines.
    addRoute('UP', 'DOWN', served, hops);
    addRoute('DOWN', 'UP', served.toReversed(), reversed(hops));
  }
  return { stations: [...stations.values()], stops, routes };
}
