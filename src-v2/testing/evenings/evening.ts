import type { AppName } from '@/app/session/app-names';
import { stepTaker } from './acts';
import { endRun, freshRun } from './app-run';
import type { Tally } from './live-a-way';
import { hashOf, pick } from './pick';
import { pagesOf, storiesOf, type WatchedApp, watchedApp } from './watched-app';

/** What an evening is made of. Each step is a number that stands for an act. */
export interface Evening {
  edition: AppName;
  /** What is under way when the app starts. */
  stories: readonly string[];
  steps: readonly number[];
}

const START_MS = 2000;
/** Whoever is back sooner finds the app as it was: it doesn't ask for their rides again. */
const AWAY_MS = 20_000;
const BALANCED_S = 60;

async function readTrips() {
  const app = await freshRun();
  const pages = pagesOf(app);
  // React takes a random number when it first acts: now, so that an evening is
  // the same alone and among others.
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

async function begin(evening: WatchedApp, { edition, stories }: Evening) {
  const [first = 'home', ...others] = stories;
  evening.told.push(`${edition}: ${stories.join(', and on top ')}`);
  await evening.app.settled(Promise.resolve(evening.app.turn('openStory', first, edition)));
  for (const id of others) {
    const story = evening.storyNamed(id);
    await evening.app.settled(Promise.resolve(story?.prepare?.()).then(() => story?.open?.()));
  }
  // The app learns of all at once, as a new phone would.
  await evening.restart();
  await evening.app.pass(START_MS);
  // Who begins with a purchase stands at it.
  const open = evening.storyNamed(stories.at(-1) ?? first)?.open;
  if (!open) return;
  evening.told.push('open the last one');
  await evening.app.settled(Promise.resolve(open()));
  await evening.watch(START_MS);
}

async function balance({ app, throwFlaws }: WatchedApp) {
  let faults = app.turn('unbalanced') as string[];
  for (let second = 0; faults.length > 0 && second < BALANCED_S; second++) {
    await app.pass(1000);
    faults = app.turn('unbalanced') as string[];
  }
  throwFlaws();
  if (faults.length > 0) throw new Error(`The books don't balance: ${faults.join('; ')}`);
}

async function endRide(evening: WatchedApp, step: number) {
  const ride = pick(step, evening.underWay().rides);
  if (!ride) return;
  evening.told.push(`the driver ends the ride ${ride}`);
  await evening.act(() => evening.app.turn('endRide', ride));
}

/** Now that everything works, the app has to know what the mock backend holds and to lead the rider to it. */
async function close(evening: WatchedApp, first: number) {
  evening.app.turn('failEachOnce');
  evening.app.turn('setSwitch', 'network', 'okay');
  // A driver who answers ends a search before the books can tell of it.
  if (hashOf(first, 'nobody answers') < 0.5) evening.app.turn('setSwitch', 'nobodyAnswers', true);
  evening.app.putAway();
  await evening.app.pass(AWAY_MS);
  // A request that was under way may have made the line drop after that.
  evening.app.turn('setSwitch', 'network', 'okay');
  evening.app.takeUp();
  await balance(evening);
  // The app knows all rides now, and has to learn that one is over.
  if (hashOf(first, 'a ride ends') < 0.5) {
    await endRide(evening, first);
    await balance(evening);
  }
  await evening.restart();
  await balance(evening);
  evening.told.push('look for all that is under way');
  const missed = await evening.app.missedUnderWay({ ...evening.app.rider, openTab: evening.openTab });
  if (missed.length > 0) throw new Error(`The rider doesn't find ${missed.join(', ')}`);
  await balance(evening);
}

/**
 * Lives through an evening in the whole app, and counts the ways in it. Throws the
 * first flaw with the way there.
 */
export async function liveThrough(parts: Evening, tally: Tally = {}) {
  const evening = await watchedApp();
  try {
    await begin(evening, parts);
    const take = stepTaker(evening, parts.edition, tally);
    for (const step of parts.steps) await take(step);
    await close(evening, parts.steps[0] ?? 0);
  } catch (error) {
    const said =
      error instanceof Error ? error.stack?.replace(/\n.*node_modules.*/g, '') : JSON.stringify(error);
    throw new Error(`${evening.told.join('\n  ')}\n${said}`);
  } finally {
    await evening.end();
  }
}
