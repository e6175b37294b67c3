import type { AppName } from '@/app/session/app-names';
import { disturb } from './disturbances';
import { anyWay, aRide, GOES_ON, liveAWay, type Tally } from './live-a-way';
import { hashOf, pick } from './pick';
import { pagesOf, type WatchedApp } from './watched-app';

/** What moves a booking on. Random presses mostly wander among tabs. */
const LEADS_DEEP =
  /slide|confirm|pay|cancel|sos|safe|book|request|saved|home "|work "|where are you going|where to|continue|proceed|buy|ticket|test /i;
/** What riders go for, the last press first. Random presses hardly ever get there. */
const AIMS = [
  [/stand-in-paid/, /payment_page_pay/, /pay/i, /buy|book/i, /ticket/i],
  [/sos|siren|record|safe|call/i],
];
const AIMED_PRESSES = 6;
/**
 * What the developers' own tools do, and what puts the backend into a state to which no rider's act leads.
 */
const NO_ACT_OF_RIDERS =
  /gallery|simulat|along its route|realProviders|USE_MOCK|^(phase|scenario|rideForm)$/i;
const FAULTS = ['noNetwork', 'timeOut', 'serverError', 'garbled', 'answerLost'];
const WORDS = ['MG Road', 'whitef', 'Asha', '1234', '9845012345', 'asha@example.com', '500', ' ', '0'];
const BEGIN_A_RIDE = ['driver-on-the-way', 'riding'];
const PAUSES_MS = [300, 1000, 1000, 4000];

const eventsOf = ({ app }: WatchedApp) =>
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
 * Takes one step after the other. Each is a number that stands for something that
 * the rider does or that happens.
 */
export function stepTaker(evening: WatchedApp, edition: AppName, tally: Tally) {
  const { told, act, use, back } = evening;

  /** Sometimes the rider is in another part of the city when they look at the app again. */
  function travel(step: number) {
    if (hashOf(step, 'travel') > 0.3) return;
    told.push('elsewhere');
    evening.app.turn('leaveForElsewhere');
  }

  async function press(step: number) {
    const targets = evening.app.targetsOnScreen();
    const deep = hashOf(step, 'deep') < 0.5 ? targets.filter(({ name }) => LEADS_DEEP.test(name)) : [];
    const target = pick(step, deep.length > 0 ? deep : targets, ({ name }) => name);
    if (!target) return back();
    await use(target, pick(step, WORDS));
  }

  async function goFor(step: number) {
    const aim = pick(step, AIMS);
    for (let i = 0; i < AIMED_PRESSES; i++) {
      const targets = evening.app.targetsOnScreen().filter(({ isField }) => !isField);
      const next = aim?.find(button => targets.some(({ name }) => button.test(name)));
      const target = pick(
        step + i,
        targets.filter(({ name }) => next?.test(name)),
        ({ name }) => name,
      );
      // The next button may be about to come.
      if (target) await use(target);
      await evening.watch(2000);
    }
  }

  async function loseConnection() {
    const isLost = evening.app.turn('getSwitch', 'network') === 'broken';
    told.push(isLost ? 'online' : 'offline');
    await act(() => evening.app.turn('setSwitch', 'network', isLost ? 'okay' : 'broken'));
  }

  async function losePushes() {
    const areLost = evening.app.turn('getSwitch', 'losesRidePushes') === true;
    told.push(areLost ? 'pushes arrive' : 'pushes get lost');
    evening.app.turn('setSwitch', 'losesRidePushes', !areLost);
  }

  async function loseCalls(step: number) {
    const fault = pick(step, FAULTS);
    told.push(`each call fails once: ${fault}`);
    evening.app.turn('failEachOnce', fault);
  }

  /** Whether it led the rider to another screen. */
  async function meetEvent(step: number) {
    const event = pick(step, eventsOf(evening), ({ name }) => name);
    told.push(`event ${event?.name}`);
    await act(() => event?.happen());
    return event && 'leadsRider' in event && event.leadsRider;
  }

  async function waitLong(step: number) {
    const minutes = pick(step, [1, 2, 20, 600]) ?? 1;
    told.push(`${minutes} minutes later`);
    await act(() => evening.app.turn('advanceClock', minutes * 60_000));
  }

  /**
   * One rider can have two phones. Only while drivers are asked they can't book:
   * the story would end that search.
   */
  async function bookElsewhere(step: number) {
    if (evening.app.turn('isSignedIn') !== true || evening.underWay().isAsking) return press(step);
    const story = pick(step, BEGIN_A_RIDE) ?? '';
    told.push(`on another phone: ${story}`);
    await act(() => evening.storyNamed(story)?.prepare?.());
  }

  /** The rider locks the phone for some time. */
  async function lookAway(step: number) {
    told.push('away');
    evening.app.putAway();
    travel(step);
    await waitLong(step);
    await evening.app.pass(1000);
    told.push('back in the app');
    evening.app.takeUp();
  }

  async function startAnew(step: number) {
    travel(step);
    await evening.restart();
  }

  const live = (choose: Parameters<typeof liveAWay>[3]) => (step: number) =>
    evening.app.turn('isSignedIn') === true ? liveAWay(evening, step, tally, choose) : press(step);

  const times = (count: number, kind: (step: number) => Promise<unknown>) => Array(count).fill(kind);
  const kinds: readonly ((step: number) => Promise<unknown>)[] = [
    ...times(26, press),
    ...times(4, goFor),
    ...times(3, back),
    ...times(1, startAnew),
    ...times(1, loseConnection),
    ...times(1, loseCalls),
    ...times(3, meetEvent),
    ...times(1, waitLong),
    ...times(1, lookAway),
    ...times(1, losePushes),
    ...times(1, bookElsewhere),
    ...times(1, step => disturb(evening, step)),
    ...times(2, live(aRide)),
    ...times(3, live(anyWay(edition))),
  ];

  let pauseMs = 0;

  /** The rider presses nothing, so whatever is to stay in front has to be there afterwards. */
  const worldMoves: readonly unknown[] = [meetEvent, waitLong, lookAway, losePushes];

  return async (step: number) => {
    const kind = kinds[Math.floor(hashOf(step, 'kind') * kinds.length)];
    // Right after a press, the screen may still be about to change.
    const wasAtRest = pauseMs >= 1000;
    const isLed = (await kind?.(step)) === true;
    const isLeftAlone = wasAtRest && worldMoves.includes(kind) && !isLed;
    pauseMs = pick(step, PAUSES_MS) ?? 0;
    await evening.watch(pauseMs, isLeftAlone);
  };
}
