import { fieldsOf } from '@/api/codec/decoder';
import { wait } from '@/app/async/wait';
import { logger } from '@/app/log/logger';
import type { PushMessage } from '@/app/push/push-message';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers } from '@/app/rider/user-selectors';
import { watchPlace } from '@/app/routes/watch-place';
import { store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { chatTexts } from '@/chat/chat-texts';
import { showToast } from '@/design/toast/show-toast';
import { askAboutRide, askForRides } from '@/ride/safety/follow/ask-about-ride';
import {
  type FollowedRide,
  type Follower,
  hasRide,
  ridesOf,
  selectCallOf,
  selectFriendMeant,
} from '@/ride/safety/follow/calls-for-help';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { isRideAwaited } from '@/ride/safety/follow/learn-followers';
import { hearTapped } from '@/ride/safety/follow/use-follower-pushes';
import { beginIncomingLead } from '../lead-on';
import { type Decision, isFollowed, open, routeInFront, wordsOf } from './open-for-tap';

const RETRY_OFFERED_MS = 30_000;
const LOOK_EACH_MS = 500;

function openPage(follower: Follower, shouldOpenChat: boolean): Decision {
  changeRider.setCurrentFollower(follower);
  return open('followRide', { mode: 'RIDE', defaultFollower: follower, shouldOpenChat }, 'followRide_ride');
}

/** Whether a ride goes on. One of which nobody can tell may do so. */
const isOn = (ride: FollowedRide) =>
  askAboutRide(ride).then(
    ({ status }) => !isBookingOver(status),
    () => true,
  );

/** The message names only who shares a ride. Of those that the list names, this gives the last one that is on. */
async function findRide(message: PushMessage) {
  const state = store.getState();
  const personId = selectFriendMeant(state, message);
  const rides = ridesOf(selectFollowers(state)).filter(ride => ride.personId === personId);
  // The list may lie behind.
  const areOn = await Promise.all(rides.map(isOn));
  return rides.findLast((_, i) => areOn[i]);
}

function tellNotFound({ personId }: PushMessage): Decision {
  // Of several friends whom one could mean, home shows them all.
  if (personId || selectFollowers(store.getState()).length === 0)
    showToast(followTexts.FollowedRideIsOver, { tone: 'info' });
  return ['skipped', 'no_matching_followed_ride'];
}

async function navigateToFollowRide(message: PushMessage, shouldOpenChat: boolean): Promise<Decision> {
  const lead = beginIncomingLead();
  const isOnTheirPage = isFollowed(message);
  const isStillThere = watchPlace();
  const { error } = await askForRides().answer;
  if (error) logger.warn('Notification followRideCall error:', error);
  let ride = await findRide(message);
  if (!ride && !error && isRideAwaited()) {
    // Android doesn't tell how old a message is that it has shown by itself. That ride may also be over.
    if (!message.receivedAt) tellNotFound(message);
    while (isRideAwaited()) await wait(LOOK_EACH_MS);
    ride = await findRide(message);
    if (!ride && !message.receivedAt) return ['skipped', 'no_matching_followed_ride'];
  }
  if (ride) {
    const openRide = () => openPage(ride, shouldOpenChat);
    // The page of a ride that is over has given way to one that says so.
    const hasEnded = routeInFront()?.name === 'EndInfoScreen';
    if (isOnTheirPage && (hasEnded || isStillThere())) return openRide();
    return lead(wordsOf(message), shouldOpenChat ? chatTexts.OpenChat : followTexts.FollowThem, openRide);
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
  return tellNotFound(message);
}

const followerInFront = () => fieldsOf(routeInFront()?.params).defaultFollower as Follower | undefined;

export function follow(message: PushMessage, shouldOpenChat: boolean): Decision | Promise<Decision> {
  hearTapped(message);
  const { sosId, type } = message;
  if (sosId) return open('followRide', { mode: 'NONRIDE', sosId, shouldOpenChat }, 'followRide_sos');
  // Help doesn't wait for an answer: the page finds the ride by itself.
  if (type === 'SOS_TRIGGERED') return openPage({ personId: message.personId ?? '' }, shouldOpenChat);
  const personId = selectFriendMeant(store.getState(), message);
  const call = personId ? selectCallOf(store.getState(), personId) : undefined;
  const ride = isFollowed(message) ? followerInFront() : call && hasRide(call) && call;
  if (ride && shouldOpenChat) return openPage(ride, shouldOpenChat);
  return navigateToFollowRide(message, shouldOpenChat);
}
