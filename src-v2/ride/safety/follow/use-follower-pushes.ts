import { useEffect } from 'react';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { getNotificationsSince, keepMessage } from '@/app/push/push-intake';
import { type PushMessage, readPush } from '@/app/push/push-message';
import { usePush } from '@/app/push/use-push';
import { changeRider } from '@/app/rider/change-rider';
import { selectFollowers, selectUserId } from '@/app/rider/user-selectors';
import { selectAppState, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { FOLLOWER_MESSAGES, type Follower, MISSED_FOR_MS, withNeed } from './follow-ride-api';
import './open-followed';
import { learnFollowers, noteWhetherInNeed } from './learn-followers';
import { noteSafe, safeSince } from './safe-follower';

const isAboutFollowers = ({ type }: PushMessage) => FOLLOWER_MESSAGES.includes(type);

/** Their name and number are still to be asked for. */
function meetSharer(sosId: string, sharerPersonId = '') {
  const state = store.getState();
  if (selectSosFollowers(state).some(one => one.sosId === sosId)) return;
  const personId = selectUserId(state) ?? '';
  dispatch(
    sessionActions.addSosFollower({ sosId, personId, sharerPersonId, personName: '', phoneNumber: '' }),
  );
}

/** Somebody in a ride of which the phone hasn't heard is kept without it until the list has been heard. */
function noteInRide(personId: string, needsHelp: boolean) {
  const known = selectFollowers(store.getState()) as Follower[];
  const isNew = !known.some(one => one.personId === personId);
  const followers = isNew ? [...known, { personId }] : known;
  changeRider.setFollowers(
    followers.map(one => (one.personId === personId ? withNeed(one, needsHelp) : one)),
  );
}

/** A message is believed until the backend says otherwise: an SOS doesn't wait for a better line. */
function believe({ type, sosId, personId, hasStoppedSharing }: PushMessage) {
  const isSos = type === 'SOS_TRIGGERED';
  if (sosId && (isSos || type === 'SHARE_RIDE')) meetSharer(sosId, personId);
  if (isSos && sosId) noteWhetherInNeed(sosId, true);
  else if (isSos && personId) noteInRide(personId, true);
  if (type !== 'SOS_RESOLVED') return;
  // The end of a shared location says nothing of an SOS in a ride.
  if (personId && !hasStoppedSharing) noteInRide(personId, false);
  if (!sosId) return;
  if (hasStoppedSharing) dispatch(sessionActions.removeSosFollower(sosId));
  else noteSafe(sosId);
}

function learnFrom(messages: PushMessage[]) {
  const news = messages.filter(isAboutFollowers);
  news.forEach(believe);
  if (news.length > 0) void learnFollowers();
}

/**
 * A rider follows a friend from this message. While the app is closed, Android shows some by itself, and the
 * app first hears of them by the tap. One that was left from before the friend was safe changes nothing. In
 * doubt they need help again.
 */
export function hearTapped(message: PushMessage) {
  const { type, sosId, personId, receivedAt = Number.POSITIVE_INFINITY } = message;
  const followers = selectFollowers(store.getState()) as Follower[];
  const safeAt = sosId
    ? Date.parse(safeSince(sosId) ?? '')
    : followers.find(one => one.personId === personId)?.safeAt;
  const isOld = !!safeAt && receivedAt < safeAt;
  if (type !== 'SOS_TRIGGERED' || isOld) return;
  keepMessage(message);
  learnFrom([message]);
}

/** Messages may have come while the app was closed or starting, when nobody heard them. */
const hearMissed = () =>
  learnFrom(getNotificationsSince(MISSED_FOR_MS).map(({ payload }) => readPush(payload)));

/** Learns who shares a ride or a location with the rider, on whichever screen the rider is. */
export function useFollowerPushes() {
  const isInFront = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const canAsk = isInFront && isConnected;
  // Whoever has turned messages off hears of a shared ride only here, and one that
  // has ended must not stay on home.
  useEffect(() => {
    if (canAsk) void learnFollowers();
  }, [canAsk]);

  useEffect(hearMissed, []);
  usePush(message => learnFrom([message]));
}
