import { latestRun } from '@/app/async/latest-only';
import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { mayGetThroughLater } from '@/app/http/api-error';
import { isLostAlone } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { setToken } from '@/app/rider/auth-slice';
import { selectFollowers, selectUserId } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { selectAppState, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { askAboutRide, askForRides, pagesInFront, tellOfEnds } from './ask-about-ride';
import {
  callActions,
  type FollowedRide,
  ridesOf,
  selectFriendsInNeed,
  selectLastRidesOfCallers,
  selectRidesToAsk,
  withListed,
} from './calls-for-help';
import { followRideApi } from './follow-ride-api';
import { isGone, pauseAfter } from './follow-status';
import { askHowTheyAre, shownLocations } from './safe-follower';

const RIDE_AWAITED_MS = 30_000;
/** While nobody has told of a new ride, or from where a friend calls for help. */
const SOUGHT_EACH_MS = 5000;
const EACH_MS = 10_000;
/** After a slow answer. */
const LEAST_PAUSE_MS = 1500;

/** Keeps somebody who shares their location among those whom the rider follows. */
export async function rememberSosFollower(sosId: string, sharerPersonId?: string): Promise<boolean> {
  try {
    const asked = dispatch(followRideApi.endpoints.sosTrackingDetailsSosIdGet.initiate({ sosId }));
    const { personName, mobileNumber: phoneNumber } = await answerOf(asked);
    const state = store.getState();
    const known = selectSosFollowers(state).find(follower => follower.sosId === sosId);
    dispatch(
      sessionActions.addSosFollower({
        sosId,
        personName,
        phoneNumber,
        personId: selectUserId(state) ?? '',
        sharerPersonId: sharerPersonId || (known?.sharerPersonId ?? ''),
      }),
    );
    return true;
  } catch (error) {
    logger.warn('Error fetching SOS details from notification:', error);
    return !mayGetThroughLater(error);
  }
}

async function askAboutSharer(sosId: string) {
  const known = selectSosFollowers(store.getState()).find(one => one.sosId === sosId);
  const isNamed = !!known?.personName || (await rememberSosFollower(sosId));
  const isHeard = await askHowTheyAre(sosId).then(
    () => true,
    error => !mayGetThroughLater(error),
  );
  return isHeard && isNamed;
}

/** Whether a booking of the last list couldn't be had. One that always fails must not be asked for all the time. */
let isRideUntold = false;

/** Gives whether the list has been heard. */
async function askAboutRides(isWanted: () => boolean) {
  const failures: { personId: string; error: unknown }[] = [];
  const ask = (ride: FollowedRide) =>
    askAboutRide(ride).catch(error => void failures.push({ personId: ride.personId, error }));
  const shown = [...pagesInFront].flatMap(page => page.ride ?? []);
  const known = withListed(selectRidesToAsk(store.getState()), shown);
  const justLeft = withListed(known, selectLastRidesOfCallers(store.getState())).slice(known.length);
  // One that can't be had keeps nobody in need: they may have called about another ride.
  const asked = [...known.map(ask), ...justLeft.map(ride => askAboutRide(ride).catch(() => undefined))];
  const { askedAt, answer } = askForRides();
  const { data, error } = await answer;
  const added = withListed(known, data ?? []).slice(known.length);
  await Promise.all([...asked, ...added.map(ask)]);
  const untold = failures.filter(one => !isGone(one.error)).map(({ personId }) => personId);
  if (data || isGone(error)) {
    dispatch(callActions.answered({ askedAt, now: Date.now(), untold }));
    if (isWanted()) tellOfEnds();
  }
  if (isLostAlone(error)) throw error;
  isRideUntold = failures.some(one => mayGetThroughLater(one.error));
  return !mayGetThroughLater(error);
}

const ask = async (isWanted: () => boolean) => {
  const sharers = selectSosFollowers(store.getState()).filter(({ sosId }) => !shownLocations.has(sosId));
  const answers = await Promise.all([
    askAboutRides(isWanted),
    ...sharers.map(({ sosId }) => askAboutSharer(sosId)),
  ]);
  return answers.every(Boolean);
};

/** By person: when a message told of another ride, which the list may name later, and those that it named until then. */
const awaited = new Map<string, { since: number; known: string[] }>();
onAction(setToken, () => awaited.clear());

const listedIdsOf = (personId: string) =>
  ridesOf(selectFollowers(store.getState()))
    .filter(ride => !personId || ride.personId === personId)
    .map(({ bookingId }) => bookingId);

/** By the date: other clocks rest while the phone sleeps. */
const isJustHeard = (at: number) => Math.abs(Date.now() - at) < RIDE_AWAITED_MS;

export function awaitRide(personId: string, since: number) {
  if (isJustHeard(since)) awaited.set(personId, { since, known: listedIdsOf(personId) });
}

export function isRideAwaited(personId: string) {
  const { since = 0, known = [] } = awaited.get(personId) ?? {};
  return isJustHeard(since) && listedIdsOf(personId).every(id => known.includes(id));
}

/** How long after a question the next one is due; nothing while nobody needs to know. */
function nextAfter(calmMs: number) {
  const inNeed = selectFriendsInNeed(store.getState());
  const isSought =
    [...awaited.keys()].some(isRideAwaited) || inNeed.some(one => !one.bookingId && !one.sosId);
  const isWatched = pagesInFront.size > 0;
  const isAsked = isSought || isRideUntold || isWatched || inNeed.length > 0;
  return isAsked ? pauseAfter(calmMs, isSought ? SOUGHT_EACH_MS : EACH_MS, isWatched) : undefined;
}

const begin = latestRun();

/**
 * Asks who shares a ride or their location with the rider, and who of them needs help. It goes on while
 * somebody does, or while an answer is missing: home must not go on saying that all is well. Who calls it
 * again asks at once; answers that are under way still count.
 */
export async function learnFollowers() {
  const isLatest = begin();
  const isSameRider = watchRider();
  const isNewest = () => isLatest() && isSameRider();
  const isWanted = () => isNewest() && selectAppState(store.getState()) === 'active';
  let newsAt = performance.now();
  let before = selectFriendsInNeed(store.getState());
  // Several messages may come in one moment.
  await Promise.resolve();
  if (!isNewest()) return;
  // What a message tells is asked about at once, also while the app is put away: later there may be no line.
  do {
    const askedAt = performance.now();
    await untilHeard(() => ask(isWanted), isWanted);
    const inNeed = selectFriendsInNeed(store.getState());
    // A page may have told of it meanwhile.
    if (inNeed !== before) newsAt = performance.now();
    before = inNeed;
    const pauseMs = nextAfter(performance.now() - newsAt);
    if (pauseMs === undefined) return;
    await wait(Math.max(askedAt + pauseMs - performance.now(), LEAST_PAUSE_MS));
  } while (isWanted());
}
