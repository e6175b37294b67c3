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
import { askAboutRide, askForRides, pagesInFront } from './ask-about-ride';
import {
  callActions,
  type FollowedRide,
  ridesOf,
  selectFriendsInNeed,
  selectRidesToAsk,
  withListed,
} from './calls-for-help';
import { followRideApi } from './follow-ride-api';
import { isGone, pauseAfter } from './follow-status';
import { askHowTheyAre, shownLocations } from './safe-follower';

const RIDE_AWAITED_MS = 30_000;
const AWAITED_EACH_MS = 5000;
const EACH_MS = 10_000;
/** After a slow answer. */
const LEAST_PAUSE_MS = 3000;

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
async function askAboutRides() {
  const failures: { personId: string; error: unknown }[] = [];
  const ask = (ride: FollowedRide) =>
    askAboutRide(ride).catch(error => void failures.push({ personId: ride.personId, error }));
  const shown = [...pagesInFront].flatMap(page => page.ride ?? []);
  const known = withListed(selectRidesToAsk(store.getState()), shown);
  const asked = known.map(ask);
  const { askedAt, answer } = askForRides();
  const { data, error } = await answer;
  const added = withListed(known, data ?? []).slice(known.length);
  await Promise.all([...asked, ...added.map(ask)]);
  const untold = failures.filter(one => !isGone(one.error)).map(({ personId }) => personId);
  if (data || isGone(error)) dispatch(callActions.answered({ askedAt, now: Date.now(), untold }));
  if (isLostAlone(error)) throw error;
  isRideUntold = failures.some(one => mayGetThroughLater(one.error));
  return !mayGetThroughLater(error);
}

const ask = async () => {
  const sharers = selectSosFollowers(store.getState()).filter(({ sosId }) => !shownLocations.has(sosId));
  const answers = await Promise.all([askAboutRides(), ...sharers.map(({ sosId }) => askAboutSharer(sosId))]);
  return answers.every(Boolean);
};

/** The rides that the phone knew when a message told of another one, which the list may name later. */
let awaited: { known: readonly FollowedRide[]; since: number } | undefined;
onAction(setToken, () => {
  awaited = undefined;
});

export function awaitRide() {
  awaited = { known: ridesOf(selectFollowers(store.getState())), since: performance.now() };
}

export function isRideAwaited() {
  const { known = [], since = Number.NEGATIVE_INFINITY } = awaited ?? {};
  const isNamed = ridesOf(selectFollowers(store.getState())).some(
    ({ bookingId }) => !known.some(ride => ride.bookingId === bookingId),
  );
  return !isNamed && performance.now() - since < RIDE_AWAITED_MS;
}

/** How long after a question the next one is due; nothing while nobody needs to know. */
function nextAfter(calmMs: number) {
  if (isRideAwaited()) return AWAITED_EACH_MS;
  const isWatched = pagesInFront.size > 0;
  const isAsked = isRideUntold || isWatched || selectFriendsInNeed(store.getState()).length > 0;
  return isAsked ? pauseAfter(calmMs, EACH_MS, isWatched) : undefined;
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
  const isWanted = () => isLatest() && isSameRider() && selectAppState(store.getState()) === 'active';
  let newsAt = performance.now();
  let before = selectFriendsInNeed(store.getState());
  // Several messages may come in one moment.
  await Promise.resolve();
  while (isWanted()) {
    const askedAt = performance.now();
    await untilHeard(ask, isWanted);
    const inNeed = selectFriendsInNeed(store.getState());
    // A page may have told of it meanwhile.
    if (inNeed !== before) newsAt = performance.now();
    before = inNeed;
    const pauseMs = nextAfter(performance.now() - newsAt);
    if (pauseMs === undefined) return;
    await wait(Math.max(askedAt + pauseMs - performance.now(), LEAST_PAUSE_MS));
  }
}
