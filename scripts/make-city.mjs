#!/usr/bin/env node
// Writes the city that the browser's map draws and the mock backend drives through, when no map tiles can be
// had, and the mock backend's public transport in it:
//   node scripts/make-city.mjs
import { writeFileSync } from 'node:fs';
import { AIRFIELDS, LAKES, MAIN_ROADS, PARKS, QUARTERS, ROAD_KINDS } from './city/bangalore.mjs';
import { BUS_CORRIDORS, BUS_HUBS, RAIL_LINES } from './city/bangalore-transit.mjs';
import { makeBusNetwork } from './city/bus-network.mjs';
import { groundFinder, makeGround } from './city/grounds.mjs';
import {
  joinRoads,
  keepLargestPart,
  mergeBlocks,
  toRoads,
  trimLooseEnds,
  UNITS_PER_DEGREE,
} from './city/network.mjs';
import { noise, randomFrom, smooth, toDegrees, toPlane } from './city/plane.mjs';
import { makeField, makeSectors, reachNextLine, traceLines } from './city/streets.mjs';

const OUTPUT = new URL('../src-v2/maps/city/bangalore.json', import.meta.url);
const TRANSIT_OUTPUT = new URL(
  '../src-v2/devtools/mock-backend/transit/network/bangalore-transit.json',
  import.meta.url,
);
/**
 * Places in ROAD_KINDS, as indexOf gives them for the main roads. Whoever reorders that list has
 * to change these too.
 */
const [SECONDARY, STREET] = [3, 4];

const mainRoads = MAIN_ROADS.map(([kind, name, points]) => ({
  kind: ROAD_KINDS.indexOf(kind),
  name,
  points: smooth(points.map(toPlane), 90),
}));

const makeGrounds = (list, roughness) =>
  list.map((ground, i) => makeGround(ground, mainRoads, roughness, i + 1));
const lakes = makeGrounds(LAKES, 0.34);
const parks = makeGrounds(PARKS, 0.3);
const airfields = makeGrounds(AIRFIELDS, 0.12);
const isGround = groundFinder([...lakes, ...parks, ...airfields]);

/**
 * Quarters without a reach add nothing to the density, which divides by it, but their names are
 * still written to the city below.
 */
const quarters = QUARTERS.filter(([, , , , reach]) => reach > 0).map(([, lat, lon, , reach]) => ({
  centre: toPlane([lat, lon]),
  reach,
}));

/** How built-up a place is: 1 in the middle of a quarter, 0 in the fields. */
function density(point) {
  let open = 1;
  for (const { centre, reach } of quarters) {
    // The squared distance, counted in reaches. In the centre a quarter leaves 0.1 open, so the
    // density is 0.9; at one reach it leaves 0.67, so 0.33. Two quarters with one centre leave 0.1
    // × 0.1, so 0.99. Beyond 6 the share is below 0.003 and is skipped.
    const off = ((centre[0] - point[0]) ** 2 + (centre[1] - point[1]) ** 2) / reach ** 2;
    if (off < 6) open *= 1 - 0.9 * Math.exp(-off);
  }
  return 1 - open;
}

const field = makeField(mainRoads);

const connectingLines = traceLines({
  field: point => field(point) + 0.35 * noise(...point, 1500, 11),
  // Denser places get closer lines: 810 apart at a density of 0.5, 610 at 0.9.
  spacing: point => (density(point) < 0.12 || isGround(point) ? 0 : 560 + 500 * (1 - density(point))),
  mayGo: () => true,
  borders: mainRoads,
  seedStep: 420,
  seed: 3,
});
const mainLines = mainRoads.map(({ points }) => points);
const connecting = reachNextLine(connectingLines, mainLines, 800, isGround).map(points => ({
  kind: SECONDARY,
  name: '',
  points,
}));

const framing = [...mainRoads, ...connecting];
const sectorOf = makeSectors(framing);

/** Each sector was built in its own time: planned blocks here, a grown tangle there. */
const patterns = new Map();
/**
 * Seeded by the sector alone, so a pattern doesn't depend on which sector is asked for first.
 * Another order of the random() calls would change every sector's streets.
 */
function patternOf(sector) {
  if (!patterns.has(sector)) {
    const random = randomFrom(sector * 977);
    patterns.set(sector, {
      turn: (random() - 0.5) * 0.5,
      bend: random() ** 2 * 0.5,
      short: 88 + random() * 45,
      long: 150 + random() * 110,
      isTurned: random() < 0.5,
    });
  }
  return patterns.get(sector);
}

const streetLines = traceLines({
  field: point => {
    const { turn, bend } = patternOf(sectorOf(point));
    return field(point) + turn + bend * noise(...point, 420, 23);
  },
  spacing: (point, family) => {
    const built = density(point);
    if (built < 0.3 || isGround(point)) return 0;
    const { short, long, isTurned } = patternOf(sectorOf(point));
    // One family of lines gets the short spacing and the other the long one, which makes oblong
    // blocks; isTurned swaps them. Towards the fields both widen: a short side of 100 becomes 113
    // at a density of 0.9 and 165 at 0.5.
    return (family === (isTurned ? 1 : 0) ? short : long) * (1 + 1.3 * (1 - built));
  },
  // Each sector has its own pattern, so a street may not run on into the next.
  mayGo: (point, start) => sectorOf(point) === sectorOf(start),
  borders: framing,
  seedStep: 62,
  seed: 8,
});
const framingLines = framing.map(({ points }) => points);
const streets = reachNextLine(streetLines, framingLines, 240, isGround).map(points => ({
  kind: STREET,
  name: '',
  points,
}));

const network = joinRoads([...framing, ...streets]);
// These steps change the network in place, and toRoads reads what they leave. Trimming comes again
// after the merging, for ends that this may have left loose.
trimLooseEnds(network, 260);
mergeBlocks(network, 0.16, 41);
trimLooseEnds(network, 260);
keepLargestPart(network);
const roads = toRoads(network, 2.5);

const FIRST_CHARACTER = 35;
const BACKSLASH = 92;

/** Whole numbers as text: five bits a character, and a sixth that says that more follow. */
function encodeNumber(value) {
  let text = '';
  // The lowest bit holds the sign: 0, -1, 1, -2 become 0, 1, 2, 3. So 20 becomes 40, which is
  // written as "K$": 8 with the sign that more follows, then 1.
  let rest = value < 0 ? -value * 2 - 1 : value * 2;
  do {
    const code = FIRST_CHARACTER + (rest & 31) + (rest > 31 ? 32 : 0);
    // A backslash would take two characters in JSON. 33 is free to stand for it, since codes begin
    // at 35; a reader has to turn it back.
    text += String.fromCharCode(code === BACKSLASH ? 33 : code);
    rest >>= 5;
  } while (rest > 0);
  return text;
}

/** Paths as one text, with a blank between them. Each vertex is told by its way from the vertex before. */
function encode(paths) {
  // The position is not reset between paths, so a reader has to carry it across the blanks too.
  // The vertices [10, 20] and [13, 18] are told as 10, 20, 3, -2, which gives "7K$)&".
  let [lat, lon] = [0, 0];
  const encodeVertex = vertex => {
    const text = encodeNumber(vertex[0] - lat) + encodeNumber(vertex[1] - lon);
    [lat, lon] = vertex;
    return text;
  };
  return paths.map(path => path.map(encodeVertex).join('')).join(' ');
}

/** Roads that are near each other stand together: that keeps the text short. */
const place = ([lat, lon]) => Math.floor(lat / 700) * 1e6 + (Math.floor(lat / 700) % 2 ? lon : 1e6 - lon);
const byPlace = (a, b) => place(a.vertices[0]) - place(b.vertices[0]);

/**
 * Rounded before the differences are taken, so rounding errors don't add up along a path, and
 * encodeNumber gets the whole numbers that its bit steps need.
 */
const inUnits = point => toDegrees(point).map(degrees => Math.round(degrees * UNITS_PER_DEGREE));
const encodeGrounds = grounds => grounds.map(({ name, outline }) => [name, encode([outline.map(inUnits)])]);

const city = {
  roads: ROAD_KINDS.map((_, kind) => {
    const ofKind = roads.filter(road => road.kind === kind).sort(byPlace);
    const names = [...new Set(ofKind.map(({ name }) => name))];
    return names.map(name => [
      name,
      encode(ofKind.filter(road => road.name === name).map(road => road.vertices)),
    ]);
  }),
  lakes: encodeGrounds(lakes),
  parks: encodeGrounds(parks),
  airfields: encodeGrounds(airfields),
  quarters: QUARTERS.map(([name, lat, lon, rank]) => [name, lat, lon, rank]),
};
const text = `${JSON.stringify(city)}\n`;
writeFileSync(OUTPUT, text);
console.log(
  `${roads.length} roads with ${roads.reduce((sum, { vertices }) => sum + vertices.length, 0)} vertices,`,
  `${Math.round(text.length / 1024)} KB`,
);

/** The track from each station to the next, as parts of one curve through them all. */
function railHops(stations) {
  const points = stations.map(([, , lat, lon]) => toPlane([lat, lon]));
  const curve = smooth(points, 150);
  // The curve has to pass within 1 of each station, or findIndex gives -1 and the hops beside it
  // are cut wrongly.
  const calls = points.map(([x, y]) => curve.findIndex(point => Math.hypot(point[0] - x, point[1] - y) < 1));
  // Both ends belong to a hop, so neighbours share the station's vertex: calls at 0, 12 and 30
  // give the points 0 to 12 and 12 to 30.
  return calls.slice(1).map((at, hop) => curve.slice(calls[hop], at + 1).map(inUnits));
}

/**
 * Takes the finished roads, so it has to come after the network is trimmed and merged.
 */
const buses = makeBusNetwork({ roads, quarters: QUARTERS, hubs: BUS_HUBS, corridors: BUS_CORRIDORS });
const transit = {
  railLines: RAIL_LINES.map(({ stations, ...line }) => ({
    ...line,
    stations: stations.map(([code, name, , , isUnderground = false]) => ({ code, name, isUnderground })),
    hops: encode(railHops(stations)),
  })),
  busStops: buses.stops.map(({ name, address, isHub }) => [name, address, ...(isHub ? ['hub'] : [])]),
  busCorridors: buses.corridors.map(({ routes, stops, hops }) => ({
    routes: Object.entries(routes),
    stops,
    hops: encode(hops),
  })),
};
const transitText = `${JSON.stringify(transit)}\n`;
writeFileSync(TRANSIT_OUTPUT, transitText);
console.log(`${transit.busStops.length} pairs of bus stops, ${Math.round(transitText.length / 1024)} KB`);
