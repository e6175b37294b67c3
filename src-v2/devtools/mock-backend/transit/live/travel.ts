import { wait } from '@/app/async/wait';
import { simulatedFixes } from '@/places/location/mock-position';
import { placeOnJourney } from '../../../journey-simulation/simulated-position';
import { mockClock } from '../../mock-clock';
import { mockChoice, mockSwitch } from '../../panel-controls';
import { storedRecord } from '../../stored-record';
import { legIdOf, storedJourneys } from '../journeys/stored-journeys';
import { type World, worldNow } from '../world';
import { taxiLegStatus } from './taxi-leg';
import { type Stage, scattered, stagesOf, timeStage, type Whereabouts } from './trace';

export const travelPaused = mockSwitch('travelPaused', 'Pause');
export const travelFixes = mockChoice('travelFixes', 'Fixes', {
  good: 'Good, none underground',
  poor: 'Poor',
  none: 'None',
});

/** The stage that the traveller is at, and since when. */
const traveller = storedRecord<{ journeyId?: string; place: number; since: number }>('travel', {
  place: 0,
  since: 0,
});

const FIX_EVERY_MS = 1000;
/** When the clock is moved on, the fixes of the time between come at once, this far apart. */
const SKIPPED_FIX_MS = 5000;
const QUALITIES = { good: { scatter: 4, accuracy: 12 }, poor: { scatter: 250, accuracy: 400 } };
/** Long enough on board for the app to notice, and near enough to the stop for it to warn. */
const BOARDED_MS = 80_000;
const NEARLY_THERE_MS = 75_000;
const SETTLE_MS = 10_000;
/** Within this time the app asks where the vehicles are, and can then notice that one has left. */
const HEARD_MS = 3000;

let timer: ReturnType<typeof setInterval> | undefined;
let ticks = 0;
let placedAt = 0;

/**
 * A taxi leg goes at the pace of its ride: the traveller waits at its start until that is over, or skipped.
 */
function taxiPace(journeyId: string, stage: Stage) {
  if (stage.kind !== 'street' || stage.leg.mode !== 'Taxi' || stage.leg.isSkipped) return 'own';
  return taxiLegStatus(stage.leg, legIdOf(journeyId, stage.order))?.contents === 'COMPLETED'
    ? 'over'
    : 'held';
}

interface Here extends Whereabouts {
  /** None at the journey's end. */
  stage?: Stage;
  since: number;
  endsAt: number;
}

/** Brings the traveller up to the world's clock. */
function whereNow(world: World, isPaused = travelPaused.get(), isHurried = false): Here | undefined {
  const { journeyId = '', place, since } = traveller.get();
  const journey = storedJourneys.get(journeyId);
  const stage = journey && stagesOf(world.network, journey.legs)[place];
  const end = journey?.legs.at(-1)?.to;
  if (!stage) return end && { position: end, isUnderground: false, stage, endsAt: mockClock.now(), since };

  const pace = taxiPace(journeyId, stage);
  const isHeld = (pace === 'held' && !isHurried) || (isPaused && stage.kind === 'wait');
  const startsAt = isHeld
    ? mockClock.now()
    : since + (isPaused && stage.kind === 'street' ? FIX_EVERY_MS : 0);
  const { endsAt, at } = timeStage(world, stage, startsAt);
  if (pace === 'over' || mockClock.now() >= endsAt) {
    traveller.update({ place: place + 1, since: Math.min(endsAt, mockClock.now()) });
    return whereNow(world, false, false);
  }
  if (startsAt !== since) traveller.update({ since: startsAt });
  return { ...at(mockClock.now()), stage, endsAt, since: startsAt };
}

function tellFix(here: Whereabouts | undefined) {
  const quality = travelFixes.get();
  if (!here || here.isUnderground || quality === 'none') return simulatedFixes.tell(undefined);
  const { scatter, accuracy } = QUALITIES[quality];
  const coordinates = scattered(here.position, scatter, ticks++);
  if (Date.now() - placedAt >= SETTLE_MS) {
    placedAt = Date.now();
    placeOnJourney({ coordinates });
  }
  // Satellites stamp a fix with their own time, however wrong the phone's is.
  simulatedFixes.tell({
    coords: { latitude: coordinates.lat, longitude: coordinates.lon, accuracy, speed: null },
    timestamp: mockClock.now(),
  });
}

async function tick() {
  if (traveller.get().journeyId) tellFix(whereNow(await worldNow()));
  else travel.stop();
}

async function passUntil(world: World, time: number) {
  const hurriedPlace = traveller.get().place;
  while (mockClock.now() < time) {
    mockClock.advance(Math.min(SKIPPED_FIX_MS, time - mockClock.now()));
    tellFix(whereNow(world, false, traveller.get().place === hurriedPlace));
  }
  placedAt = 0;
  await tick();
}

function standUntil(world: World, time: number) {
  const [here, from] = [whereNow(world, false), mockClock.now()];
  while (mockClock.now() < time) {
    mockClock.advance(SKIPPED_FIX_MS);
    tellFix(here);
  }
  const isWaiting = here?.stage?.kind === 'wait';
  if (here) traveller.update({ since: isWaiting ? mockClock.now() : here.since + mockClock.now() - from });
}

/**
 * Moves the phone along a journey as a rider would go: walking, waiting, and on the world's real vehicles.
 */
export const travel = {
  async start(journeyId: string) {
    const origin = storedJourneys.get(journeyId)?.legs[0]?.from;
    if (!origin) return;
    traveller.set({ journeyId, place: 0, since: mockClock.now() });
    placeOnJourney({ coordinates: { lat: origin.lat, lon: origin.lon } });
    travel.resume();
    await tick();
  },

  /** Goes on after a reload. */
  resume() {
    clearInterval(timer);
    timer = traveller.get().journeyId ? setInterval(tick, FIX_EVERY_MS) : undefined;
  },

  stop() {
    clearInterval(timer);
    traveller.forget();
  },

  /** Moves the world's clock on to the next thing that happens: at the stop, on board, nearly there, off. */
  async nextStep() {
    const world = await worldNow();
    const here = whereNow(world, false);
    if (!here || !Number.isFinite(here.endsAt)) return;
    const { stage, endsAt } = here;
    const isFarFromStop = stage?.kind === 'ride' && endsAt - mockClock.now() > NEARLY_THERE_MS + SETTLE_MS;
    if (stage?.kind !== 'wait')
      return passUntil(world, isFarFromStop ? endsAt - NEARLY_THERE_MS : endsAt + SETTLE_MS);
    const rideMs = timeStage(world, { ...stage, kind: 'ride' }, endsAt).endsAt - endsAt;
    return passUntil(world, endsAt + Math.min(BOARDED_MS, rideMs));
  },

  /** The traveller stands still until the vehicle that they were heading for has gone. */
  async missVehicle() {
    const world = await worldNow();
    const here = whereNow(world, false);
    const stages = stagesOf(world.network, storedJourneys.get(traveller.get().journeyId)?.legs ?? []);
    const next = stages.slice(traveller.get().place).find(({ kind }) => kind === 'wait');
    if (!here || !next || here.stage?.kind === 'ride') return;
    const leavesAt = here.stage?.kind === 'wait' ? here.endsAt : timeStage(world, next, here.endsAt).endsAt;
    // Nothing ever leaves while the taxi before it doesn't come.
    if (!Number.isFinite(leavesAt)) return;
    if (leavesAt - mockClock.now() > 2 * NEARLY_THERE_MS) {
      standUntil(world, leavesAt - NEARLY_THERE_MS);
      await wait(HEARD_MS);
    }
    standUntil(world, leavesAt + BOARDED_MS + 4 * SETTLE_MS);
  },
};
