import { type Page, test } from '@playwright/test';
import { missedUnderWay, type Seeker } from '../../src-v2/testing/ways/find-under-way';
import { goToTab } from '../../src-v2/testing/ways/go-to-tab';
import { appIsKept } from '../offline-steps';
import { letHappen, listDemo } from './demo-events';
import { missingValues } from './picture';
import { randomFrom } from './random';
import { answerAsFirebase, type Backend, signInToRelease, startEdition } from './release';
import { riderAt } from './rider-at';
import { liveThrough } from './story';
import { type Target, targetsOn } from './targets';
import { tracesOfRider } from './traces';
import { turn } from './turn';
import { watchPage } from './watch-page';

const PAUSE_MS = 120;
const WAY_ON_MS = 15_000;
const TOLD_STEPS = 40;
const PRESSES_OF_STORY = 25;
const ANSWER_MS = 3000;
const SOS_COUNTS_MS = 6000;
const BALANCED_MS = 60_000;
const PRESS_MS = 15_000;
/** After so many steps with the same things to press, each of them is tried. */
const STEPS_IN_ONE_PLACE = 10;
const FAULTS = ['noNetwork', 'timeOut', 'serverError', 'garbled'];
const WORDS = ['MG Road', 'Asha', '1234', '9845012345', 'asha@example.com', '500', '₹ <b>&"\' 🙂', ' ', '0'];
const PHONES = [
  { width: 412, height: 915 },
  { width: 320, height: 568 },
  { width: 360, height: 740 },
];
const LANGUAGES = ['ENGLISH', 'ENGLISH', 'HINDI', 'TAMIL', 'ARABIC', 'KANNADA', 'DUTCH', 'MALAYALAM'];

/** A press can lead to a new page while the old one is asked. Then the new one answers. */
async function ask<Answer>(page: Page, question: () => Promise<Answer>): Promise<Answer> {
  for (let tries = 0; ; tries++) {
    try {
      return await question();
    } catch (error) {
      if (tries === 3 || !/context was destroyed|ERR_ABORTED/.test(String(error))) throw error;
      await page.waitForLoadState();
    }
  }
}

/** What moves a booking on. Random presses mostly wander among tabs. */
const LEADS_DEEP =
  /^(?!tab-|.*back).*(slide|confirm|pay|cancel|sos|safe|book|request|saved|where are you going|where to|continue|proceed)/i;
/** What ends a step of it. */
const ENDS_STEP = /^(slide-to-confirm|confirm|payment_page_pay|stand-in|safety_sos|searchContinue)|book|buy/i;
/** Stories that leave something under way, or lead up to it. */
const BEGINS_SOMETHING =
  /^(ride-|riding|several|driver-|looking|rate|live-|boost|safety|scheduled|deposit|buy-|pay|shuttle-ticket)/;
/** They put the backend into a state to which no rider's act leads. */
const NO_ACT_OF_RIDERS = ['phase', 'scenario', 'rideForm', 'riderIsBlocked'];

const SIGN_IN = /^(onboarding_get_started|mobile-number|send-code)/;
const ANY_CALL = 'http://backend.test/**';
const ANY_ORIGIN = { 'Access-Control-Allow-Origin': '*' };

/** Some browsers can't draw the map. The app then shows a sketch of the city. */
function hideGraphicsCard() {
  const { getContext } = HTMLCanvasElement.prototype;
  const getFlat = function (this: HTMLCanvasElement, ...[kind, ...rest]: Parameters<typeof getContext>) {
    return kind.startsWith('webgl') ? null : getContext.call(this, kind, ...rest);
  };
  Object.assign(HTMLCanvasElement.prototype, { getContext: getFlat });
}

/** What each edition's demo offers to an evening. A worker asks it once. */
const demos = new Map<string, Awaited<ReturnType<typeof listDemo>>>();

/**
 * Someone who has never seen the app: presses whatever can be pressed, types, swipes, goes back,
 * reloads, and loses calls, permissions and the connection. Each has a phone and a language, and goes
 * through several stories. The seed decides on all of it. Throws the first flaw with the way to it.
 * With a backend, walks through the release that talks to it: this has no stories, no events and a
 * clock that can't be moved. With books, has several things under way from the start, and in the end
 * the app has to know what the backend holds.
 */
export async function letStrangerWalk(
  page: Page,
  edition: string,
  seed: number,
  presses: number,
  {
    isKept = false,
    hasBooks = false,
    backend,
  }: { isKept?: boolean; hasBooks?: boolean; backend?: Backend } = {},
) {
  const random = randomFrom(seed);
  const steps: string[] = [];
  const timesPressed = new Map<string, number>();
  const app = watchPage(page);
  const context = page.context();
  const phone = random.pick(PHONES);
  const language = random.pick(LANGUAGES);
  // Drawing the map takes longer than all else together, so most go without.
  const hasMap = !hasBooks && random.next() < 0.3;
  let demo: Awaited<ReturnType<typeof listDemo>> = { stories: [], trips: [], events: [] };
  let targets: Target[] = [];
  let isOffline = false;
  let place = '';
  let stepsInPlace = 0;

  async function openDemo() {
    await page.goto(`/?edition=${edition}`);
    await page.waitForFunction(() => 'riderDevtools' in globalThis);
    const { events, ...stories } = await listDemo(page, edition);
    return { ...stories, events: events.filter(event => !hasBooks || !NO_ACT_OF_RIDERS.includes(event)) };
  }

  async function openRelease() {
    steps.push('opened anew');
    await ask(page, () => page.goto('/'));
    await look();
    if (targets.some(({ name }) => SIGN_IN.test(name))) await signInToRelease(page, edition);
  }

  const pickTrip = () =>
    random.pick(random.next() < 0.6 ? demo.trips.filter(id => BEGINS_SOMETHING.test(id)) : demo.trips);

  /** Stories are dealt out in turn, so that strangers with seeds in a row meet them all. */
  async function startStory(count: number) {
    if (backend) return openRelease();
    const inTurn = seed * Math.ceil(100 / PRESSES_OF_STORY) + count;
    const story = hasBooks ? pickTrip() : (demo.stories[inTurn % demo.stories.length] ?? 'home');
    steps.push(`story ${story}`);
    // A start at the story takes half as long as a start and then the story.
    if (hasBooks) await page.goto(`/?story=${story}&edition=${edition}`);
    else await turn(page, 'openStory', story, edition);
    await turn(page, 'setLanguage', language);
    if (hasBooks) await liveThroughMore();
  }

  /** The reload lets the app learn of all at once, as a new phone would. */
  async function liveThroughMore() {
    for (let more = random.next() < 0.3 ? 2 : 1; more > 0; more--) {
      const story = pickTrip();
      steps.push(`story ${story} on top`);
      await ask(page, () => liveThrough(page, story));
    }
    await reload();
  }

  /** Without a connection, the crash screen is as far as one gets, unless the browser holds the whole app. */
  const leadOn = () => targets.some(({ name }) => (isOffline && !isKept) || !name.startsWith('crash-retry'));

  /** Looks at the screen until there is something to press. The back button is the last way on. */
  async function look() {
    for (const isBackTried of [false, true]) {
      if (isBackTried) await page.keyboard.press('Escape');
      const end = Date.now() + WAY_ON_MS;
      while (Date.now() < end) {
        await page.waitForTimeout(PAUSE_MS);
        // A link can lead out of the app, and "back" on its first screen too.
        if (!page.url().startsWith('http://localhost')) await page.goto('/');
        const [found, missing] = await ask(page, () => Promise.all([targetsOn(page), missingValues(page)]));
        app.throwFlaws();
        if (missing.length > 0) throw new Error(`missing value: ${missing.join(', ')}`);
        targets = found;
        if (leadOn()) return;
      }
    }
    throw new Error('There is nothing to press and no way back');
  }

  async function pressOn(target: Target) {
    timesPressed.set(target.name, timesOf(target) + 1);
    steps.push(`press ${target.name}`);
    if (target.name.startsWith('slide-to-confirm')) {
      const slide = riderAt(page, ANSWER_MS).slide('slide-to-confirm');
      return void (await slide.catch(() => undefined));
    }
    // Sent at once, since on a busy machine each answer takes its time.
    await Promise.all([page.mouse.move(target.x, target.y), page.mouse.down(), page.mouse.up()]);
  }
  const timesOf = ({ name }: Target) => timesPressed.get(name) ?? 0;

  /** Half of an evening's presses move a booking on, as far as the screen offers it. */
  function choices() {
    if (!hasBooks || random.next() < 0.5) return targets;
    const deep = targets.filter(({ name }) => LEADS_DEEP.test(name));
    const last = deep.filter(({ name }) => ENDS_STEP.test(name));
    return [last, deep, targets].find(({ length }) => length > 0) ?? targets;
  }

  async function press() {
    const choice = choices();
    // Of three, the one that was pressed least: otherwise the tabs and "Back" take most presses.
    const [first, ...others] = [random.pick(choice), random.pick(choice), random.pick(choice)];
    const target = others.reduce((least, other) => (timesOf(other) < timesOf(least) ? other : least), first);
    const before = namesOfTargets();
    await pressOn(target);
    if (target.name.startsWith('safety_sos_button') && random.next() < 0.6) {
      steps.push('let it count down');
      await page.waitForTimeout(SOS_COUNTS_MS);
    }
    // The next step may take a moment to come, such as the fares.
    if (choice !== targets) await hasLeft(before);
    if (!target.isField) return;
    const words = random.pick(WORDS);
    const isSent = random.next() < 0.3;
    steps.push(`type ${words}${isSent ? ' and Enter' : ''}`);
    await page.keyboard.insertText(words);
    if (isSent) await page.keyboard.press('Enter');
  }

  async function swipe() {
    const { x, y } = random.pick(targets);
    const [right, down] = random.pick([
      [0, -300],
      [0, 300],
      [-200, 0],
      [200, 0],
    ]);
    steps.push(`swipe from ${Math.round(x)}, ${Math.round(y)} by ${right}, ${down}`);
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x + Number(right), y + Number(down), { steps: 4 });
    await page.mouse.up();
  }

  async function scroll() {
    steps.push('scroll');
    await page.mouse.move(phone.width / 2, phone.height * 0.6);
    await page.mouse.wheel(0, random.pick([-800, 400, 800]));
  }

  async function pressBack() {
    steps.push('back');
    await page.keyboard.press('Escape');
  }

  async function goBack() {
    if (random.next() >= 0.3) return pressBack();
    steps.push('back in the browser');
    // It may lead to another page, which takes the answer along.
    await page.evaluate(() => history.back()).catch(() => undefined);
  }

  async function reload() {
    steps.push('reload');
    await ask(page, () => page.reload());
  }

  async function loseBackend() {
    steps.push('the backend fails');
    isOffline = true;
    await page.route(ANY_CALL, route => route.fulfill({ status: 500, headers: ANY_ORIGIN }));
    for (let count = 0; count < 4; count++) await take(press);
    steps.push('the backend works');
    await page.unroute(ANY_CALL);
    isOffline = false;
  }

  async function loseCalls() {
    const fault = random.pick(FAULTS);
    steps.push(`each call fails once: ${fault}`);
    await turn(page, 'failEachOnce', fault);
  }

  async function loseConnection() {
    steps.push('offline');
    isOffline = true;
    await context.setOffline(true);
    for (let count = 0; count < 4; count++) await take(press);
    steps.push('online');
    await context.setOffline(false);
    isOffline = false;
  }

  async function changePermissions() {
    const isAllowed = random.next() < 0.5;
    steps.push(isAllowed ? 'everything is allowed' : 'nothing is allowed');
    await context.grantPermissions(isAllowed ? ['geolocation', 'notifications', 'microphone', 'camera'] : []);
  }

  async function meetEvent() {
    const event = random.pick(demo.events);
    steps.push(`event ${event}`);
    await letHappen(page, event, random.next());
  }

  async function waitLong() {
    const minutes = random.pick([1, 1, 20, 600]);
    steps.push(`${minutes} minutes later`);
    await turn(page, 'advanceClock', minutes * 60_000);
  }

  async function take(step: () => Promise<void>) {
    await step();
    await look();
  }

  const namesOfTargets = () => targets.map(({ name }) => name).join();

  /** Whether there is anything else to press, now or in a moment: a busy machine takes its time. */
  async function hasLeft(before: string) {
    const end = Date.now() + ANSWER_MS;
    while (namesOfTargets() === before && Date.now() < end) await look();
    return namesOfTargets() !== before;
  }

  /** Where nothing has changed for long, presses all there is, and "back". Something has to lead on. */
  async function leavePlace() {
    const isSamePlace = namesOfTargets() === place;
    place = namesOfTargets();
    stepsInPlace = isSamePlace ? stepsInPlace + 1 : 0;
    if (isOffline || stepsInPlace < STEPS_IN_ONE_PLACE) return;
    steps.push('tries all there is');
    for (const target of targets) {
      await take(() => pressOn(target));
      if (await hasLeft(place)) return;
    }
    await take(() => page.keyboard.press('Escape'));
    if (!(await hasLeft(place))) throw new Error('Nothing that can be pressed leads on');
  }

  async function comeToFront() {
    for (const state of ['hidden', 'visible'])
      await page.evaluate(visibilityState => {
        Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
        document.dispatchEvent(new Event('visibilitychange'));
      }, state);
  }

  /** Waits until nothing is wrong any more. */
  async function settle(title: string, faultsNow: () => Promise<unknown[]>) {
    const end = Date.now() + BALANCED_MS;
    let faults = await ask(page, faultsNow);
    while (faults.length > 0 && Date.now() < end) {
      await page.waitForTimeout(500);
      faults = await ask(page, faultsNow);
    }
    app.throwFlaws();
    if (faults.length > 0)
      throw new Error(
        `${title}: ${faults.map(fault => (typeof fault === 'string' ? fault : JSON.stringify(fault))).join('; ')}`,
      );
  }

  const balance = () => settle("The books don't balance", () => turn(page, 'unbalanced'));

  async function lookFor(isThere: (target: Target) => boolean) {
    const end = Date.now() + ANSWER_MS;
    do await look();
    while (!targets.some(isThere) && Date.now() < end);
    return targets;
  }

  const openTab = (tab: string) => goToTab(tab, { look: lookFor, press: pressOn, back: pressBack });

  /** A rating that is due may open over the profile meanwhile. */
  async function logOut(rider: Seeker) {
    steps.push('log out');
    do await openTab('ProfileTab');
    while (!(await rider.sees('log-out', ANSWER_MS)));
    await rider.press('log-out');
    await rider.press('logout_confirm_button');
  }

  /**
   * All works again. Soon the app knows what the backend holds and leads to it, after a
   * reload too. Logging out ends it.
   */
  async function balanceBooks() {
    await turn(page, 'failEachOnce');
    await turn(page, 'setSwitch', 'network', 'okay');
    await comeToFront();
    await balance();
    await take(reload);
    await balance();
    const rider: Seeker = { ...riderAt(page, PRESS_MS), openTab };
    if (await turn(page, 'isSignedIn')) {
      steps.push('look for all that is under way');
      const missed = await missedUnderWay(rider);
      if (missed.length > 0) throw new Error(`The rider doesn't find ${missed.join(', ')}`);
      await balance();
      await logOut(rider);
      // Who was signed out before may be signing in again, and then the number is kept.
      await settle('The rider has left traces', () => tracesOfRider(page));
    }
  }

  const times = (length: number, step: () => Promise<void>) => Array.from({ length }, () => step);
  const others = [
    ...times(4, goBack),
    ...times(5, scroll),
    ...times(3, swipe),
    ...times(2, reload),
    ...[loseConnection, changePermissions],
    ...(backend ? [loseBackend] : [...times(5, meetEvent), ...times(2, loseCalls), ...times(2, waitLong)]),
  ];

  try {
    steps.push(`${phone.width} by ${phone.height} in ${language}, ${hasMap ? 'with' : 'without'} a map`);
    await page.setViewportSize(phone);
    if (!hasMap && !hasBooks) await page.addInitScript(hideGraphicsCard);
    if (backend) {
      await startEdition(page, backend, edition);
      await answerAsFirebase(page, true);
    } else {
      demo = (hasBooks && demos.get(edition)) || (await openDemo());
      if (hasBooks) demos.set(edition, demo);
    }
    if (isKept) await appIsKept(page);
    for (let count = 0; count < presses; count++) {
      if (count % PRESSES_OF_STORY === 0) await take(() => startStory(count / PRESSES_OF_STORY));
      if (random.next() < 0.25) await take(random.pick(others));
      await take(press);
      await leavePlace();
    }
    if (hasBooks) await balanceBooks();
  } catch (error) {
    // What an evening began with is half of its fault.
    const way = steps.slice(hasBooks ? 0 : -TOLD_STEPS).join('\n  ');
    throw new Error(`${edition}, seed ${seed}, ${steps[0]}, after:\n  ${way}\n${error}`);
  } finally {
    await test.info().attach('way', { body: steps.join('\n') });
  }
}
