import { wait } from '@/app/async/wait';
import { watchPress } from '@/app/async/watch-press';
import { mayGetThroughLater } from '@/app/http/api-error';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { isFrontHeld } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { isBetweenSearches, isFrontTaken } from '@/ride/lead-rider';
import { type Follower, followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { tellRideIsOverAfterSos } from '@/ride/safety/follow/open-followed';
import { hearTapped } from '@/ride/safety/follow/use-follower-pushes';
import { type Decision, open, show } from './open-for-tap';

const RETRY_OFFERED_MS = 30_000;

/** So long the list of followed rides is waited for where the phone knows the friend's ride already. */
const LIST_MS = 3000;

interface Answer {
  data?: Follower[];
  error?: unknown;
  /** Unset where it has come at once. */
  isWaitedFor?: boolean;
}
const noAnswer: Answer = {};
const isAtHome = () => getCurrentScreenRoute() === 'homeTab_homeScreen';

const onlyOneOf = <T>(list: T[]) => (list.length === 1 ? list[0] : undefined);

const askForRides = () => dispatch(followRideApi.endpoints.followRide.initiate());

/**
 * Home says that a friend needs help until their ride is loaded. It opens then, unless the rider has turned to
 * something else meanwhile, or has tapped the message too long ago: `isWaitedFor` tells.
 */
async function askFromHome(): Promise<Answer> {
  const isStillMeant = watchPress();
  const isSameRider = watchRider();
  const wasFrontHeld = isFrontHeld();
  let isHomeOpened = false;
  const ask = async () => {
    const answer = await askForRides();
    return !mayGetThroughLater(answer.error) && answer;
  };
  const asked = untilHeard(ask, () => isStillMeant() && isSameRider() && (!isHomeOpened || isAtHome()));
  const answer = await Promise.race([asked, wait(LIST_MS)]);
  if (answer?.data) return answer;
  // An SOS of their own that has come up since stays in front.
  const isKeptAway = isFrontHeld() && !wasFrontHeld;
  if (!isAtHome() && !isKeptAway) show('friend_in_need', () => navigate('homeTab_homeScreen'));
  isHomeOpened = true;
  const late = await asked;
  if (!late || !isSameRider()) return noAnswer;
  const isIdle = isAtHome() && !isFrontTaken() && isBetweenSearches(store.getState());
  return { ...late, isWaitedFor: isIdle && isStillMeant() };
}

async function navigateToFollowRide(message: PushMessage, shouldOpenChat: boolean): Promise<Decision> {
  const { personId, type } = message;
  const find = (followers: Follower[]) =>
    personId ? followers.find(each => each.personId === personId) : onlyOneOf(followers);
  // The last known list: the friend may need help, and the rider's connection be bad.
  const known = selectFollowers(store.getState()) as Follower[];
  const isKnown = !!find(known)?.bookingId;
  const isToldAtHome = !isKnown && !!personId && type === 'SOS_TRIGGERED';
  const asked: Promise<Answer> = isToldAtHome ? askFromHome() : askForRides();
  const { data, error, isWaitedFor } = await (isKnown
    ? Promise.race([asked, wait(LIST_MS).then(() => noAnswer)])
    : asked);
  if (isToldAtHome && !data) return ['skipped', 'follow_ride_call_failed'];
  if (error) logger.warn('Notification followRideCall error:', error);
  const followers = data ?? known;
  const follower = find(followers);
  if (!follower?.bookingId && error) {
    // The notification is gone by now, and a friend may need help.
    showToast('SomethingWentWrongPleaseTryAgain', {
      tone: 'danger',
      durationMs: RETRY_OFFERED_MS,
      action: { textKey: 'Retry', onPress: () => void navigateToFollowRide(message, shouldOpenChat) },
    });
    return ['skipped', 'follow_ride_call_failed'];
  }
  if (!follower?.bookingId) {
    // Of several rides that one could mean, home shows them all.
    if (!personId && followers.length > 0) return ['skipped', 'no_matching_followed_ride'];
    if (type === 'SOS_TRIGGERED') tellRideIsOverAfterSos();
    else showToast(followTexts.FollowedRideIsOver, { tone: 'info' });
    return ['skipped', 'no_matching_followed_ride'];
  }
  if (isWaitedFor === false) return ['skipped', 'rider_is_elsewhere'];
  changeRider.setCurrentFollower(follower);
  return open('followRide', { mode: 'RIDE', defaultFollower: follower, shouldOpenChat }, 'followRide_ride');
}

export function follow(message: PushMessage, shouldOpenChat: boolean): Decision | Promise<Decision> {
  hearTapped(message);
  const { sosId } = message;
  return sosId
    ? open('followRide', { mode: 'NONRIDE', sosId, shouldOpenChat }, 'followRide_sos')
    : navigateToFollowRide(message, shouldOpenChat);
}
