import type { SosTrackingRes } from '@/api/entities/rider/sos';
import { isInNeed, selectSosFollowers } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import type { SosFollower } from '@/app/session/session-state';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectSharingConfig } from '@/safety/sharing/sharing-driver';
import { sosCalls, untracked } from '@/safety/sos/sos-endpoints';
import { selectHeardUntil } from './calls-for-help';
import { isGone } from './follow-status';

const sharerOf = (sosId: string) =>
  selectSosFollowers(store.getState()).find(follower => follower.sosId === sosId);

/** Whether the rider still follows that SOS or shared location. */
export const isShared = (sosId: string) => !!sharerOf(sosId);

/** Those on a page in front, which asks about them itself. */
export const shownLocations = new Set<string>();

function forgetSosFollower(sosId: string) {
  dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.clearCurrentSosFollower());
}

const isKnownSafe = (sosId: string) => !!sharerOf(sosId)?.lastUpdatedAt;

/** The SOS is over, but not yet the sharing. */
export function noteSafe(sosId: string, at = Date.now()) {
  if (isKnownSafe(sosId)) return;
  const lastUpdatedAt = new Date(at).toISOString();
  dispatch(sessionActions.setSosFollowerLastUpdatedAt({ sosId, lastUpdatedAt }));
}

/** Whether they were safe after that time. One in the future is from before the clock was put back. */
export function wasSafeAfter(sosId: string, at: number) {
  const safeAt = Date.parse(sharerOf(sosId)?.lastUpdatedAt ?? '');
  return safeAt > at && safeAt <= Date.now();
}

/** Whoever was safe and has raised their SOS again is in need again. */
export function noteWhetherInNeed(sosId: string, isAlarm: boolean) {
  const known = sharerOf(sosId);
  const isNews = known && (known.isAlarm !== isAlarm || known.lastUpdatedAt);
  if (!isNews) return;
  const { lastUpdatedAt: safeAt, ...follower } = known;
  if (isAlarm && safeAt) dispatch(sessionActions.removeSosFollower(sosId));
  dispatch(sessionActions.addSosFollower({ ...follower, isAlarm }));
}

function take(sosId: string, { status, sosState }: SosTrackingRes) {
  const isAlarm = sosState === 'SosActive';
  if (status !== 'Resolved') noteWhetherInNeed(sosId, isAlarm);
  else if (isAlarm || sharerOf(sosId)?.isAlarm || isKnownSafe(sosId)) noteSafe(sosId);
  else forgetSosFollower(sosId);
}

/**
 * Where somebody is who shares their location, and whether they need help. What a message has told since it was
 * asked is newer.
 */
export async function askHowTheyAre(sosId: string): Promise<SosTrackingRes> {
  const before = selectHeardUntil(store.getState());
  const isNewest = () => selectHeardUntil(store.getState()) === before;
  try {
    const answer = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked)).unwrap();
    if (isNewest()) take(sosId, answer);
    return answer;
  } catch (error) {
    if (isGone(error) && isNewest()) forgetSosFollower(sosId);
    throw error;
  }
}

/** The backend tells when the sharing ends. Should that get lost, it is over once its time has run out. */
function isOver(state: AppState, { lastUpdatedAt: safeAt }: SosFollower) {
  const { extendedSharingDurationInSeconds } = selectSharingConfig(state);
  return !!safeAt && Date.now() - Date.parse(safeAt) >= extendedSharingDurationInSeconds * 1000;
}

export function forgetIfOver(sosId: string) {
  const follower = sharerOf(sosId);
  if (follower && isOver(store.getState(), follower)) forgetSosFollower(sosId);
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
