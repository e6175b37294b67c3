import { isInNeed, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { SosFollower } from '@/app/session/session-state';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectSharingConfig } from '@/safety/sharing/sharing-driver';

export function forgetSosFollower(sosId: string) {
  dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.clearCurrentSosFollower());
}

/** Since when somebody whose SOS the rider follows is safe. */
export const safeSince = (sosId: string) =>
  selectSosFollowers(store.getState()).find(follower => follower.sosId === sosId)?.lastUpdatedAt;

export const isKnownSafe = (sosId: string) => !!safeSince(sosId);

/** The SOS is over, but not yet the sharing. */
export function noteSafe(sosId: string) {
  if (isKnownSafe(sosId)) return;
  const lastUpdatedAt = new Date().toISOString();
  dispatch(sessionActions.setSosFollowerLastUpdatedAt({ sosId, lastUpdatedAt }));
}

/** The backend tells when the sharing ends. Should that get lost, it is over once its time has run out. */
function isOver(state: AppState, { lastUpdatedAt: safeAt }: SosFollower) {
  const { extendedSharingDurationInSeconds } = selectSharingConfig(state);
  return !!safeAt && Date.now() - Date.parse(safeAt) >= extendedSharingDurationInSeconds * 1000;
}

export function forgetIfOver(sosId: string) {
  const state = store.getState();
  const follower = selectSosFollowers(state).find(one => one.sosId === sosId);
  if (follower && isOver(state, follower)) forgetSosFollower(sosId);
}

/** How much they wait for the rider: in need, only sharing where they are, safe again. */
const urgencyOf = (follower: SosFollower) => Number(isInNeed(follower)) - Number(!!follower.lastUpdatedAt);

/**
 * Whom the rider follows outside a ride, each person once, whoever needs help first. A second SOS of the same
 * person takes the place of what they shared before. Who needs help is there before their name is known.
 */
export function selectSharers(state: AppState): SosFollower[] {
  const newest = selectSosFollowers(state)
    .filter(follower => (follower.personName || isInNeed(follower)) && !isOver(state, follower))
    .reverse()
    .sort((a, b) => urgencyOf(b) - urgencyOf(a));
  const personOf = ({ phoneNumber, sharerPersonId, sosId }: SosFollower) =>
    phoneNumber || sharerPersonId || sosId;
  return newest.filter((one, i) => newest.findIndex(other => personOf(other) === personOf(one)) === i);
}
