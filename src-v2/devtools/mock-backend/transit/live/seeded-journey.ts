import type { LatLong } from '@/app/session/places';
import { destinationPoint, distanceMetres } from '@/maps/geometry/spherical-geometry';
import { splitConnectedLeg } from '@/transit/legs/connected-legs';
import { legLines } from '@/transit/legs/leg-ends';
import { buildLiveLegs } from '@/transit/live/engine/legs/build-live-legs';
import { planLeg } from '@/transit/live/engine/legs/planned-leg';
import { journeyInfoOf } from '../answers/journey-answers';
import { isTransit } from '../journeys/legs';
import type { StoredJourney } from '../journeys/stored-journeys';
import { indexOnRoute, known } from '../network/network';
import { seededPick, seededShare } from '../network/seeded-random';
import { ANY_TRANSIT, planJourneys } from '../planner/plan-journeys';
import { routeAnswer } from '../routes/network-routes';
import { HOUR_MS, scheduledAt, tripsCalling } from '../service/trips';
import { loadNetwork, type World } from '../world';
import { scattered, stagesOf, timeStage } from './trace';

/** Plans a journey with tickets for it. Some seeds give none. */
export async function seededJourney(world: World, seed: number): Promise<StoredJourney | undefined> {
  const { stops } = world.network;
  // Every other journey is between railway stations, which are few among the stops.
  const near = seed % 2 ? stops : stops.filter(stop => stop.vehicleType !== 'BUS');
  const somewhere = (end: number) => ({
    ...destinationPoint(
      seededPick(near, seed, end),
      seededShare(seed, end, 1) * 360,
      seededShare(seed, end, 2) * 600,
    ),
    title: 'Somewhere',
  });
  const [origin, destination] = [somewhere(1), somewhere(2)];
  if (distanceMetres(origin, destination) < 3000) return undefined;
  const plans = await planJourneys(world, origin, destination, ANY_TRANSIT);
  const legs = seededPick(plans, seed, 3).map(leg =>
    isTransit(leg) ? { ...leg, bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' } as const } : leg,
  );
  return {
    id: 'replay',
    status: 'INPROGRESS',
    createdAt: world.now,
    startsAt: world.now,
    isPreferred: true,
    origin,
    destination,
    legs,
  };
}

/** A journey as the engine starts from it. */
export function liveLegsOf({ network, now }: World, journey: StoredJourney) {
  const zoneOf = (code: string) => {
    const station = network.station(known(network.stop(code)).placeCode);
    return station && { coordinates: station.outline };
  };
  return buildLiveLegs(journeyInfoOf(network, journey).legs.flatMap(splitConnectedLeg), leg => {
    const ride = leg.legExtraInfo.tag === 'Bus' ? leg.legExtraInfo.contents : legLines(leg)?.[0];
    const route = network.route(ride?.routeCode ?? '');
    if (!ride || !route) return planLeg(leg, {});
    const { stops = [], waypoints = [] } = routeAnswer(network, route);
    const at = indexOnRoute(route, ride.originStop.code);
    const timetable = tripsCalling({ route, at }, now, now + 5 * HOUR_MS, {}).map(trip => ({
      id: '',
      time: scheduledAt(trip, at),
    }));
    return planLeg(leg, { route: { stops, waypoints }, timetable, zoneOf });
  });
}

/**
 * All that a traveller does who sets out on the journey now, and when. `legIndex` is
 * the place of the engine's leg.
 */
export function timedStages(world: World, journey: StoredJourney) {
  let [startsAt, legIndex] = [world.now, 0];
  return stagesOf(world.network, journey.legs).map(stage => {
    const timed = { ...stage, ...timeStage(world, stage, startsAt), startsAt, legIndex };
    startsAt = timed.endsAt;
    if (stage.kind !== 'wait') legIndex++;
    return timed;
  });
}

export const MORNING = Date.parse('2026-03-03T06:00+05:30');

/**
 * The first journeys that the seeds give, each with its world at a time of the
 * day. They are the same each time.
 */
export async function seededJourneys(count: number) {
  const network = await loadNetwork();
  const found: { world: World; journey: StoredJourney; seed: number }[] = [];
  for (let seed = 0; found.length < count; seed++) {
    const now = MORNING + Math.floor(seededShare(seed) * 12 * 3600) * 1000;
    const world = { network, conditions: {}, now };
    const journey = await seededJourney(world, seed);
    if (journey) found.push({ world, journey, seed });
  }
  return found;
}

const SCATTER = 30;

/** A fix as a phone measures it above ground. Every fiftieth is wild. */
export function seededFix(position: LatLong, seed: number, tick: number) {
  const isWild = seededShare(seed, tick, 3) < 1 / 50;
  const measured = isWild
    ? destinationPoint(position, seededShare(seed, tick, 4) * 360, 300 + seededShare(seed, tick, 5) * 3000)
    : scattered(position, SCATTER, seed, tick);
  return { isWild, fix: { ...measured, accuracy: SCATTER } };
}
