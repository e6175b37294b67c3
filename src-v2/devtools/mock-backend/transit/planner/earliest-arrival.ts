import type { Route, Stop } from '../network/network';
import { nextTrip, scheduledAt, type Trip } from '../service/trips';
import type { World } from '../world';
import type { Ride } from './rides';
import { CHANGE_SECONDS, streetMetres, streetSeconds } from './street-travel';

const MOST_RIDES = 3;
const LONGEST_CHANGE_METRES = 350;
/** A further change has to save this much to be worth it. */
const CHANGE_WORTH_MS = 5 * 60_000;

export interface Search {
  /** The stops at which a journey may begin, with the seconds that it takes to get there. */
  starts: Map<Stop, number>;
  /** The stops at which it may end, with the seconds from there to the destination. */
  ends: Map<Stop, number>;
  mayUse: (route: Route) => boolean;
}

/** How soon a stop is reached, and by which rides. */
interface Reached {
  time: number;
  rides: Ride[];
}

function keepEarlier(reached: Map<Stop, Reached>, stop: Stop, way: Reached) {
  if (way.time < (reached.get(stop)?.time ?? Number.POSITIVE_INFINITY)) reached.set(stop, way);
}

/** Where one more ride takes riders who wait at the given stops. */
function rideOn({ network, conditions }: World, waiting: Map<Stop, Reached>, { mayUse }: Search) {
  const routes = new Set([...waiting.keys()].flatMap(network.callsAt).map(({ route }) => route));
  const arrived = new Map<Stop, Reached>();
  for (const route of [...routes].filter(mayUse)) {
    let aboard: { trip: Trip; from: number; before: Reached } | undefined;
    for (const [at, { stop }] of route.calls.entries()) {
      const time = aboard ? scheduledAt(aboard.trip, at) : Number.POSITIVE_INFINITY;
      if (aboard)
        keepEarlier(arrived, stop, {
          time,
          rides: [...aboard.before.rides, { route, from: aboard.from, to: at }],
        });

      const before = waiting.get(stop);
      if (
        !before ||
        before.time > time ||
        before.rides.some(ride => ride.route.shortName === route.shortName)
      )
        continue;
      const trip = nextTrip({ route, at }, before.time, conditions);
      // Of two stops at which the same trip is caught, the one that is reached sooner is the shorter walk.
      const isBetter =
        trip &&
        (!aboard ||
          trip.startsAt < aboard.trip.startsAt ||
          (trip.startsAt === aboard.trip.startsAt && before.time < aboard.before.time));
      if (isBetter) aboard = { trip, from: at, before };
    }
  }
  return arrived;
}

const footpaths = new WeakMap<Stop, [to: Stop, seconds: number][]>();

/** The stops at which a rider can go on from this one, with the seconds on foot. */
function footpathsFrom({ network }: World, stop: Stop) {
  const paths =
    footpaths.get(stop) ??
    network
      .stopsNear(stop, LONGEST_CHANGE_METRES)
      .map((near): [Stop, number] => [
        near,
        near === stop ? 0 : streetSeconds('Walk', streetMetres(stop, near)),
      ]);
  footpaths.set(stop, paths);
  return paths;
}

/** Where riders who have stepped off can wait for their next vehicle. */
function change(world: World, arrived: Map<Stop, Reached>) {
  const waiting = new Map<Stop, Reached>();
  for (const [stop, { time, rides }] of arrived) {
    for (const [near, walk] of footpathsFrom(world, stop)) {
      keepEarlier(waiting, near, { time: time + (walk + CHANGE_SECONDS) * 1000, rides });
    }
  }
  return waiting;
}

/**
 * The rides that arrive first without a change, with one, and with two, as far as a change gains time. Each
 * round takes one more vehicle from every stop that the round before has reached.
 */
export function earliestArrivals(world: World, search: Search): Ride[][] {
  const found: Reached[] = [];
  let waiting = new Map<Stop, Reached>(
    [...search.starts].map(([stop, seconds]) => [stop, { time: world.now + seconds * 1000, rides: [] }]),
  );
  for (let round = 1; round <= MOST_RIDES; round++) {
    const arrived = rideOn(world, waiting, search);
    const [best] = [...search.ends]
      .flatMap(([stop, seconds]) => {
        const way = arrived.get(stop);
        return way ? [{ ...way, time: way.time + seconds * 1000 }] : [];
      })
      .sort((a, b) => a.time - b.time);
    const toBeat = (found.at(-1)?.time ?? Number.POSITIVE_INFINITY) - CHANGE_WORTH_MS;
    if (best && best.time < toBeat) found.push(best);
    if (round < MOST_RIDES)
      waiting = change(world, new Map([...arrived].filter(([, { time }]) => time < toBeat)));
  }
  return found.map(({ rides }) => rides);
}
