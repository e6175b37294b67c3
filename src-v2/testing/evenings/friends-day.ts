import { endRun, freshRun, nextRun } from './app-run';
import type { Friend, FriendsRide, Sos } from './friend';
import {
  type AppWithFriend,
  AT_ONCE_S,
  brokenPromises,
  cardsOf,
  HEARD_S,
  isOnHerPage,
  type Lead,
  rideShown,
} from './friend-promises';
import { hashOf, startRandomAt } from './pick';

type Message = ReturnType<AppWithFriend['messages']['shares']>;
type Event = (step: number) => void;

const EVENTS = 6;
const HOUR_MS = 3_600_000;
/** Whoever is back sooner finds the app as it was: it doesn't ask anew. */
const AWAY_MS = 20_000;
const QUIET_MS = 15 * 60_000;
const ANSWERS_TAKE_MS = [300, 5000];
/** When the list of followed rides names a new one. */
const LISTED_AFTER_MS = [0, 0, 0, 10_000, Number.POSITIVE_INFINITY];
const PAUSES_S = [3, 15, 40];
/** Within half a minute, the same call goes out no more often. */
const MOST_CALLS = HEARD_S / 3;
/** Nor does it within two minutes once there has been no news for long. */
const MOST_QUIET_CALLS = 6;

const oneOf = <T>(step: number, about: string, list: readonly T[]) =>
  list[Math.floor(hashOf(step, about) * list.length)] as T;

/** A call that goes out more often than that. */
const callAbove = (most: number, calls: readonly string[]) =>
  calls.find(call => calls.filter(other => other === call).length > most);

/**
 * Lives through a day of a rider whose friend shares rides and calls for help. The steps follow from the seed.
 * Throws the first promise that is broken, with the way there.
 */
export async function liveThroughDay(seed: number) {
  const friend: Friend = { rides: [], alarms: [], answersTakeMs: 300 };
  /** The rides and the calls for help of which the phone could know. */
  const heard = new Set<object>();
  const told: string[] = [];
  let app: AppWithFriend;
  let phone: 'in front' | 'put away' | 'closed' = 'in front';
  /** A phone shows none while its app is in front. It stays until it is tapped. */
  let notice: { data: Message; about: object; lead: Lead } | undefined;
  /** What has led the rider to her page, until they leave it. */
  let lead: Lead | undefined;
  let isBooking = false;
  /** What was half-made an hour ago is given up. */
  let isLongAgo = false;
  let brokenFor: Record<string, number> = {};
  let asked: string[][] = [];

  const tell = (words: string) => told.push(`${new Date().toISOString().slice(5, 19)}  ${words}`);
  const fail = (promise: string) => {
    throw new Error(`Promise ${promise}`);
  };
  const ridesOn = () => friend.rides.filter(({ isOn }) => isOn);

  /** What the rider does changes the screen. */
  function lookAnew() {
    brokenFor = {};
  }

  async function start(before: Parameters<typeof nextRun>[0], launchingTap?: Message) {
    let own!: typeof import('./friend');
    const run = await nextRun(before, {
      async prepare() {
        own = await import('./friend');
        own.answerFor(friend);
        if (launchingTap) own.phone.startBy(launchingTap);
      },
    });
    lookAnew();
    return { ...run, ...own };
  }

  function lookAround() {
    const broken = brokenPromises(app, friend, { heard, lead });
    brokenFor = Object.fromEntries(broken.map(([promise]) => [promise, (brokenFor[promise] ?? 0) + 1]));
    for (const [promise, seconds] of broken) if ((brokenFor[promise] ?? 0) > seconds) fail(promise);
    asked = [...asked, app.takeAsked()].slice(-HEARD_S);
    const often = callAbove(MOST_CALLS, asked.flat());
    if (often) fail(`8: ${often} goes out more than ${MOST_CALLS} times in half a minute`);
  }

  async function watch(seconds: number) {
    for (let second = 0; second < seconds; second++) {
      await app.pass(1000);
      lookAround();
    }
  }

  // What happens to her.

  function send(step: number, data: Message, about: object, to?: Lead) {
    if (hashOf(step, 'lost') < 0.2) return tell('  the message gets lost');
    if (phone === 'in front') heard.add(about);
    else if (to) notice = { data, about, lead: to };
    if (phone !== 'closed') app.phone.hear(data);
  }

  function leave() {
    const ride = ridesOn().at(-1);
    if (!ride) return;
    tell(`she leaves the cab to ${ride.to}${app.openSos(friend, ride) ? ', and her SOS stays open' : ''}`);
    ride.isOn = false;
    app.noteAtBackend(friend);
  }

  const share: Event = step => {
    const number = friend.rides.length + 1;
    const listedAfterMs = oneOf(step, 'listed', LISTED_AFTER_MS);
    const startedAt = Date.now();
    const ride: FriendsRide = {
      id: `friend-${number}`,
      to: `Gate-${number}`,
      startedAt,
      isOn: true,
      listedAt: startedAt + listedAfterMs,
    };
    friend.rides.push(ride);
    const isListed = Number.isFinite(listedAfterMs) ? `names after ${listedAfterMs / 1000} s` : 'never names';
    tell(`she shares a ride to ${ride.to}, which the list ${isListed}`);
    app.noteAtBackend(friend);
    send(step, app.messages.shares(), ride, { shared: ride });
  };

  const takeAnother: Event = step => {
    leave();
    share(step);
  };

  const call: Event = step => {
    const ride = ridesOn().at(-1);
    let sos = friend.alarms.find(one => one.isOpen && one.ride === ride);
    if (!sos) {
      sos = { id: `sos-${friend.alarms.length + 1}`, ride, isOpen: true };
      friend.alarms.push(sos);
    }
    const isOnList = (one: FriendsRide) =>
      heard.has(one) && one.isOn && Date.now() > one.listedAt + HEARD_S * 1000;
    const isUnnamed = !!ride && friend.rides.some(isOnList) && hashOf(step, 'unnamed') < 0.3;
    const where = ride ? `in the ride to ${ride.to}` : 'on foot';
    tell(`she calls for help ${where}${isUnnamed ? '; the message names nobody' : ''}`);
    app.noteAtBackend(friend);
    send(step, isUnnamed ? app.messages.callsUnnamed() : app.messages.calls(sos), sos, { sos });
  };

  function beSafe(step: number, words: string, messageOf: (sos?: Sos) => Message) {
    tell(words);
    for (const sos of friend.alarms) sos.isOpen = false;
    app.noteAtBackend(friend);
    send(step, messageOf(friend.alarms.at(-1)), friend);
  }

  const recover: Event = step => beSafe(step, 'she is safe', app.messages.safe);

  const arrive: Event = step => {
    for (const ride of friend.rides) ride.isOn = false;
    beSafe(step, 'she arrives', app.messages.arrived);
  };

  function whatMayCome(): Event[] {
    const isOver = app.openSos(friend) ? [recover] : [];
    if (ridesOn().length === 0) return [share, share, call, ...isOver];
    return [call, call, leave, takeAnother, ridesOn().length > 1 ? takeAnother : share, arrive, ...isOver];
  }

  // What the rider does.

  async function follow(words: string, to: Lead, use: () => unknown) {
    tell(`the rider ${words}`);
    if (!lead) isBooking = !isLongAgo && app.shows('confirm-pickup');
    lead = { ...to, wasOnHerPage: isOnHerPage(app), over: friend.rides.filter(({ isOn }) => !isOn) };
    lookAnew();
    await app.act(async () => void use());
  }

  /** Whether her page comes in time. What the rider had to wait for may be offered by a message. */
  async function seesHer(seconds: number) {
    for (let second = 0; second < seconds && !isOnHerPage(app); second++) {
      await watch(1);
      const offer = !/calls for help/.test(app.wordsOnScreen()) && app.targetAt('toast-button');
      if (second > AT_ONCE_S && offer) await app.act(async () => void offer.use(''));
    }
    return isOnHerPage(app);
  }

  async function goBack() {
    tell('the rider goes back');
    lead = undefined;
    lookAnew();
    for (let press = 0; press < 5 && isOnHerPage(app); press++) {
      await app.act(async () => void app.pressBack());
      await app.pass(1000);
    }
    if (isBooking && !app.shows('confirm-pickup')) fail('6: “Back” doesn’t lead to the half-made booking');
  }

  async function beginToBook() {
    tell('the rider begins to book a ride');
    await app.rider.press('home_where_are_you_going');
    await app.rider.type('stop-input-0', 'whitef');
    await app.rider.press(/^Whitefield$/);
    await app.rider.sees('confirm-pickup', 20_000);
  }

  async function pressCard(step: number) {
    let card = oneOf(step, 'card', cardsOf(app));
    if (card.name.startsWith('home_shared_rides_view_all')) {
      tell(`the rider presses ${card.name}`);
      await app.act(async () => void card.use(''));
      await app.pass(1000);
      const rows = cardsOf(app).filter(({ name }) => name.includes('_explore'));
      if (rows.length === 0) {
        if (friend.rides.some(app.isListed)) fail('5: the list of her rides is empty');
        return tell('  she arrives in this very moment');
      }
      card = oneOf(step, 'row', rows);
    }
    const { name, use } = card;
    const ride = friend.rides.find(({ to }) => name.includes(to));
    const isMeant = (sos: Sos) => (name.includes('location') ? !sos.ride : !ride || sos.ride === ride);
    const sos = /help/.test(name) ? friend.alarms.findLast(one => one.isOpen && isMeant(one)) : undefined;
    await follow(`presses ${name}`, { ride, sos }, () => use(''));
    if (!(await seesHer(AT_ONCE_S))) fail('1: the press doesn’t open her page');
  }

  async function doSomething(step: number) {
    const toast = /calls for help/.test(app.wordsOnScreen()) && app.targetAt('toast-button');
    const sos = friend.alarms.at(-1);
    const [ride] = ridesOn();
    if (toast && sos && hashOf(step, 'toast') < 0.7) {
      await follow('presses “Follow”', { sos }, () => toast.use(''));
      if (!(await seesHer(AT_ONCE_S))) fail('2: her page doesn’t open at once');
    } else if (isOnHerPage(app)) {
      if (hashOf(step, 'back') < 0.6) await goBack();
    } else if (ride && hashOf(step, 'link') < 0.2) {
      await follow(`opens the link to the ride to ${ride.to}`, { ride }, () => app.phone.openLink(ride));
      if (!(await seesHer(HEARD_S))) fail('1: the link doesn’t open her ride');
    } else if (app.shows('confirm-pickup')) {
      const pill = app.targetsOnScreen().find(({ name }) => name.startsWith('at-hand-friend'));
      if (!pill) return;
      await follow(`presses ${pill.name}`, {}, () => pill.use(''));
      if (!(await seesHer(AT_ONCE_S))) fail('2: the button doesn’t open her page');
    } else if (cardsOf(app).length > 0) await pressCard(step);
    else if (hashOf(step, 'book') < 0.3) await beginToBook();
  }

  async function leaveApp(step: number) {
    tell(`the app is ${phone}`);
    app.putAway();
    await app.pass(1000);
    const hours = oneOf(step, 'hours', [0, 0, 0, 1, 24]);
    isLongAgo = hours > 0;
    if (!isLongAgo) return;
    isBooking = false;
    asked = [];
    tell(`${hours} hours later`);
    jest.setSystemTime(Date.now() + hours * HOUR_MS);
    if (hours > 1) for (const ride of friend.rides) ride.isOn = false;
  }

  /** By a notification, or just so. */
  async function comeBack(step: number) {
    const wasClosed = phone === 'closed';
    const tapped = hashOf(step, 'tap') < 0.6 ? notice : undefined;
    if (tapped) notice = undefined;
    const wasListed = friend.rides.some(app.isListed);
    if (wasClosed) {
      lead = undefined;
      app = await start(app, tapped?.data);
    } else app.takeUp();
    phone = 'in front';
    for (const ride of friend.rides.filter(app.isListed)) heard.add(ride);
    for (const sos of friend.alarms) if (sos.ride && heard.has(sos.ride)) heard.add(sos);
    if (!tapped) return void tell('the rider opens the app');

    heard.add(tapped.about);
    const { title } = JSON.parse(tapped.data.notification_json ?? '');
    await follow(`taps “${title}”`, tapped.lead, () => wasClosed || app.phone.tap(tapped.data));
    const { sos } = tapped.lead;
    if (await seesHer(sos ? AT_ONCE_S + 1 : HEARD_S)) return;
    if (sos?.isOpen) fail('2: her page doesn’t open at once');
    if (wasListed) fail('1: the message opens none of her rides');
    lead = undefined;
  }

  /** Nobody presses anything, and nothing happens. */
  async function restAWhile() {
    tell('the phone lies there for a quarter of an hour');
    await app.pass(QUIET_MS);
    app.takeAsked();
    await app.pass(120_000);
    // Her position may be news at any time.
    const calls = app.takeAsked().filter(call => !call.endsWith('/tracking'));
    const often = callAbove(MOST_QUIET_CALLS, calls);
    if (often) fail(`8: without news, ${often} goes out more than ${MOST_QUIET_CALLS} times in two minutes`);
  }

  /** Each ride that she is in can be opened from home. */
  async function openEachRide() {
    if (isOnHerPage(app)) await goBack();
    if (app.shows('confirm-pickup')) return;
    app.putAway();
    await app.pass(AWAY_MS);
    app.takeUp();
    tell('the rider looks for each ride that is on');
    await watch(HEARD_S);
    for (const ride of friend.rides.filter(app.isListed)) {
      const cards = () => cardsOf(app).filter(({ name }) => !name.includes('location'));
      let isFound = false;
      for (let i = 0; !isFound && i < cards().length; i++) {
        const card = cards()[i];
        await follow(`presses ${card?.name}`, {}, () => card?.use(''));
        await app.pass(1000);
        const row = cards().find(({ name }) => name.includes(ride.to));
        if (row) await follow(`presses ${row.name}`, { ride }, () => row.use(''));
        for (let second = 0; !isFound && second < HEARD_S; second++) {
          await watch(1);
          isFound = isOnHerPage(app) && rideShown(app, friend) === ride;
        }
        await goBack();
      }
      if (!isFound) fail(`5: home doesn’t lead to the ride to ${ride.to}`);
    }
  }

  startRandomAt(seed);
  const first = await freshRun();
  await first.settled(Promise.resolve(first.turn('openStory', 'safety')));
  app = await start(first);
  try {
    await watch(3);
    for (let event = 0; event < EVENTS; event++) {
      const step = seed * 100 + event;
      const answersTakeMs = oneOf(step, 'answers', [friend.answersTakeMs, ...ANSWERS_TAKE_MS]);
      if (answersTakeMs !== friend.answersTakeMs) tell(`answers take ${answersTakeMs / 1000} s`);
      friend.answersTakeMs = answersTakeMs;
      app.delayAnswers(friend);
      phone = oneOf(step, 'phone', ['in front', 'in front', 'in front', 'put away', 'closed']);
      if (phone !== 'in front') await leaveApp(step);
      oneOf(step, 'event', whatMayCome())(step);
      await app.pass(1000);
      if (phone !== 'in front') await comeBack(step);
      isLongAgo = false;
      for (const press of [1, 2]) {
        await watch(oneOf(step * 10 + press, 'pause', PAUSES_S));
        await doSomething(step * 10 + press);
      }
      await watch(oneOf(step, 'pause', PAUSES_S));
    }
    if (hashOf(seed, 'rest') < 0.2) await restAWhile();
    await openEachRide();
  } catch (error) {
    const { message, stack } = error as Error;
    const isPromise = message.startsWith('Promise');
    const seen = app.wordsOnScreen().slice(0, 200).replaceAll('\n', ' | ');
    throw new Error(
      [`Day ${seed}`, ...told, isPromise ? message : stack, `On the screen: ${seen}`].join('\n  '),
    );
  } finally {
    await endRun(app);
  }
}
