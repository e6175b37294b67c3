import { useEffect } from 'react';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { getNotificationsSince } from '@/app/push/push-intake';
import { cameAt, type PushMessage, readPush } from '@/app/push/push-message';
import { usePush } from '@/app/push/use-push';
import { selectUserId } from '@/app/rider/user-selectors';
import { selectAppState, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { callActions, selectFriend, selectHeardUntil } from './calls-for-help';
import './open-followed';
import { awaitRide, learnFollowers } from './learn-followers';
import { isShared, noteSafe, noteWhetherInNeed, wasSafeAfter } from './safe-follower';

/** Messages that tell of whoever shares a ride or their location. */
const FOLLOWER_MESSAGES = ['FOLLOW_RIDE', 'SHARE_RIDE', 'SOS_TRIGGERED', 'SOS_RESOLVED'];

/** Whoever needed help then may need it still. */
const MISSED_FOR_MS = 30 * 60_000;

/** If the phone doesn't know their name and number, these are still to be asked for. */
function meetSharer(sosId: string, sharerPersonId: string) {
  const state = store.getState();
  if (selectSosFollowers(state).some(one => one.sosId === sosId)) return;
  const personId = selectUserId(state) ?? '';
  const friend = sharerPersonId ? selectFriend(state, sharerPersonId) : undefined;
  const phoneNumber = friend?.mobileNumber ?? '';
  const personName = (phoneNumber && friend?.name) || '';
  dispatch(sessionActions.addSosFollower({ sosId, personId, sharerPersonId, personName, phoneNumber }));
}

/** What a message says of a friend's safety in their rides. */
function saidOfRides({ type, sosId, personId, hasStoppedSharing }: PushMessage) {
  if (type === 'SOS_TRIGGERED') return sosId ? undefined : 'called';
  // The end of a shared location, or of an SOS on foot, says nothing of an SOS in a ride.
  const isAboutRides = !hasStoppedSharing && (!sosId || (personId && !isShared(sosId)));
  return type === 'SOS_RESOLVED' && isAboutRides ? 'safe' : undefined;
}

/** A message is believed until the backend says otherwise: an SOS doesn't wait for a better line. */
function believe(message: PushMessage) {
  const { type, sosId, personId = '', hasStoppedSharing } = message;
  const at = cameAt(message);
  dispatch(callActions.heard({ personId, said: saidOfRides(message), at, now: Date.now() }));
  if (!sosId) {
    if (type === 'SHARE_RIDE') awaitRide(personId, at);
    return;
  }
  const isSos = type === 'SOS_TRIGGERED';
  if (isSos || type === 'SHARE_RIDE') meetSharer(sosId, personId);
  if (isSos && !wasSafeAfter(sosId, at)) noteWhetherInNeed(sosId, true);
  if (type !== 'SOS_RESOLVED') return;
  if (hasStoppedSharing) dispatch(sessionActions.removeSosFollower(sosId));
  else noteSafe(sosId, at);
}

function learnFrom(messages: PushMessage[]) {
  const news = messages.filter(({ type }) => FOLLOWER_MESSAGES.includes(type));
  news.forEach(believe);
  if (news.length > 0) void learnFollowers();
}

/** By the phone's clock, which may have been put back since. */
function isUnheard(receivedAt: number) {
  const heardUntil = selectHeardUntil(store.getState());
  return receivedAt > heardUntil || heardUntil > Date.now();
}

/**
 * A rider follows a friend from this message. While the app is closed, Android shows some by itself, and the
 * app first hears of them by the tap. One that was taken in before changes nothing. In doubt they need help
 * again.
 */
export function hearTapped(message: PushMessage) {
  const { type, receivedAt = Number.POSITIVE_INFINITY } = message;
  if (type !== 'SOS_RESOLVED' && isUnheard(receivedAt)) learnFrom([message]);
}

/**
 * Messages may have come while the app was closed or starting, when nobody heard them. Whoever has said last that
 * they are safe still is, however long ago that was.
 */
function hearMissed() {
  const missed = getNotificationsSince(Number.POSITIVE_INFINITY)
    .filter(({ receivedAt }) => isUnheard(receivedAt))
    .map(({ payload, receivedAt }) => ({ ...readPush(payload), receivedAt }));
  const lastWordOf = (id?: string) =>
    missed.findLast(({ type, personId }) => personId === id && type.startsWith('SOS_'))?.type;
  learnFrom(
    missed.filter(
      ({ personId, receivedAt }) =>
        Date.now() - receivedAt <= MISSED_FOR_MS || lastWordOf(personId) === 'SOS_RESOLVED',
    ),
  );
}

/** Learns who shares a ride or a location with the rider, on whichever screen the rider is. */
export function useFollowerPushes() {
  const isInFront = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const canAsk = isInFront && isConnected;
  useEffect(hearMissed, []);
  // Whoever has turned messages off hears of a shared ride only here, and one that
  // has ended must not stay on home.
  useEffect(() => {
    if (canAsk) void learnFollowers();
  }, [canAsk]);
  usePush(message => learnFrom([message]));
}
