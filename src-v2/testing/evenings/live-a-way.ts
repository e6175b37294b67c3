import type { AppName } from '@/app/session/app-names';
import { boardingWay } from '../ways/boarding-way';
import { busTrackingWay } from '../ways/bus-tracking-way';
import { chatWay } from '../ways/chat-way';
import { depositWay, rentalWay } from '../ways/deposit-way';
import { eventTicketWay } from '../ways/event-ticket-way';
import { botWay, helpWay } from '../ways/help-ways';
import { journeyWay } from '../ways/journey-way';
import { liveJourneyWay } from '../ways/live-journey-way';
import { couponWay, payoutWay } from '../ways/offer-ways';
import { rideWay } from '../ways/ride-way';
import { buySeatWay, moveSeatWay } from '../ways/seat-ways';
import { sharingWay } from '../ways/sharing-way';
import { bookShuttleWay } from '../ways/shuttle-book-way';
import { shuttleTicketWay } from '../ways/shuttle-ticket-way';
import { buyPassWay, cancelTicketWay, journeyTicketWay, oneRideWay, pressingAny } from '../ways/ticket-ways';
import { insistOn, type Rider, type Sign, type Step, type Way } from '../ways/way';
import { disturb } from './disturbances';
import { hashOf, pick } from './pick';
import type { WatchedApp } from './watched-app';

const ways: readonly Way[] = [
  boardingWay,
  bookShuttleWay,
  botWay,
  busTrackingWay,
  buyPassWay,
  buySeatWay,
  cancelTicketWay,
  chatWay,
  couponWay,
  depositWay,
  eventTicketWay,
  helpWay,
  journeyTicketWay,
  journeyWay,
  liveJourneyWay,
  moveSeatWay,
  oneRideWay,
  payoutWay,
  rentalWay,
  sharingWay,
  shuttleTicketWay,
];

/** Another ride is in their way. */
const needRoom: readonly string[] = [rideWay, chatWay, couponWay, depositWay, rentalWay, liveJourneyWay].map(
  ({ name }) => name,
);

/** How often each way was begun, and gone to its end. */
export type Tally = Record<string, { begun: number; ended: number }>;

const DISTURBED = 0.12;
/** The evening may have made a step impossible, so riders give up sooner than in a test of the way alone. */
const TRIES = 4;
/** Once the app was closed, they may stand elsewhere. */
const TRIES_ELSEWHERE = 2;
const FIND_WITHIN_MS = 4000;
const WAKES_WITHIN_MS = 2000;
const ROUND_MS = 1000;
/** Some things are said for less than a second. */
const PRESSED_MS = 300;
const LEARNT_MS = 5000;
/** Until a driver is asked for, each step of a ride is the rider's own. */
export const GOES_ON = /^(BOOKING_REQUESTED|DRIVER_|RIDE_IN)/;

/** A rider who can use only what is within reach, and whom a flaw of the app keeps from going on. */
async function attentiveRider(evening: WatchedApp): Promise<Rider> {
  const { localName } = await import('@/maps/city/city-names');
  /** The ways know the places by the names of the drawn city. */
  const local = (sign: Sign) =>
    typeof sign === 'string' ? sign : new RegExp(localName(sign.source), sign.flags);
  let flaw: unknown;
  /** Those who walk a way try again after a failure. After a flaw they mustn't. */
  async function heed(happen: () => Promise<unknown>) {
    if (flaw) throw flaw;
    try {
      await happen();
    } catch (error) {
      flaw = error;
      throw error;
    }
  }
  const watch = (ms: number) => heed(() => evening.watch(ms));
  async function waitFor<T>(find: () => T | undefined, withinMs: number): Promise<T | undefined> {
    for (let waited = 0; ; waited += ROUND_MS) {
      if (flaw) throw flaw;
      evening.app.layOut();
      const found = find();
      if (found || waited >= withinMs) return found;
      await watch(ROUND_MS);
    }
  }
  async function use(there: Sign, words?: string) {
    const sign = local(there);
    await waitFor(() => evening.app.shows(sign), FIND_WITHIN_MS);
    const target = await waitFor(() => evening.app.targetAt(sign), WAKES_WITHIN_MS);
    if (!target) throw new Error(`${sign} can't be used`);
    await heed(() => evening.use(target, words));
    await watch(PRESSED_MS);
  }
  return {
    press: use,
    type: (field, words) => use(field, localName(words)),
    slide: testId => use(evening.app.shows(testId) ? testId : BOOK),
    sees: async (sign, withinMs = 0) => !!(await waitFor(() => evening.app.shows(local(sign)), withinMs)),
    shown: () => evening.app.rider.shown(),
    async turn(knob, ...to) {
      if (knob === 'setPhase' && !GOES_ON.test(String(evening.app.turn('getSwitch', 'phase'))))
        throw new Error('There is no ride that could go on');
      let answer: unknown;
      await evening.act(() => {
        answer = evening.app.turn(knob, ...to);
      });
      return evening.app.settled(Promise.resolve(answer));
    },
  };
}

async function pressIfShown(rider: Rider, sign: Sign) {
  // Whoever looks again learns of a flaw.
  if (await rider.sees(sign, ROUND_MS)) await rider.press(sign).catch(() => rider.sees(sign));
}

/** Nobody rides twice at once, so what is on ends first. */
async function endRides(evening: WatchedApp, rider: Rider) {
  for (const ride of evening.underWay().rides) {
    evening.told.push(`the driver ends the ride ${ride}`);
    await evening.act(() => evening.app.turn('endRide', ride));
    await evening.watch(LEARNT_MS);
    await pressIfShown(rider, 'review_feedback_skip_to_home');
  }
  if (evening.underWay().isAsking) await pressIfShown(rider, 'cancel-search');
  await evening.openTab('HomeTab');
}

/** Whoever sets out is online, and needs no help any more. */
async function getReady(evening: WatchedApp, rider: Rider, way: Way) {
  if (evening.app.turn('getSwitch', 'network') !== 'okay') {
    evening.told.push('online');
    await evening.act(() => evening.app.turn('setSwitch', 'network', 'okay'));
  }
  if (evening.underWay().sos) {
    for (const sign of ['at-hand-sos', 'safety_mark_safe', 'safety-confirm-yes-btn'])
      await pressIfShown(rider, sign);
  }
  await evening.openTab('HomeTab');
  await evening.watch(ROUND_MS);
  if (needRoom.includes(way.name)) await endRides(evening, rider);
}

/** What only some editions have would hardly ever be chosen. */
const OWN_SHARE = 0.6;

/** One of the ways that riders of this edition have. */
export const anyWay = (edition: AppName) => (evening: WatchedApp, step: number) => {
  const editionOf = ({ story }: Way) => evening.storyNamed(story)?.edition;
  const own = ways.filter(way => editionOf(way) === edition);
  const isOwnMeant = own.length > 0 && hashOf(step, 'own way') < OWN_SHARE;
  return pick(step, isOwnMeant ? own : ways.filter(way => !editionOf(way)), ({ name }) => name);
};

/** A ride from home to its stars. */
export const aRide = () => rideWay;

/** What leads to a ride from the homes of all editions, the surest first. */
const TO_SEARCH: readonly Sign[] = ['drusk_service_tile_Auto', /^Auto\/Cab$/, 'home_where_are_you_going'];

async function goToWork(rider: Rider) {
  for (const sign of TO_SEARCH)
    if (!(await rider.sees('stop-input-0')) && (await rider.sees(sign))) await rider.press(sign);
  await rider.press((await rider.sees('saved-place-Work')) ? 'saved-place-Work' : 'place-result-0');
}

const [pickup, fares] = rideWay.steps;
const [rating, homeAgain] = rideWay.steps.slice(-2);
const hungUp = chatWay.steps.at(-1);
const BOOK = /^(Slide to (book|confirm)|Book)( (?!any)\w.*)?$/;

/** Some editions have a card to throw in place of the stars, and ask for a tip. */
const rate = pressingAny('rating-star-5', 'review_feedback_swipe_good', 'tip_skip_button', 'send-rating');

/** Each city has its own places, and some editions have a button in place of the slide. */
const asInAnyCity = (step: Step): Step => {
  if (step === pickup) return { ...step, go: goToWork };
  if (step === rating) return { ...step, seen: 'review-screen' };
  if (step === homeAgain) return { ...step, go: rate, seen: 'tab-HomeTab' };
  // "Call ended" may be gone by the next look.
  if (step === hungUp) return { ...step, seen: 'floating_menu_call' };
  return step.name === fares?.name ? { ...step, seen: BOOK } : step;
};

/**
 * Which steps are known by their sign: a text may stand anywhere, and what
 * shows from the start tells nothing.
 */
async function knownBySign(rider: Rider, steps: readonly Step[]) {
  const known = new Set<Step>();
  for (const [i, step] of steps.entries()) {
    const isFirst = steps.findIndex(({ seen }) => seen === step.seen) === i;
    if (typeof step.seen === 'string' && isFirst && !(await rider.sees(step.seen))) known.add(step);
  }
  return known;
}

interface Walk {
  steps: readonly Step[];
  known: ReadonlySet<Step>;
  disturbAt?: (i: number) => Promise<unknown>;
}

/** Walks as far as the evening lets the rider, and tells whether that was to the end. */
async function walk(evening: WatchedApp, rider: Rider, { steps, known, disturbAt }: Walk) {
  const start = evening.app;
  let reached = -1;
  for (const [i, step] of steps.entries()) {
    if (i <= reached) continue;
    await disturbAt?.(i);
    try {
      await insistOn(step, rider, evening.app === start ? TRIES : TRIES_ELSEWHERE);
      reached = i;
    } catch (error) {
      // What is free needs no payment, and a pass may have a photo already.
      for (const [at, part] of steps.entries())
        if ((await rider.sees(part.seen)) && known.has(part)) reached = at;
      if (reached < i) {
        const [why = ''] = String(error).split(' among ');
        evening.told.push(`give up: ${why}`);
        return false;
      }
    }
    evening.told.push(`reached "${steps[reached]?.name}"`);
  }
  return true;
}

/** Goes a way with what phones do now and then. */
export async function liveAWay(
  evening: WatchedApp,
  step: number,
  tally: Tally,
  choose: (evening: WatchedApp, step: number) => Way | undefined,
) {
  const way = choose(evening, step);
  if (!way) return;
  const rider = await attentiveRider(evening);
  const story = evening.storyNamed(way.story);
  await getReady(evening, rider, way);
  const count = tally[way.name] ?? { begun: 0, ended: 0 };
  tally[way.name] = count;
  count.begun++;
  evening.told.push(`set out on the way "${way.name}"`);
  await evening.app.settled(Promise.resolve(story?.prepare?.()).then(() => story?.open?.()));
  // What has begun elsewhere, the app learns when it starts.
  if (story?.prepare && !story.open) await evening.restart();
  const start = evening.app;
  const steps = way.steps.map(asInAnyCity);
  const known = await knownBySign(rider, steps);
  const isDisturbed = (i: number) => hashOf(step + i, `on the way "${way.name}"`) < DISTURBED;
  const disturbAt = async (i: number) => isDisturbed(i) && disturb(evening, step + i);
  let isThere = await walk(evening, rider, { steps, known, disturbAt });
  // The system has closed the app, which begins at home then.
  if (!isThere && evening.app !== start) {
    await getReady(evening, rider, way);
    evening.told.push('set out anew');
    await evening.app.settled(Promise.resolve(evening.storyNamed(way.story)?.open?.()));
    isThere = await walk(evening, rider, { steps, known });
  }
  if (isThere) count.ended++;
  // Else no later ride would find a driver.
  else evening.app.turn('setSwitch', 'nobodyAnswers', false);
}
