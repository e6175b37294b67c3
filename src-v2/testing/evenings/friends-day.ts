import type { PushData } from '@/platform/push/push-facility';
import { endRun, freshRun, nextRun } from './app-run';
import type { Friend, FriendsRide, Line, News, Sos } from './friend';
import {
  type AppWithFriend,
  AT_ONCE_S,
  brokenPromises,
  cardsOf,
  HEARD_S,
  type Heard,
  isOnHerPage,
  isTold,
  type Lead,
  rideShown,
} from './friend-promises';
import { hashOf, startRandomAt } from './pick';

const TURNS = 6;
const MINUTE_MS = 60_000;
const NIGHT_MS = 30 * 60 * MINUTE_MS;
const LINES: Line[] = ['good', 'good', 'good', 'good', 'slow', 'slow', 'dead', 'hanging'];
/** A call that hangs, or rests after its loss, is made again so long after the line is back. */
const LINE_BACK_MS = 30_000;
const PAUSES_S = [3, 15, 40];
const AWAY_S = [1, 60, 60, 1200, 3600];
/** "Within a few seconds": two questions and a moment. */
const FEW_S = { good: 8, slow: 16, dead: 40, hanging: 40 };
const SAYS_NOT = /\bover\b|no longer|ended|wrong|again|can.t/i;
/** Within half a minute, the same call goes out no more often. */
const MOST_CALLS = HEARD_S / 3;
/** Nor does it within two minutes once there has been no news for long. */
const MOST_QUIET_CALLS = 6;

const oneOf = <T>(step: number, about: string, list: readonly T[]) =>
  list[Math.floor(hashOf(step, about) * list.length)] as T;

const aboutOf = ({ sos, shared }: News) => sos ?? shared;

/** A call that goes out more often than that. */
const callAbove = (most: number, calls: readonly string[]) =>
  calls.find(call => calls.filter(other => other === call).length > most);

/**
 * Lives through a day of a rider whose friend shares rides and calls for help. The steps follow from the seed.
 * Throws them if a promise is broken.
 */
export async function liveThroughDay(seed: number) {
  const friend: Friend = { isContact: hashOf(seed, 'contact') < 0.5, rides: [], alarms: [], line: 'good' };
  const heard: Heard = new Map();
  const told: string[] = [];
  let isBroken = false;
  let app: AppWithFriend;
  let phone: 'in front' | 'put away' | 'closed' = 'in front';
  /** They stay until they are tapped. */
  let notices: News[] = [];
  /** For these alone the app's code ran while it was closed. */
  let missed: (News & { at: number })[] = [];
  /** What has led the rider to her page, until they leave it. */
  let lead: Lead | undefined;
  /** The call for help of which the app has heard last. */
  let heardLast: Sos | undefined;
  let isBooking = false;
  let answersFrom = 0;
  let brokenFor: Record<string, number> = {};
  let asked: string[][] = [];

  const tell = (words: string) => told.push(`${new Date().toISOString().slice(8, 19)}  ${words}`);
  /** The day goes on: it may break others, too. */
  function noteBroken(promise: string) {
    tell(`✗ ${promise}`);
    isBroken = true;
  }
  /** The phone knows that she shares a ride. */
  const isKnown = () => friend.rides.some(ride => app.isListed(ride) && isTold(heard, ride));
  const ridesOn = () => friend.rides.filter(app.isOn);
  const canTell = () => app.carries(friend.line) && Date.now() >= answersFrom;
  /** Of these the backend tells whoever asks. */
  const tellable = () => [...heard.keys()].filter(one => ('to' in one ? app.isListed(one) : !one.ride));

  function hear(...news: (FriendsRide | Sos | undefined)[]) {
    for (const one of [...news, ...friend.rides.filter(app.isListed)])
      if (one && !heard.has(one)) heard.set(one, 0);
  }

  function tellPhone(about: readonly (FriendsRide | Sos)[], seconds: number) {
    for (const one of about) heard.set(one, (heard.get(one) ?? 0) + seconds);
  }

  function setLine(line: Line) {
    if (line === friend.line) return;
    tell(`the line is ${line}`);
    if (!app.carries(friend.line)) answersFrom = Date.now() + LINE_BACK_MS;
    friend.line = line;
    app.answerFor(friend);
  }

  async function start(before: Parameters<typeof nextRun>[0], launchingTap?: PushData) {
    let own!: typeof import('./friend');
    const run = await nextRun(before, {
      async prepare() {
        own = await import('./friend');
        own.answerFor(friend);
        for (const { data, at } of missed) own.phone.wakeFor(data, at);
        if (launchingTap) own.phone.startBy(launchingTap);
      },
    });
    brokenFor = {};
    return { ...run, ...own };
  }

  function lookAround() {
    if (canTell()) tellPhone(tellable(), 1);
    // What takes an answer counts only while answers come.
    const found = brokenPromises(app, friend, heard, lead).filter(
      ({ seconds }) => canTell() || seconds === AT_ONCE_S,
    );
    brokenFor = Object.fromEntries(found.map(({ promise }) => [promise, (brokenFor[promise] ?? 0) + 1]));
    for (const { promise, seconds } of found) if (brokenFor[promise] === seconds + 1) noteBroken(promise);
    const ride = lead && isOnHerPage(app) && rideShown(app, friend);
    if (lead && ride && app.openSos(friend, ride)) lead.seen = ride;
    asked = [...asked, app.takeAsked()].slice(-HEARD_S);
    const often = callAbove(MOST_CALLS, asked.flat());
    if (!often) return;
    noteBroken(`8: ${often} goes out more than ${MOST_CALLS} times in half a minute`);
    asked = [];
  }

  async function watch(seconds: number) {
    for (let second = 0; second < seconds; second++) {
      await app.pass(1000);
      lookAround();
    }
  }

  /** Something happens to her. Gives whether the phone's app has heard of it. */
  function happen(step: number) {
    const choose = <T>(about: string, list: readonly T[]) => oneOf(step, about, list);
    const news = app.liveOn(friend, { choose, tell, isKnown: isKnown() });
    if (!news) return false;
    if (hashOf(step, 'lost') < 0.15) {
      tell('  the message gets lost');
      return false;
    }
    const at = Date.now();
    const isHeard = phone === 'in front' || hashOf(step, 'heard') < 0.6;
    if (phone !== 'in front') {
      tell(`  ${isHeard ? 'the app' : 'Android'} shows the message`);
      // With the tap, the phone tells when it came. Where Android has shown it, that is when it was sent.
      const time = { [isHeard ? 'received_at' : 'sent_at']: String(at) };
      if (aboutOf(news)) notices = [...notices, { ...news, data: { ...news.data, ...time } }];
    }
    if (isHeard && phone === 'closed') missed.push({ ...news, at });
    if (!isHeard || phone === 'closed') return false;
    app.phone.hear(news.data);
    hear(aboutOf(news));
    heardLast = news.sos ?? heardLast;
    return true;
  }

  // What the rider does.

  async function follow(words: string, to: Lead, use: () => unknown) {
    tell(`the rider ${words}`);
    if (!lead) isBooking = app.shows('confirm-pickup');
    const seen = isOnHerPage(app) ? lead?.seen : undefined;
    const over = friend.rides.filter(ride => !app.isOn(ride));
    lead = { ...to, over, isFalseAlarm: !!to.sos && !to.sos.isOpen, seen };
    brokenFor = {};
    // A press may ask anew.
    asked = [];
    await app.act(async () => void use());
  }

  /** Her page has to come in time, or, where the screen before is given, else words that it doesn't. */
  async function expectHer(seconds: number, promise: string, before?: string) {
    for (let second = 0; second < seconds && !isOnHerPage(app); second++) {
      await watch(1);
      const words = app.wordsOnScreen().split('\n');
      // What was said before the tap is gone by then, unless it is said again.
      const isNews = (one: string) => !before?.includes(one) || second >= HEARD_S - AT_ONCE_S;
      if (before !== undefined && words.some(one => SAYS_NOT.test(one) && isNews(one))) return;
      // What the rider had to wait for may be offered by a message.
      const offer = !words.some(one => /calls for help|wrong/.test(one)) && app.targetAt('toast-button');
      if (second > AT_ONCE_S && offer) await app.act(async () => void offer.use(''));
    }
    if (!isOnHerPage(app)) noteBroken(promise);
  }

  /** Of several, a button may lead to any. */
  function onlyOpenSos(isMeant: (sos: Sos) => boolean = () => true) {
    const [first, ...others] = friend.alarms.filter(sos => sos.isOpen && isMeant(sos));
    return others.length === 0 ? first : undefined;
  }

  async function goBack() {
    tell('the rider goes back');
    lead = undefined;
    brokenFor = {};
    for (let press = 0; press < 5 && isOnHerPage(app); press++) {
      await app.act(async () => void app.pressBack());
      await app.pass(1000);
    }
    if (isBooking && !app.shows('confirm-pickup'))
      noteBroken('6: “Back” doesn’t lead to the half-made booking');
  }

  async function beginToBook() {
    tell('the rider begins to book a ride');
    lead = undefined;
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
      if (rows.length === 0 && isKnown()) noteBroken('5: the list of her rides is empty');
      // They may have ended in this very moment.
      if (rows.length === 0) return;
      card = oneOf(step, 'row', rows);
    }
    const { name, use } = card;
    const ride = friend.rides.find(({ to }) => name.includes(to));
    const isMeant = (sos: Sos) => (name.includes('location') ? !sos.ride : !ride || sos.ride === ride);
    const sos = /help/.test(name) ? onlyOpenSos(isMeant) : undefined;
    await follow(`presses ${name}`, { ride, sos }, () => use(''));
    await expectHer(AT_ONCE_S, '1: the press doesn’t open her page');
  }

  async function tap(notice: News, use: () => unknown) {
    notices = notices.filter(one => one !== notice);
    const { data, sos, shared } = notice;
    const where = (sos ? sos.ride : shared)?.to ?? 'no ride';
    const before = app.wordsOnScreen();
    const { title } = JSON.parse(data.notification_json ?? '');
    await follow(`taps “${title}” (${where})`, { sos, shared }, use);
    hear(aboutOf(notice));
    if (sos?.isOpen) return expectHer(AT_ONCE_S + 1, '2: her page doesn’t open at once');
    const canOpen = ridesOn().some(ride => isTold(heard, ride) || (canTell() && app.isListed(ride)));
    if (canOpen) return expectHer(HEARD_S, `${sos ? 4 : 1}: the message doesn’t open her ride`);
    if (!shared) return;
    const isFresh = Date.now() - shared.startedAt < MINUTE_MS;
    const mayTakeS = isFresh || ridesOn().length > 0 || !canTell() ? FEW_S.dead : FEW_S[friend.line];
    const promise = `1: the message opens no ride, and for ${mayTakeS} s nothing says why`;
    await expectHer(mayTakeS, promise, before);
  }

  async function doSomething(step: number) {
    const toast = /calls for help/.test(app.wordsOnScreen()) && app.targetAt('toast-button');
    const [ride] = ridesOn();
    if (toast && heardLast && hashOf(step, 'toast') < 0.7) {
      await follow('presses “Follow”', { sos: heardLast }, () => toast.use(''));
      await expectHer(AT_ONCE_S, '2: her page doesn’t open at once');
    } else if (notices.length > 0 && hashOf(step, 'notice') < 0.2) {
      const notice = oneOf(step, 'which', notices);
      await tap(notice, () => app.phone.tap(notice.data));
    } else if (isOnHerPage(app)) {
      if (hashOf(step, 'back') < 0.4) await goBack();
    } else if (ride && canTell() && hashOf(step, 'link') < 0.2) {
      await follow(`opens the link to the ride to ${ride.to}`, { ride }, () => app.phone.openLink(ride));
      await expectHer(HEARD_S, '1: the link doesn’t open her ride');
    } else if (app.shows('confirm-pickup')) {
      const pill = app.targetsOnScreen().find(({ name }) => name.startsWith('at-hand-friend'));
      if (!pill) return;
      const sos = pill.name.includes('in-need') ? onlyOpenSos() : undefined;
      await follow(`presses ${pill.name}`, { sos }, () => pill.use(''));
      await expectHer(AT_ONCE_S, '2: the button doesn’t open her page');
    } else if (cardsOf(app).length > 0) await pressCard(step);
    else if (canTell() && hashOf(step, 'book') < 0.3) await beginToBook();
  }

  /** Much may happen until the rider comes back: by one of the notifications, or just so. */
  async function beAway(step: number) {
    tell(`the app is ${phone}`);
    app.putAway();
    await app.pass(1000);
    const leftAt = Date.now();
    const events = oneOf(step, 'events', [1, 2, 3]);
    for (let event = 0; event < events; event++) {
      const isHeard = happen(step * 10 + event);
      const named = isHeard && canTell() ? tellable() : [];
      const seconds = oneOf(step * 10 + event, 'away', AWAY_S);
      await app.pass(seconds * 1000);
      tellPhone(named, seconds);
    }
    if (hashOf(step, 'night') < 0.1) {
      tell('30 hours later; she has long been safe at home');
      for (const ride of friend.rides) ride.endedAt ??= Date.now();
      for (const sos of friend.alarms) sos.isOpen = false;
      app.noteAtBackend(friend);
      jest.setSystemTime(Date.now() + NIGHT_MS);
    }
    const wasLong = Date.now() - leftAt > 10 * MINUTE_MS;
    asked = [];
    app.takeAsked();
    brokenFor = {};
    setLine(oneOf(step, 'line back', LINES));

    const notice =
      notices.length > 0 && hashOf(step, 'tap') < 0.75 ? oneOf(step, 'which', notices) : undefined;
    const wasClosed = phone === 'closed';
    if (wasClosed) {
      lead = undefined;
      app = await start(app, notice?.data);
    } else app.takeUp();
    phone = 'in front';
    const fresh = missed.filter(({ at }) => Date.now() - at < 20 * MINUTE_MS);
    hear(...fresh.map(aboutOf));
    hear(...friend.alarms.filter(({ ride }) => ride && heard.has(ride)));
    missed = [];
    if (notice) await tap(notice, () => wasClosed || app.phone.tap(notice.data));
    else tell('the rider opens the app');
    // What was half-made then is given up.
    if (wasLong) isBooking = false;
  }

  /** Nobody presses anything, and nothing happens. */
  async function restAWhile() {
    tell('the phone lies there for a quarter of an hour');
    await app.pass(15 * MINUTE_MS);
    app.takeAsked();
    await app.pass(2 * MINUTE_MS);
    // Her position may be news at any time.
    const calls = app.takeAsked().filter(call => !call.endsWith('/tracking'));
    const often = callAbove(MOST_QUIET_CALLS, calls);
    if (often)
      noteBroken(`8: without news, ${often} goes out more than ${MOST_QUIET_CALLS} times in two minutes`);
  }

  /** Each ride that she is in can be opened from home. */
  async function openEachRide() {
    if (isOnHerPage(app)) await goBack();
    if (app.shows('confirm-pickup')) return;
    app.putAway();
    await app.pass(20_000);
    app.takeUp();
    hear();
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
      if (!isFound) noteBroken(`5: home doesn’t lead to the ride to ${ride.to}`);
    }
  }

  const first = await freshRun();
  // React takes a random number when it first acts: now, so that a day is the same alone and among others.
  await first.pass(0);
  startRandomAt(seed);
  await first.settled(Promise.resolve(first.turn('openStory', 'safety')));
  app = await start(first);
  try {
    await watch(3);
    for (let turn = 0; turn < TURNS; turn++) {
      const step = seed * 100 + turn;
      setLine(oneOf(step, 'line', LINES));
      phone = oneOf(step, 'phone', ['in front', 'in front', 'in front', 'put away', 'put away', 'closed']);
      if (phone !== 'in front') await beAway(step);
      for (const moment of [1, 2, 3].map(one => step * 10 + one)) {
        if (hashOf(moment, 'happens') < 0.5) happen(moment);
        await watch(oneOf(moment, 'pause', PAUSES_S));
        await doSomething(moment);
      }
      await watch(oneOf(step, 'pause', PAUSES_S));
    }
    setLine('good');
    await watch(LINE_BACK_MS / 1000);
    if (hashOf(seed, 'rest') < 0.2) await restAWhile();
    await openEachRide();
  } catch (error) {
    noteBroken(`0: the test itself fails: ${(error as Error).stack}`);
  } finally {
    await endRun(app);
  }
  if (isBroken) throw new Error([`Day ${seed}`, ...told].join('\n  '));
}
