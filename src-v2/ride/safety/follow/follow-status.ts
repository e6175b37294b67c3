import type { Sos } from '@/api/entities/rider/sos';
import { getErrorCode, wasRefused } from '@/app/http/api-error';
import type { AppState } from '@/app/store/store';
import {
  type FollowedRide,
  selectHasSaidSafe,
  selectIsCalling,
  selectIsRideInNeed,
  selectIsSafeIn,
  selectNeedsHelp,
} from './calls-for-help';

const CALM_AFTER_MS = 10 * 60_000;
const CALM_EACH_MS = 60_000;
/** Who has a friend's page in front sees an SOS this soon, also where its message gets lost. */
const WATCHED_EACH_MS = 30_000;

/** The time between two questions: longer once there has been no news for so long. */
export function pauseAfter(calmMs: number, usualMs: number, isWatched: boolean) {
  if (calmMs < CALM_AFTER_MS) return usualMs;
  return isWatched ? WATCHED_EACH_MS : CALM_EACH_MS;
}

/** What shows over the map. */
export const FollowRideOptions = { NORMAL: 0, CHAT: 1 } as const;
export type FollowRideOptions = (typeof FollowRideOptions)[keyof typeof FollowRideOptions];

/** The followed person's SOS, as the follower sees it. */
export const FollowRideSosOptions = { NOT_TRIGGERED: 0, TRIGGERED: 1, SAFE: 2 } as const;
export type FollowRideSosOptions = (typeof FollowRideSosOptions)[keyof typeof FollowRideSosOptions];

export const isSosOpen = (status?: Sos['status']) => status === 'Pending' || status === 'NotResolved';

export function followRideSosStatusOf(status: Sos['status'] | undefined): FollowRideSosOptions {
  if (isSosOpen(status)) return FollowRideSosOptions.TRIGGERED;
  return status === 'Resolved' ? FollowRideSosOptions.SAFE : FollowRideSosOptions.NOT_TRIGGERED;
}

/** What the page of a friend says who has called for help, and of whose ride nobody has told yet. */
export function selectStatusOf(state: AppState, personId: string): FollowRideSosOptions {
  if (selectIsCalling(state, personId)) return FollowRideSosOptions.TRIGGERED;
  return selectHasSaidSafe(state, personId) ? FollowRideSosOptions.SAFE : FollowRideSosOptions.NOT_TRIGGERED;
}

/** What the page of a ride says: that they need help only if they do in that ride, that they are safe only if they are. */
export function selectStatusIn(state: AppState, ride: FollowedRide): FollowRideSosOptions {
  if (selectIsRideInNeed(state, ride.bookingId)) return FollowRideSosOptions.TRIGGERED;
  return selectIsSafeIn(state, ride) && !selectNeedsHelp(state, ride.personId)
    ? FollowRideSosOptions.SAFE
    : FollowRideSosOptions.NOT_TRIGGERED;
}

/** The backend's own word that there is nothing to follow. A failing network or server never says that. */
export const isGone = (error: unknown) => wasRefused(error) && getErrorCode(error) !== undefined;
