import type { MonitorEntry } from '@/app/log/app-monitor';
import type { AppName } from '@/app/session/app-names';
import type { DevControls } from '@/devtools/dev-controls';
import { goToTab } from '../ways/go-to-tab';
import { type AppRun, endRun, freshRun, nextRun } from './app-run';
import { hashOf, pick } from './pick';
import type { Target } from './targets';

type Moment = ReturnType<AppRun['lookAround']>;

/** What an evening is made of. Each step is a number that stands for an act. */
export interface Evening {
  edition: AppName;
  /** What is under way when the app starts. */
  stories: readonly string[];
  steps: readonly number[];
}

/** What moves a booking on. Random presses mostly wander among tabs. */
const LEADS_DEEP =
  /slide|confirm|pay|cancel|sos|safe|book|request|saved|home "|work "|where are you going|where to|continue|proceed|buy|ticket|test /i;
/** What riders go for, the last press first. Random presses hardly ever get there. */
const AIMS = [
  [/stand-in-paid/, /payment_page_pay/, /pay/i, /buy|book/i, /ticket/i],
  [/sos|siren|record|safe|call/i],
];
const AIMED_PRESSES = 6;
/** What the developers' own tools do, and what puts the backend into a state to which no rider's act leads. */
const NO_ACT_OF_RIDERS =
  /gallery|simulat|along its route|realProviders|USE_MOCK|^(phase|scenario|rideForm)$/i;
const MISSING_VALUE = /.{0,30}(\bundefined\b|NaN|\{\d+\}|\[object Object\]|Invalid Date).{0,30}/;
const FAULTS = ['noNetwork', 'timeOut', 'serverError', 'garbled'];
const WORDS = ['MG Road', 'whitef', 'Asha', '1234', '9845012345', 'asha@example.com', '500', ' ', '0'];
const BEGIN_A_RIDE = ['driver-on-the-way', 'riding'];
const LOOK_EVERY_MS = 1000;
const PAUSES_MS = [300, 1000, 1000, 4000];
const START_MS = 2000;
/** Whoever is back sooner finds the app as it was: it doesn't ask for their rides again. */
const AWAY_MS = 20_000;
const BALANCED_S = 60;
/** Until then the app may still be doing what follows from a press, also where a call has to be made again. */
const SETTLED_S = 10;
/** Until a driver is asked for, each step of a ride is the rider's own. */
const GOES_ON = /^(BOOKING_REQUESTED|DRIVER_|RIDE_IN)/;

type Pages = ReturnType<DevControls['pages']>;
const pagesOf = (app: AppRun) => app.turn('pages') as Pages;
const storiesOf = (pages: Pages) => pages.flatMap(({ stories }) => stories);

async function readTrips() {
  const app = await freshRun();
  const pages = pagesOf(app);
  // React takes a random number when it first acts: now, so that an evening is the same alone and among others.
  await endRun(app);
  return storiesOf(pages.filter(({ subject }) => /Ride|Transit|Tickets|Payments|Safety/.test(subject))).map(
    ({ id, edition }) => ({ id, edition }),
  );
}

/** Each run of the app has the same ones. */
let trips: ReturnType<typeof readTrips> | undefined;

/** The stories that leave something under way in this edition. */
export async function tripsOf(edition: AppName) {
  trips ??= readTrips();
  return (await trips).filter(story => !story.edition || story.edition === edition).map(({ id }) => id);
}

const eventsOf = (app: AppRun) =>
  pagesOf(app)
    .filter(({ subject }) => subject !== 'Phone' && subject !== 'Network')
    .flatMap(({ sections }) => Object.values(sections).flat())
    .flatMap(control => {
      if (control.kind === 'button')
        return { name: control.label, happen: () => control.press(), leadsRider: control.leadsRider };
      if (control.kind === 'switch') return { name: control.name, happen: () => control.set(!control.get()) };
      if (control.kind !== 'choice') return [];
      const { name, options, set } = control;
      return Object.keys(options).map(option => ({ name: `${name}: ${option}`, happen: () => set(option) }));
    })
    .filter(({ name }) => !NO_ACT_OF_RIDERS.test(name.split(': ')[0] ?? ''))
    .filter(({ name }) => name !== 'Next step' || GOES_ON.test(String(app.turn('getSwitch', 'phase'))));

/**
 * Lives through an evening in the whole app. In the end everything works, and the app has to know what the mock backend
 * holds and to lead the rider to it. Throws the first flaw with the way there.
 */
export async function liveThrough({ edition, stories, steps }: Evening) {
  const way: string[] = [];
  const uncaught = globalThis.collectUncaught();
  let app = await freshRun();
  const act = (use: () => unknown) => app.act(async () => void use());

  const storyNamed = (id: string) => storiesOf(pagesOf(app)).find(story => story.id === id);
  const underWay = () => app.turn('underWay') as ReturnType<DevControls['underWay']>;

  function throwFlaws() {
    if (uncaught.length > 0) throw uncaught[0];
    const crash = (app.turn('events') as MonitorEntry[]).find(({ text }) => text.startsWith('[Crash]'));
    if (crash) throw new Error(`${crash.text} ${JSON.stringify(crash.payload)}`);
    const missing = app.wordsOnScreen().match(MISSING_VALUE);
    if (missing) throw new Error(`missing value: ${missing[0]}`);
  }

  /** What the last look saw. A new run of the app begins anew. */
  let before: Moment | undefined;
  let pressed: string | undefined;

  /** Looks whether the app keeps what it promises. */
  async function throwBroken(isLeftAlone = false) {
    const look = () => {
      const buttons = app.targetsWithinReach().map(({ name }) => name);
      const now = app.lookAround({ words: app.wordsOnScreen(), buttons, pressed, isLeftAlone }, before);
      return { now, broken: app.brokenPromises(now, before ?? now) };
    };
    let { now, broken } = look();
    for (let second = 0; broken.length > 0 && second < SETTLED_S; second++) {
      await app.pass(1000);
      ({ now, broken } = look());
    }
    if (broken.length > 0) throw new Error(`A promise is broken: ${broken.join('; ')}`);
    before = now;
    pressed = undefined;
  }

  /** Lets time pass and looks often: what is said may be gone after a second. */
  async function watch(ms: number, isLeftAlone = false) {
    for (let left = ms; left > 0; left -= LOOK_EVERY_MS) {
      await app.pass(Math.min(left, LOOK_EVERY_MS));
      throwFlaws();
      await throwBroken(isLeftAlone);
    }
  }

  async function restart() {
    way.push('restart');
    before = undefined;
    app = await nextRun(app);
  }

  /** Sometimes the rider is in another part of the city when they look at the app again. */
  function travel(step: number) {
    if (hashOf(step, 'travel') > 0.3) return;
    way.push('elsewhere');
    app.turn('leaveForElsewhere');
  }

  async function back() {
    way.push('back');
    await act(app.pressBack);
  }

  async function use(target: Target, words = '') {
    if (!target.isField) pressed = target.name;
    way.push(target.isField ? `type ${words} into ${target.name}` : `press ${target.name}`);
    await act(() => target.use(words));
  }

  async function press(step: number) {
    const targets = app.targetsOnScreen();
    const deep = hashOf(step, 'deep') < 0.5 ? targets.filter(({ name }) => LEADS_DEEP.test(name)) : [];
    const target = pick(step, deep.length > 0 ? deep : targets, ({ name }) => name);
    if (!target) return back();
    await use(target, pick(step, WORDS));
  }

  async function goFor(step: number) {
    const aim = pick(step, AIMS);
    for (let i = 0; i < AIMED_PRESSES; i++) {
      const targets = app.targetsOnScreen().filter(({ isField }) => !isField);
      const next = aim?.find(button => targets.some(({ name }) => button.test(name)));
      const target = pick(
        step + i,
        targets.filter(({ name }) => next?.test(name)),
        ({ name }) => name,
      );
      // The next button may be about to come.
      if (target) await use(target);
      await watch(2000);
    }
  }

  async function loseConnection() {
    const isLost = app.turn('getSwitch', 'network') === 'broken';
    way.push(isLost ? 'online' : 'offline');
    await act(() => app.turn('setSwitch', 'network', isLost ? 'okay' : 'broken'));
  }

  async function losePushes() {
    const areLost = app.turn('getSwitch', 'losesRidePushes') === true;
    way.push(areLost ? 'pushes arrive' : 'pushes get lost');
    app.turn('setSwitch', 'losesRidePushes', !areLost);
  }

  async function loseCalls(step: number) {
    const fault = pick(step, FAULTS);
    way.push(`each call fails once: ${fault}`);
    app.turn('failEachOnce', fault);
  }

  /** Whether it led the rider to another screen. */
  async function meetEvent(step: number) {
    const event = pick(step, eventsOf(app), ({ name }) => name);
    way.push(`event ${event?.name}`);
    await act(() => event?.happen());
    return event && 'leadsRider' in event && event.leadsRider;
  }

  async function waitLong(step: number) {
    const minutes = pick(step, [1, 2, 20, 600]) ?? 1;
    way.push(`${minutes} minutes later`);
    await act(() => app.turn('advanceClock', minutes * 60_000));
  }

  /** One rider can have two phones. Only while drivers are asked they can't book: the story would end that search. */
  async function bookElsewhere(step: number) {
    if (app.turn('isSignedIn') !== true || underWay().isAsking) return press(step);
    const story = pick(step, BEGIN_A_RIDE) ?? '';
    way.push(`on another phone: ${story}`);
    await act(() => storyNamed(story)?.prepare?.());
  }

  /** The rider locks the phone for some time. */
  async function lookAway(step: number) {
    way.push('away');
    app.putAway();
    travel(step);
    await waitLong(step);
    await app.pass(1000);
    way.push('back in the app');
    app.takeUp();
  }

  const times = (count: number, kind: (step: number) => Promise<unknown>) => Array(count).fill(kind);
  const kinds: readonly ((step: number) => Promise<unknown>)[] = [
    ...times(30, press),
    ...times(4, goFor),
    ...times(3, back),
    ...times(1, async step => {
      travel(step);
      await restart();
    }),
    ...times(1, loseConnection),
    ...times(1, loseCalls),
    ...times(3, meetEvent),
    ...times(1, waitLong),
    ...times(1, lookAway),
    ...times(1, losePushes),
    ...times(1, bookElsewhere),
  ];

  let pauseMs = 0;

  /** The rider presses nothing, so whatever is to stay in front has to be there afterwards. */
  const worldMoves: readonly unknown[] = [meetEvent, waitLong, lookAway, losePushes];

  async function take(step: number) {
    const kind = kinds[Math.floor(hashOf(step, 'kind') * kinds.length)];
    // Right after a press, the screen may still be about to change.
    const wasAtRest = pauseMs >= 1000;
    const isLed = (await kind?.(step)) === true;
    const isLeftAlone = wasAtRest && worldMoves.includes(kind) && !isLed;
    pauseMs = pick(step, PAUSES_MS) ?? 0;
    await watch(pauseMs, isLeftAlone);
  }

  async function begin() {
    const [first = 'home', ...others] = stories;
    way.push(`${edition}: ${stories.join(', and on top ')}`);
    await app.settled(Promise.resolve(app.turn('openStory', first, edition)));
    for (const id of others) {
      const story = storyNamed(id);
      await app.settled(Promise.resolve(story?.prepare?.()).then(() => story?.open?.()));
    }
    // The app learns of all at once, as a new phone would.
    await restart();
    await app.pass(START_MS);
    // Who begins with a purchase stands at it.
    const open = storyNamed(stories.at(-1) ?? first)?.open;
    if (!open) return;
    way.push('open the last one');
    await app.settled(Promise.resolve(open()));
    await watch(START_MS);
  }

  async function balance() {
    let faults = app.turn('unbalanced') as string[];
    for (let second = 0; faults.length > 0 && second < BALANCED_S; second++) {
      await app.pass(1000);
      faults = app.turn('unbalanced') as string[];
    }
    throwFlaws();
    if (faults.length > 0) throw new Error(`The books don't balance: ${faults.join('; ')}`);
  }

  async function endRide(step: number) {
    const ride = pick(step, underWay().rides);
    if (!ride) return;
    way.push(`the driver ends the ride ${ride}`);
    await act(() => app.turn('endRide', ride));
  }

  const openTab = (tab: string) =>
    goToTab(tab, {
      look: async () => app.targetsOnScreen(),
      async press({ name, use }) {
        way.push(`press ${name}`);
        await act(() => use(''));
        await app.pass(1000);
      },
      async back() {
        await back();
        await app.pass(1000);
      },
    });

  try {
    await begin();
    for (const step of steps) await take(step);
    app.turn('failEachOnce');
    app.turn('setSwitch', 'network', 'okay');
    const [first = 0] = steps;
    // A driver who answers ends a search before the books can tell of it.
    if (hashOf(first, 'nobody answers') < 0.5) app.turn('setSwitch', 'nobodyAnswers', true);
    app.putAway();
    await app.pass(AWAY_MS);
    app.takeUp();
    await balance();
    // The app knows all rides now, and has to learn that one is over.
    if (hashOf(first, 'a ride ends') < 0.5) {
      await endRide(first);
      await balance();
    }
    await restart();
    await balance();
    way.push('look for all that is under way');
    const missed = await app.missedUnderWay({ ...app.rider, openTab });
    if (missed.length > 0) throw new Error(`The rider doesn't find ${missed.join(', ')}`);
    await balance();
  } catch (error) {
    const told = error instanceof Error ? error.stack : JSON.stringify(error);
    throw new Error(`${way.join('\n  ')}\n${told}`);
  } finally {
    await endRun(app);
  }
}
