import type { MultimodalUserPreferences } from '@/api/entities/transit/journey-search';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { arrivalOf, connect, type Ends, rideCountOf, schedule, sumOf } from '../journeys/itinerary';
import { isTransit, type Leg, type Place, TRANSIT_MODES, transitLeg } from '../journeys/legs';
import type { Route, Stop } from '../network/network';
import { serviceTiers, TRAIN_CLASSES } from '../network/service-tiers';
import type { World } from '../world';
import { earliestArrivals } from './earliest-arrival';
import { alightingStop, boardingStop, type Ride } from './rides';
import {
  LONGEST_AUTO_METRES,
  LONGEST_WALK_METRES,
  streetMetres,
  streetModeFor,
  streetSeconds,
} from './street-travel';

const FEWEST_JOURNEYS = 3;
export const MOST_JOURNEYS = 5;
/** An auto costs money, so its minutes count several times when stops are compared. */
const AUTO_RELUCTANCE = 2.5;
const MINUTE_MS = 60_000;

export const ANY_TRANSIT: MultimodalUserPreferences = { allowedTransitModes: ['Bus', 'Metro', 'Subway'] };

function isPreferred(route: Route, { allowedTransitModes, busTransitTypes = [] }: MultimodalUserPreferences) {
  const isTierWanted =
    route.vehicleType !== 'BUS' ||
    busTransitTypes.length === 0 ||
    busTransitTypes.some(tier => tier === route.tier);
  return (
    allowedTransitModes.includes(TRANSIT_MODES[route.vehicleType]) &&
    isTierWanted &&
    !serviceTiers[route.tier].isReserved
  );
}

const trainClassOf = ({ subwayTransitTypes = [] }: MultimodalUserPreferences) =>
  TRAIN_CLASSES.find(tier => subwayTransitTypes.includes(tier));

/** Rides by train with a change inside a station are one leg. */
function byTicket(rides: readonly Ride[]): Ride[][] {
  const tickets: Ride[][] = [];
  for (const [i, ride] of rides.entries()) {
    const last = rides[i - 1];
    const staysInside =
      last &&
      ride.route.vehicleType !== 'BUS' &&
      alightingStop(last).placeCode === boardingStop(ride).placeCode;
    if (staysInside) tickets.at(-1)?.push(ride);
    else tickets.push([ride]);
  }
  return tickets;
}

/** The scheduled journeys of the ways that run. */
export async function journeysAlong(
  world: World,
  ways: Ride[][],
  ends: Ends,
  preferences: MultimodalUserPreferences,
): Promise<Leg[][]> {
  const legsOf = (rides: Ride[]) =>
    byTicket(rides).map(ticket => transitLeg(ticket, trainClassOf(preferences)));
  const journeys = await Promise.all(ways.map(rides => schedule(world, connect(legsOf(rides), ends))));
  return journeys.filter(legs => legs !== undefined);
}

/** The stops within reach of a place, with the seconds that the way counts for. */
function stopsAround({ network }: World, place: Place, reach: number): Map<Stop, number> {
  return new Map(
    network.stopsNear(place, reach).map(stop => {
      const mode = streetModeFor(place, stop);
      return [stop, streetSeconds(mode, streetMetres(place, stop)) * (mode === 'Taxi' ? AUTO_RELUCTANCE : 1)];
    }),
  );
}

/**
 * Ways by different lines: the quickest of all, by rail alone, by bus alone, and then
 * without the lines found so far.
 */
function variedWays(
  world: World,
  origin: Place,
  destination: Place,
  preferences: MultimodalUserPreferences,
): Ride[][] {
  // An auto that covers most of the way would leave nothing for public transport.
  const reach = Math.min(
    Math.max(distanceMetres(origin, destination) / 3, LONGEST_WALK_METRES),
    LONGEST_AUTO_METRES,
  );
  const [starts, ends] = [stopsAround(world, origin, reach), stopsAround(world, destination, reach)];
  const ways = new Map<string, Ride[]>();
  const search = (isWanted: (route: Route) => boolean) => {
    const mayUse = (route: Route) => isPreferred(route, preferences) && isWanted(route);
    for (const rides of earliestArrivals(world, { starts, ends, mayUse })) {
      const lines = rides.map(({ route }) => route.code).join();
      if (!ways.has(lines)) ways.set(lines, rides);
    }
  };
  search(() => true);
  for (const vehicleType of Object.keys(TRANSIT_MODES)) search(route => route.vehicleType === vehicleType);
  // `ways` grows during this loop, which then goes through the new ways too.
  for (const rides of ways.values()) {
    for (const ride of rides) if (ways.size < FEWEST_JOURNEYS) search(route => route !== ride.route);
    const used = new Set([...ways.values()].map(([first]) => first?.route));
    if (ways.size < FEWEST_JOURNEYS) search(route => !used.has(route));
  }
  return [...ways.values()];
}

/** What a journey costs the rider in all, as minutes: each change counts five, and every four rupees one. */
const burdenOf = (legs: Leg[]) =>
  arrivalOf(legs) / MINUTE_MS + 5 * rideCountOf(legs) + sumOf(legs, 'fare') / 4;

const measures = {
  MOST_RELEVANT: burdenOf,
  FASTEST: arrivalOf,
  CHEAPEST: (legs: Leg[]) => sumOf(legs, 'fare'),
  MINIMUM_TRANSITS: rideCountOf,
};

/** Up to five different journeys from door to door that set out now, in the order that the rider prefers. */
export async function planJourneys(
  world: World,
  origin: Place,
  destination: Place,
  preferences: MultimodalUserPreferences,
): Promise<Leg[][]> {
  if (distanceMetres(origin, destination) < LONGEST_WALK_METRES) return [];
  const ways = variedWays(world, origin, destination, preferences);
  const journeys = (await journeysAlong(world, ways, { origin, destination }, preferences)).sort(
    (a, b) => burdenOf(a) - burdenOf(b),
  );

  // The best journey of each mix of modes goes before the second best of any.
  const modesOf = (legs: Leg[]) =>
    legs
      .filter(isTransit)
      .map(leg => leg.mode)
      .join();
  const bestOfEach = journeys.filter(
    legs => journeys.find(other => modesOf(other) === modesOf(legs)) === legs,
  );
  const measure = measures[preferences.journeyOptionsSortingType ?? 'MOST_RELEVANT'];
  return [...new Set([...bestOfEach, ...journeys])]
    .slice(0, MOST_JOURNEYS)
    .sort((a, b) => measure(a) - measure(b) || burdenOf(a) - burdenOf(b));
}
