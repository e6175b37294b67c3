/*
 * Builds one of a few fixed journeys and stores it with its tickets issued. A builder picks rides
 * from the network, which become transit legs, and two made-up ends near the first and last stop
 * are then joined on by street legs. Scheduling fills in times and fares before the journey is
 * stored, and the tickets are issued last, on the stored journey.
 */
import { destinationPoint } from '@/maps/geometry/spherical-geometry';
import { issueTickets } from '../../tickets/purchases';
import { connect, schedule } from '../journeys/itinerary';
import { type Place, transitLeg } from '../journeys/legs';
import { storedJourneys } from '../journeys/stored-journeys';
import { known, type Network } from '../network/network';
import { serviceTiers } from '../network/service-tiers';
import { alightingStop, boardingStop, directRides, type Ride, waysBetween } from '../planner/rides';
import { worldNow } from '../world';

const BUS_STOPS = 6;
const WALK_METRES = 450;
const AUTO_METRES = 1800;

const byRail = (network: Network, from: string, to: string) => known(waysBetween(network, from, to)[0]);

/** A few stops on a tracked bus from near a station, by preference where other buses go the same way. */
function busFrom(network: Network, station: string): Ride[] {
  // The boarding stop has at least four calls before it, and the ride must end on the route. With
  // 12 calls only positions 4 and 5 will do: 5 + 6 is 11, the last call, while 6 + 6 would lie
  // past the end.
  const rides = network
    .stopsNear(known(network.station(station)), 700)
    .flatMap(network.callsAt)
    .filter(
      ({ route, at }) =>
        route.isTracked &&
        !serviceTiers[route.tier].isReserved &&
        at > 3 &&
        at + BUS_STOPS < route.calls.length,
    )
    .map(({ route, at }) => ({ route, from: at, to: at + BUS_STOPS }));
  const hasOthers = (ride: Ride) =>
    directRides(network, boardingStop(ride).code, alightingStop(ride).code).length > 1;
  // Where no candidate shares its way with other buses, the first one serves.
  return [known(rides.find(hasOthers) ?? rides[0])];
}

const DEMO_JOURNEYS = {
  metro: {
    metres: WALK_METRES,
    rides: (network: Network) => [byRail(network, 'IDN', 'JYN'), busFrom(network, 'JYN')],
  },
  train: { metres: WALK_METRES, rides: (network: Network) => [byRail(network, 'BNC', 'HEB')] },
  bus: { metres: WALK_METRES, rides: (network: Network) => [busFrom(network, 'JYN')] },
  auto: { metres: AUTO_METRES, rides: (network: Network) => [byRail(network, 'IDN', 'MGR')] },
};
export type DemoJourney = keyof typeof DEMO_JOURNEYS;

/** Stores a journey from door to door whose tickets are paid, and gives its id. */
export async function buyDemoJourney(kind: DemoJourney) {
  const worldOfNow = await worldNow();
  // It was bought before the panel closed the railways.
  const world = { ...worldOfNow, conditions: { ...worldOfNow.conditions, railClosure: undefined } };
  const { metres, rides } = DEMO_JOURNEYS[kind];
  const ridden = rides(world.network).map(way => transitLeg(way));
  // Puts a place at the journey's own distance from a stop, in the given direction. That distance
  // is the same at both ends.
  const awayFrom = (stop: Place | undefined, bearing: number, title: string) => ({
    ...destinationPoint(known(stop), bearing, metres),
    title,
  });
  const ends = {
    origin: awayFrom(ridden[0]?.from, 170, 'Home'),
    destination: awayFrom(ridden.at(-1)?.to, 200, 'Meera’s place'),
  };
  // The gaps must be closed before scheduling, because each leg starts when the one before it
  // ends. A walk added later would leave the trips after it too early to catch.
  const legs = known(await schedule(world, connect(ridden, ends)));
  const journey = known(storedJourneys.add([{ ...ends, legs, startsAt: world.now, isPreferred: true }])[0]);
  // Spreading the array into an object keys it by leg order: three legs give the keys 0, 1 and 2,
  // each with one adult. Street legs get an entry too, which keeps the keys in step with `legs`.
  return issueTickets(journey, { ...legs.map(() => ({ counts: { ADULT: 1 } })) }).id;
}
