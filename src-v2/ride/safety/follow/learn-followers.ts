import { latestRun } from '@/app/async/latest-only';
import { answerOf } from '@/app/http/answer-of';
import { mayGetThroughLater } from '@/app/http/api-error';
import { isLostAlone } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { forgetMessagesOf } from '@/app/push/push-intake';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers, selectUserId } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { selectAppState, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { sosCalls, untracked } from '@/safety/sos/sos-endpoints';
import { FOLLOWER_MESSAGES, type Follower, followRideApi, withNeed } from './follow-ride-api';
import { FollowRideSosOptions, followRideSosStatusOf, isGone } from './follow-status';
import { forgetSosFollower, isKnownSafe, noteSafe } from './safe-follower';

type IsLatest = () => boolean;

/** Gives whether the backend has answered, be it with a refusal. A failure is logged under `label`. */
async function isAnswered(label: string, ask: () => Promise<unknown>): Promise<boolean> {
  try {
    await ask();
    return true;
  } catch (error) {
    logger.warn(label, error);
    return !mayGetThroughLater(error);
  }
}

/** Keeps somebody who shares their location among those whom the rider follows. */
export const rememberSosFollower = (sosId: string, sharerPersonId?: string) =>
  isAnswered('Error fetching SOS details from notification:', async () => {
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
  });

/** Not each push reaches the phone, so the backend is asked whether somebody needs help or is safe by now. */
async function askHowTheyAre(sosId: string, isLatest: IsLatest) {
  const { data, error } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  // They may have raised an SOS since this was asked.
  if (!isLatest()) return true;
  const isAlarm = data?.sosState === 'SosActive';
  const isResolved = data?.status === 'Resolved';
  if (isResolved && isAlarm) noteSafe(sosId);
  else if (isGone(error) || (isResolved && !isKnownSafe(sosId))) forgetSosFollower(sosId);
  if (data && !isResolved) noteWhetherInNeed(sosId, isAlarm);
  return !mayGetThroughLater(error);
}

/** Whoever was safe and has raised their SOS again is in need again. */
export function noteWhetherInNeed(sosId: string, isAlarm: boolean) {
  const known = selectSosFollowers(store.getState()).find(one => one.sosId === sosId);
  if (!known) return;
  const { lastUpdatedAt: safeAt, ...follower } = known;
  if (isAlarm && safeAt) dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.addSosFollower({ ...follower, isAlarm }));
}

async function askAboutSharer(sosId: string, isLatest: IsLatest) {
  const known = selectSosFollowers(store.getState()).find(one => one.sosId === sosId);
  const isNamed = !!known?.personName || (await rememberSosFollower(sosId));
  return (await askHowTheyAre(sosId, isLatest)) && isNamed;
}

/** Notes whether they have raised an SOS in the ride that they share. */
const askWhetherRiderNeedsHelp = (bookingId: string, isLatest: IsLatest) =>
  isAnswered('Error fetching booking details:', async () => {
    const { getFollowedBooking } = followRideApi.endpoints;
    const { sosStatus } = await dispatch(getFollowedBooking.initiate(bookingId, untracked)).unwrap();
    if (!isLatest()) return;
    const needsHelp = followRideSosStatusOf(sosStatus) === FollowRideSosOptions.TRIGGERED;
    const known = selectFollowers(store.getState()) as Follower[];
    const asked = known.find(one => one.bookingId === bookingId);
    // They may have called for help in a ride that the list has yet to name.
    if (!sosStatus && known.filter(one => one.personId === asked?.personId).length === 1) return;
    if (known.some(one => one.bookingId === bookingId && !!one.needsHelp !== needsHelp))
      changeRider.setFollowers(
        known.map(one => (one.bookingId === bookingId ? withNeed(one, needsHelp) : one)),
      );
  });

async function askAboutRides(isLatest: IsLatest) {
  const { data, error } = await dispatch(followRideApi.endpoints.followRide.initiate(undefined, untracked));
  // Those known from before may have raised an SOS, also while the list can't be had.
  const followers = data ?? (selectFollowers(store.getState()) as Follower[]);
  const answers = await Promise.all(
    followers.map(({ bookingId }) => !bookingId || askWhetherRiderNeedsHelp(bookingId, isLatest)),
  );
  if (isLostAlone(error)) throw error;
  return !mayGetThroughLater(error) && answers.every(Boolean);
}

const begin = latestRun();

/**
 * Asks who shares a ride or their location with the rider, and who of them needs help. While an answer is
 * missing and the app is in front, it asks again: home must not go on saying that all is well.
 */
export async function learnFollowers() {
  const isLatest = begin();
  const isSameRider = watchRider();
  const isWanted = () => isLatest() && isSameRider() && selectAppState(store.getState()) === 'active';
  const ask = async () => {
    const sharers = selectSosFollowers(store.getState());
    const answers = await Promise.all([
      askAboutRides(isLatest),
      ...sharers.map(({ sosId }) => askAboutSharer(sosId, isLatest)),
    ]);
    return answers.every(Boolean);
  };
  // Else the next start of the app would believe an SOS that is known to be over.
  if ((await untilHeard(ask, isWanted)) && isLatest()) forgetMessagesOf(FOLLOWER_MESSAGES);
}
