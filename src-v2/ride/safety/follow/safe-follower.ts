import { selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectSharingConfig } from '@/safety/sharing/sharing-driver';

export function forgetSosFollower(sosId: string) {
  dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.clearCurrentSosFollower());
}

/** Since when somebody whose SOS the rider follows is safe. */
const safeSince = (sosId: string) =>
  selectSosFollowers(store.getState()).find(follower => follower.sosId === sosId)?.lastUpdatedAt;

export const isKnownSafe = (sosId: string) => !!safeSince(sosId);

/** The SOS is over, but not yet the sharing. */
export function noteSafe(sosId: string) {
  if (isKnownSafe(sosId)) return;
  const lastUpdatedAt = new Date().toISOString();
  dispatch(sessionActions.setSosFollowerLastUpdatedAt({ sosId, lastUpdatedAt }));
}

/** The backend tells when the sharing ends. Should that get lost, it is over once its time has run out. */
export function forgetIfOver(sosId: string) {
  const since = safeSince(sosId);
  const { extendedSharingDurationInSeconds } = selectSharingConfig(store.getState());
  const isOver = !!since && Date.now() - Date.parse(since) >= extendedSharingDurationInSeconds * 1000;
  if (isOver) forgetSosFollower(sosId);
}
