import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { chatTexts } from '@/chat/chat-texts';
import { showToast } from '@/design/toast/show-toast';
import { type Follower, followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { hearTapped } from '@/ride/safety/follow/use-follower-pushes';
import { beginLead } from '../lead-on';
import { type Decision, isFollowed, open, wordsOf } from './open-for-tap';

const RETRY_OFFERED_MS = 30_000;

/** So long the list of followed rides is waited for where the phone knows the friend's ride already. */
const LIST_MS = 3000;

const noAnswer = { data: undefined, error: undefined };

const onlyOneOf = <T>(list: T[]) => (list.length === 1 ? list[0] : undefined);

function openRide(follower: Follower, shouldOpenChat: boolean): Decision {
  changeRider.setCurrentFollower(follower);
  return open('followRide', { mode: 'RIDE', defaultFollower: follower, shouldOpenChat }, 'followRide_ride');
}

async function navigateToFollowRide(message: PushMessage, shouldOpenChat: boolean): Promise<Decision> {
  const { personId, type } = message;
  const lead = beginLead();
  const find = (followers: Follower[]) =>
    personId ? followers.find(each => each.personId === personId) : onlyOneOf(followers);
  const known = selectFollowers(store.getState()) as Follower[];
  const before = find(known);
  // Help doesn't wait for an answer: the page loads the ride by itself.
  if (before?.needsHelp) return openRide(before, shouldOpenChat);
  const asked = dispatch(followRideApi.endpoints.followRide.initiate());
  const { data, error } = await (before?.bookingId
    ? Promise.race([asked, wait(LIST_MS).then(() => noAnswer)])
    : asked);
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
    if (type === 'SOS_TRIGGERED')
      showToast(followTexts.FollowedRideIsOverAfterSos, { tone: 'danger', durationMs: RETRY_OFFERED_MS });
    else showToast(followTexts.FollowedRideIsOver, { tone: 'info' });
    return ['skipped', 'no_matching_followed_ride'];
  }
  if (isFollowed(message)) return openRide(follower, shouldOpenChat);
  const label = shouldOpenChat ? chatTexts.OpenChat : followTexts.FollowThem;
  return lead(wordsOf(message), label, () => openRide(follower, shouldOpenChat));
}

export function follow(message: PushMessage, shouldOpenChat: boolean): Decision | Promise<Decision> {
  hearTapped(message);
  const { sosId } = message;
  return sosId
    ? open('followRide', { mode: 'NONRIDE', sosId, shouldOpenChat }, 'followRide_sos')
    : navigateToFollowRide(message, shouldOpenChat);
}
