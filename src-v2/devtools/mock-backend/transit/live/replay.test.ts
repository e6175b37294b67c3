/*
 * Checks the live engine against a simulated truth. The first test drives it through seeded
 * journeys in steps of 10 s: true positions become scattered fixes, vehicle reports are renewed
 * each minute, and the legs after a step are compared with those before it. Changes that are
 * premature or go backwards are noted at once as grave, while boardings and alightings are matched
 * with their true times when the journey is over. The second test uses no fixes: it names a
 * station and the time a metro is due there, and checks the arrival that the engine expects from
 * that.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { goesBy, isConnected, isFinished, type Legs, type RiderLocation } from '@/transit/journey/live-leg';
import { identifyTrainFromStation } from '@/transit/live/engine/checks/identify-train';
import { step } from '@/transit/live/engine/step';
import { expectedArrival } from '@/transit/live/engine/strategies/in-vehicle-strategies';
import { vehicleReportOf } from '@/transit/live/engine/tracking/vehicle-report';
import type { StoredJourney } from '../journeys/stored-journeys';
import { callOf, indexOnRoute, known, type Route } from '../network/network';
import { loadNetwork, type World } from '../world';
import { journeyStatusOf } from './journey-status';
import { liveLegsOf, MORNING, seededFix, seededJourney, seededJourneys, timedStages } from './seeded-journey';
import type { TimedStage } from './trace';

const FIX_MS = 10_000;
/** How far from its stop a bus or a train may be when the app says that it has arrived. */
const MOST_METRES_LEFT = 300;

/**
 * Puts a leg's progress on one scale, from 0 before boarding to 3 when finished, so that a leg
 * which is taken back shows as a falling number.
 */
const rankOf = (leg: Legs[number]) =>
  isFinished(leg) ? 3 : { WALK: 0, WAITING: 0, INVEHICLE: 1, EXITSTATION: 2 }[leg.userState];

/** Travels a journey with the engine looking on, and tells what the engine got wrong. */
function replay(world: World, journey: StoredJourney, seed: number) {
  let legs: Legs = liveLegsOf(world, journey);
  let fixes: RiderLocation[] = [];
  let vehicles = vehicleReportOf(journeyStatusOf(world, journey), world.now);
  const faults = { late: [] as string[], grave: [] as string[] };
  const goodFixTimes: number[] = [];
  const noticedAt = new Map<string, number>();
  const events: { name: string; time: number }[] = [];

  let now = world.now;
  // `now`, `legs`, `fixes` and `vehicles` carry over from one call to the next, so stages must be
  // passed in order. An end between two ticks is overshot: one at 95 s leaves `now` at 100 s for
  // the next stage.
  function passUntil(end: number, at: TimedStage['at']) {
    for (; now < end; now += FIX_MS) {
      const { position, isUnderground } = at(now);
      const tick = (now - world.now) / FIX_MS;
      if (!isUnderground) {
        const { fix, isWild } = seededFix(position, seed, tick);
        // Keeps 13 fixes at most, this one and the 12 before it. Underground none is added, and
        // the engine steps with ones that grow older.
        fixes = [...fixes.slice(-12), { ...fix, timestamp: now }];
        // Wild fixes don't count towards the engine's delay, which is worked out from these times
        // at the end.
        if (!isWild) goodFixTimes.push(now);
      }
      if (tick % 6 === 0) vehicles = vehicleReportOf(journeyStatusOf({ ...world, now }, journey), now);
      const before = legs;
      legs = step(legs, fixes, vehicles, now);
      for (const [i, leg] of legs.entries()) {
        const isChange = !!legs[i - 1] && isConnected(known(legs[i - 1]), leg);
        if (
          isChange &&
          leg.vehicleState === 'VEHICLEWILLBEMISSED' &&
          before[i]?.vehicleState !== leg.vehicleState
        )
          faults.grave.push(
            `${seed}: ${leg.transitMode} ${leg.staticInfo.legOrder} was given up at a change`,
          );
        const [was, is] = [rankOf(known(before[i])), rankOf(leg)];
        if (is === was) continue;
        const name = `${seed}: ${leg.transitMode} ${leg.staticInfo.legOrder}`;
        // Measured from the true position and not from the fix, so a scattered fix can't make an
        // arrival look early here.
        const metresLeft = distanceMetres(position, leg.staticInfo.destination.latLong);
        if (was === 1 && goesBy(leg, ['BUS', 'SUBWAY']) && metresLeft > MOST_METRES_LEFT)
          faults.grave.push(`${name} was said to have arrived ${Math.round(metresLeft)} m early`);
        if (is < was) faults.grave.push(`${name} was taken back`);
        // A leg can skip states: a step from 0 to 3 notes its boarding and its alighting at the
        // same time.
        if (was < 1 && is >= 1) noticedAt.set(`${i} boarding`, now);
        if (was < 2 && is >= 2) noticedAt.set(`${i} alighting`, now);
        // The end is pushed only after its stage has been passed, so until then the traveller
        // hasn't completed this leg.
        const isAhead = !events.some(event => event.name === `${i} end`);
        if (is === 3 && isAhead && metresLeft > 1000) faults.grave.push(`${name} ended early`);
      }
    }
  }

  for (const { kind, legIndex, endsAt, at } of timedStages(world, journey)) {
    passUntil(endsAt, at);
    // A wait ends in a boarding and a ride in an alighting, while a street stage gives just its
    // end. The names are built like the keys of `noticedAt`, which is how the two are matched
    // later.
    if (kind !== 'street')
      events.push({ name: `${legIndex} ${kind === 'wait' ? 'boarding' : 'alighting'}`, time: endsAt });
    if (kind !== 'wait') events.push({ name: `${legIndex} end`, time: endsAt });
  }
  // Two more minutes above ground at the destination give the engine fixes by which to notice the
  // last alighting.
  passUntil(now + 120_000, () => ({ position: known(journey.legs.at(-1)).to, isUnderground: false }));

  for (const { name, time } of events.filter(event => !event.name.endsWith('end'))) {
    const noticed = noticedAt.get(name) ?? Infinity;
    // Lateness is counted in good fixes, 10 s for each, so time in a tunnel isn't held against the
    // engine. An alighting at 1000 s that is noticed at 1200 s, with four good fixes between, is
    // 40 s late.
    const waitedMs = goodFixTimes.filter(at => at >= time && at < noticed).length * FIX_MS;
    const offMs = noticed < time ? time - noticed : waitedMs;
    // Being early is measured in plain time. Either way exactly 90 s still passes, and an event
    // that was never noticed is a fault however few fixes there were.
    if (noticed === Infinity || offMs > 90_000) {
      faults.late.push(
        `${seed}: ${name} of ${legs.map(leg => leg.transitMode)}, ${noticed < time ? '-' : ''}${offMs / 1000} s`,
      );
    }
  }
  return faults;
}

test('the engine follows 100 journeys through scatter, wild fixes and tunnels', async () => {
  const journeys = await seededJourneys(100);
  const modes = new Set(journeys.flatMap(({ journey }) => journey.legs.map(({ mode }) => mode)));
  const results = journeys.map(({ world, journey, seed }) => replay(world, journey, seed));
  const late = results.map(result => result.late).filter(faults => faults.length > 0);
  expect(modes.size).toBe(5);
  expect(results.flatMap(result => result.grave)).toEqual([]);
  // Up to five journeys may have late notices. From the sixth on, the failure lists them all.
  expect(late.length > 5 ? late : []).toEqual([]);
}, 240_000);

test('at each station that the rider can name, the metro’s arrival is known to about a minute', async () => {
  const network = await loadNetwork();
  const world = { network, conditions: {}, now: MORNING };
  // Even seeds begin and end near stops that aren't bus stops, which favours metro legs. Seeds
  // that give no journey are dropped below.
  const journeys = await Promise.all(Array.from({ length: 24 }, (_, i) => seededJourney(world, 2 * i)));
  const legs = journeys
    .flatMap(journey => (journey ? liveLegsOf(world, journey) : []))
    .filter(({ transitMode }) => transitMode === 'METRO');
  const secondsOff = legs.flatMap(leg => {
    const { onRouteStops, timetable = [] } = leg.staticInfo;
    const codes = onRouteStops.map(({ stopCode }) => stopCode);
    const placesOn = (route: Route) => codes.map(code => indexOnRoute(route, code));
    // The leg's stops must lie one after another on the route, as places 4, 5, 6 do, so a route
    // that passes them backwards doesn't match. A negative place is refused even in a run such as
    // -1, 0.
    const isRidden = (route: Route) =>
      placesOn(route).every((at, i, all) => at === known(all[0]) + i && at >= 0);
    const route = known(network.routes.find(isRidden));
    const [from = 0] = placesOn(route);
    // Follows the timetable's fourth departure: its time at the first stop plus the scheduled
    // running time from there. If the route calls at the first stop at 100 s and at this one at
    // 400 s, the train is here 300 s after departing.
    const trainAt = (stop: number) =>
      known(timetable[3]).time + (callOf(route, from + stop).seconds - callOf(route, from).seconds) * 1000;
    // The boarding stop and the last stop are left out. `i` is 0 at the second stop, hence `i +
    // 1`.
    return codes.slice(1, -1).map((code, i) => {
      const boardedAt = identifyTrainFromStation(code, leg, trainAt(i + 1));
      return (expectedArrival(leg, boardedAt) - trainAt(codes.length - 1)) / 1000;
    });
  });
  // The check below would also pass on an empty list, so there must be enough stations to judge.
  expect(secondsOff.length).toBeGreaterThan(50);
  expect(secondsOff.filter(seconds => Math.abs(seconds) > 75)).toEqual([]);
});
