import { fieldsOf } from '@/api/codec/decoder';
import { deadline } from '@/app/async/deadline';
import { latestRun } from '@/app/async/latest-only';
import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { watchPlace } from '@/app/routes/watch-place';
import { store } from '@/app/store/store';
import { chatTexts } from '@/chat/chat-texts';
import { offer } from '@/design/toast/begin-lead';
import { showToast } from '@/design/toast/show-toast';
import { askAboutRide, askForRides, rideUnderWayOf } from '@/ride/safety/follow/ask-about-ride';
import { type Follower, selectCallOf, selectFriendMeant } from '@/ride/safety/follow/calls-for-help';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { isRideAwaited } from '@/ride/safety/follow/learn-followers';
import { hearTapped } from '@/ride/safety/follow/use-follower-pushes';
import { beginIncomingLead } from '../lead-on';
import { type Decision, isFollowed, open, routeInFront, wordsOf } from './open-for-tap';

const RETRY_OFFERED_MS = 30_000;
const LOOK_EACH_MS = 500;
const PATIENCE_MS = 8000;
/** The list may name a new ride late. Who has tapped reads sooner that it isn't there. */
const TOLD_AFTER_MS = 4000;

function openPage(follower: Follower, shouldOpenChat: boolean): Decision {
  changeRider.setCurrentFollower(follower);
  return open('followRide', { mode: 'RIDE', defaultFollower: follower, shouldOpenChat }, 'followRide_ride');
}

/** The message names only who shares a ride. */
const findRide = (message: PushMessage) => rideUnderWayOf(selectFriendMeant(store.getState(), message));

function tellNotFound({ personId }: PushMessage): Decision {
  // Of several friends whom one could mean, home shows them all.
  if (personId || selectFollowers(store.getState()).length === 0)
    showToast(followTexts.FollowedRideIsOver, { tone: 'info' });
  return ['skipped', 'no_matching_followed_ride'];
}

const beginTap = latestRun();

async function navigateToFollowRide(
  message: PushMessage,
  shouldOpenChat: boolean,
  isLatest = beginTap(),
): Promise<Decision> {
  const lead = beginIncomingLead();
  const isOnTheirPage = isFollowed(message);
  const isStillThere = watchPlace();
  const error = await deadline(PATIENCE_MS, async () => askForRides().answer).then(
    answer => answer.error,
    lateness => lateness,
  );
  if (error) logger.warn('Notification followRideCall error:', error);
  const listed = findRide(message);
  const isAwaited = () => isRideAwaited(message.personId ?? '');
  // The list doesn't name the new one yet, and this one may be over.
  if (listed && !error && isAwaited())
    await deadline(PATIENCE_MS, () => askAboutRide(listed)).catch(() => undefined);
  let ride = findRide(message);
  let told: Decision | undefined;
  if (!ride && !error && isAwaited()) {
    // One of which nobody tells when it came may be of yesterday.
    const tellsAt = Date.now() + (message.receivedAt || message.shownAt ? TOLD_AFTER_MS : 0);
    while (isAwaited()) {
      if (Date.now() >= tellsAt) told ??= tellNotFound(message);
      await wait(LOOK_EACH_MS);
    }
    ride = findRide(message);
  }
  if (ride) {
    const openRide = () => openPage(ride, shouldOpenChat);
    const label = shouldOpenChat ? chatTexts.OpenChat : followTexts.FollowThem;
    if (!isLatest()) {
      offer(openRide, wordsOf(message), label);
      return ['skipped', 'another_message_followed'];
    }
    // The page of a ride that is over has given way to one that says so.
    const hasEnded = routeInFront()?.name === 'EndInfoScreen';
    if (isOnTheirPage && (hasEnded || isStillThere())) return openRide();
    return lead(wordsOf(message), label, openRide);
  }
  if (error) {
    // The notification is gone by now.
    showToast('SomethingWentWrongPleaseTryAgain', {
      tone: 'danger',
      durationMs: RETRY_OFFERED_MS,
      action: { textKey: 'Retry', onPress: () => void navigateToFollowRide(message, shouldOpenChat) },
    });
    return ['skipped', 'follow_ride_call_failed'];
  }
  return told ?? tellNotFound(message);
}

const followerInFront = () => fieldsOf(routeInFront()?.params).defaultFollower as Follower | undefined;

export function follow(message: PushMessage, shouldOpenChat: boolean): Decision | Promise<Decision> {
  hearTapped(message);
  const isLatest = beginTap();
  const { sosId, type } = message;
  if (sosId) return open('followRide', { mode: 'NONRIDE', sosId, shouldOpenChat }, 'followRide_sos');
  // Help doesn't wait for an answer: the page finds the ride by itself.
  if (type === 'SOS_TRIGGERED') return openPage({ personId: message.personId ?? '' }, shouldOpenChat);
  const personId = selectFriendMeant(store.getState(), message);
  const call = personId ? selectCallOf(store.getState(), personId) : undefined;
  const known = isFollowed(message) ? followerInFront() : (call ?? findRide(message));
  if (known && shouldOpenChat) return openPage(known, shouldOpenChat);
  return navigateToFollowRide(message, shouldOpenChat, isLatest);
}
