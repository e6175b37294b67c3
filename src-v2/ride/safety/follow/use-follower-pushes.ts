import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { answerOf } from '@/app/http/answer-of';
import { usePush } from '@/app/push/use-push';
import { selectUserId, selectUserProfile } from '@/app/rider/user-selectors';
import { selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { SosFollower } from '@/app/session/session-state';
import { useAppStateChange } from '@/app/session/use-app-state-change';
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

/** A push that came while the app was closed isn't heard, so the backend is asked whether somebody is safe by now. */
async function askWhetherSafe({ sosId }: SosFollower) {
  const { data, error } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  const isResolved = data?.status === 'Resolved';
  if (isResolved && data.sosState === 'SosActive') noteSafe(sosId);
  else if (isGone(error) || (isResolved && !isKnownSafe(sosId))) forgetSosFollower(sosId);
}
const askAboutAll = () => selectSosFollowers(store.getState()).forEach(askWhetherSafe);

/** Learns who shares a ride or a location with the rider, on whichever screen the rider is. */
export function useFollowerPushes() {
  const followsRide = useAppSelector(state => !!selectUserProfile(state)?.followsRide);
  useEffect(() => {
    if (followsRide) refreshFollowers();
  }, [followsRide]);

  useAppStateChange({ onActive: askAboutAll });

  usePush(({ type, sosId, personId, hasStoppedSharing }) => {
    if (!['FOLLOW_RIDE', 'SHARE_RIDE', 'SOS_TRIGGERED', 'SOS_RESOLVED'].includes(type)) return;
    refreshFollowers();
    if (!sosId) return;
    if (type === 'SHARE_RIDE' || type === 'SOS_TRIGGERED') void rememberSosFollower(sosId, personId);
    if (type !== 'SOS_RESOLVED') return;
    if (hasStoppedSharing) dispatch(sessionActions.removeSosFollower(sosId));
    else noteSafe(sosId);
  });
}
