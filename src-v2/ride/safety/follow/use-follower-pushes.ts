import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { useNetworkInfo } from '@/app/http/connection/use-network-aware';
import { getNotificationsSince } from '@/app/push/push-intake';
import { type PushMessage, readPush } from '@/app/push/push-message';
import { usePush } from '@/app/push/use-push';
import { selectUserId } from '@/app/rider/user-selectors';
import { selectAppState, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { sosCalls, untracked } from '@/safety/sos/sos-endpoints';
import { followRideApi, refreshFollowers } from './follow-ride-api';
import { isGone } from './follow-status';
import './open-followed';
import { forgetSosFollower, isKnownSafe, noteSafe } from './safe-follower';

/** Keeps somebody who shares their location among those whom the rider follows. */
export const rememberSosFollower = (sosId: string, sharerPersonId?: string) =>
  quietly('Error fetching SOS details from notification:', async () => {
    const asked = dispatch(followRideApi.endpoints.sosTrackingDetailsSosIdGet.initiate({ sosId }));
    const { personName, mobileNumber: phoneNumber } = await answerOf(asked);
    const state = store.getState();
    const known = state.session.sosFollowers.find(follower => follower.sosId === sosId);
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
async function askHowTheyAre(sosId: string) {
  const { data, error } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  const isAlarm = data?.sosState === 'SosActive';
  const isResolved = data?.status === 'Resolved';
  if (isResolved && isAlarm) noteSafe(sosId);
  else if (isGone(error) || (isResolved && !isKnownSafe(sosId))) forgetSosFollower(sosId);
  if (!data || isResolved) return;
  const known = selectSosFollowers(store.getState()).find(one => one.sosId === sosId);
  if (!known) return;
  const { lastUpdatedAt: safeAt, ...follower } = known;
  // Who was safe has raised their SOS again.
  if (isAlarm && safeAt) dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.addSosFollower({ ...follower, isAlarm }));
}

async function meetSharer(sosId: string, personId?: string) {
  await rememberSosFollower(sosId, personId);
  await askHowTheyAre(sosId);
}

function hear({ type, sosId, personId, hasStoppedSharing }: PushMessage) {
  if (!['FOLLOW_RIDE', 'SHARE_RIDE', 'SOS_TRIGGERED', 'SOS_RESOLVED'].includes(type)) return;
  refreshFollowers();
  if (!sosId) return;
  if (type === 'SHARE_RIDE' || type === 'SOS_TRIGGERED') void meetSharer(sosId, personId);
  if (type !== 'SOS_RESOLVED') return;
  if (hasStoppedSharing) dispatch(sessionActions.removeSosFollower(sosId));
  else noteSafe(sosId);
}

/** Whoever needed help then may need it still. */
const MISSED_FOR_MS = 30 * 60_000;

/** Messages may have come while the app was closed or starting, when nobody heard them. A repeated one is heard once. */
function hearMissed() {
  const missed = getNotificationsSince(MISSED_FOR_MS).map(({ payload }) => readPush(payload));
  const different = new Map(missed.map(message => [`${message.type} ${message.sosId}`, message]));
  for (const message of different.values()) hear(message);
}

function askAboutAll() {
  for (const { sosId } of selectSosFollowers(store.getState())) void askHowTheyAre(sosId);
}

/** Learns who shares a ride or a location with the rider, on whichever screen the rider is. */
export function useFollowerPushes() {
  const isInFront = useAppSelector(selectAppState) === 'active';
  const isConnected = useNetworkInfo().isConnected !== false;
  const canAsk = isInFront && isConnected;
  // Whoever has turned messages off hears of a shared ride only here, and one that has ended must not stay on home.
  useEffect(() => {
    if (!canAsk) return;
    refreshFollowers();
    askAboutAll();
  }, [canAsk]);

  useEffect(hearMissed, []);
  usePush(hear);
}
