/*
 * Fills a network up towards fixed totals of stops and routes by generating straight bus corridors
 * and handing them to `withBuses`. Each corridor starts near a seeded pick from the existing
 * stops, so the input needs some stops already. Seeds come from counters alone, so the same input
 * gives the same network on each run.
 */
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { type BusPlace, type Corridor, withBuses } from './bus-network';
import { known, type NetworkParts } from './network';
import { seededPick, seededShare } from './seeded-random';

const STOPS = 10_000;
const ROUTES = 2000;
const PLACES_ON_A_FEEDER = 10;
const HOP_METRES = 450;
const FIRST_NUMBER = 610;

// biome-ignore format: lists of words
const nameParts = [
  ['', '', '', 'Dodda', 'Chikka', 'Hosa', 'Hale', 'Sri', 'Mela', 'Kela'],
  ['bomma', 'thimma', 'kempa', 'narayana', 'siddha', 'lakshmi', 'veera', 'shetti', 'gowda', 'muni', 'ranga', 'thippa', 'malla', 'byra',
    'krishna', 'deva', 'chandra', 'naga', 'basava', 'kaveri', 'geetha', 'shanthi', 'ganga', 'neela', 'huli', 'anantha', 'soma', 'yella'],
  ['halli', 'palya', 'pura', 'nagar', 'sandra', 'kere', 'kunte', 'giri', 'pete', 'gudi', 'thota', 'mangala'],
  ['', '', ' Cross', ' Gate', ' Circle', ' Layout', ' Colony', ' Temple', ' School', ' Main Road'],
];

/** Gives village names of the region's sound, each once. */
function nameMaker(): () => string {
  const taken = new Set<string>();
  let turn = 0;
  return function nextName(): string {
    turn++;
    const name = nameParts.map((parts, i) => seededPick(parts, turn, i)).join('');
    // The retry has advanced `turn`, so it draws from other seeds.
    if (taken.has(name)) return nextName();
    taken.add(name);
    return name.charAt(0).toUpperCase() + name.slice(1);
  };
}

/** The network grown to a metropolis's size, by feeder routes that run straight out from its bus stops. */
export function enlarged(network: NetworkParts): NetworkParts {
  // Halved because each place becomes two stops, one per side of the road: 4000 existing stops
  // leave 6000, hence 300 feeders. At 10,000 or more no feeder is added.
  const feeders = Math.ceil((STOPS - network.stops.length) / 2 / PLACES_ON_A_FEEDER);
  const lines = Math.ceil((ROUTES - network.routes.length) / 2);
  const nextName = nameMaker();

  const corridors = Array.from({ length: feeders }, (_, feeder): Corridor => {
    const start = seededPick(network.stops, feeder);
    // The extra seed keeps the direction independent of the pick above, which uses `feeder` alone.
    const heading = seededShare(feeder, 1) * 360;
    const points = Array.from({ length: PLACES_ON_A_FEEDER }, (_, at) =>
      destinationPoint(start, heading, 100 + at * HOP_METRES),
    );
    // Spreads the remainder over the first feeders: 800 lines on 300 feeders give three each to
    // the first 200 and two to the rest. Three suffixes cap a feeder at three lines.
    const lineCount = Math.floor(lines / feeders) + (feeder < lines % feeders ? 1 : 0);
    return {
      places: points.map(
        (_, at): BusPlace => ({
          code: `BF${feeder}-${at}`,
          name: nextName(),
          address: start.address,
          isMajor: true,
        }),
      ),
      hops: points.slice(1).map((point, at) => [known(points[at]), point]),
      routes: ['', 'A', 'B']
        .slice(0, lineCount)
        .map(letter => [`${FIRST_NUMBER + feeder}${letter}`, 'ORDINARY']),
    };
  });
  return withBuses(network, corridors);
}
