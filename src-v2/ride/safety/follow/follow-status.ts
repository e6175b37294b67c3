import type { Sos } from '@/api/entities/rider/sos';
import { getErrorCode, wasRefused } from '@/app/http/api-error';

export const POLL_MS = 5000;

/** What shows over the map. */
export const FollowRideOptions = { NORMAL: 0, CHAT: 1 } as const;
export type FollowRideOptions = (typeof FollowRideOptions)[keyof typeof FollowRideOptions];

/** The followed person's SOS, as the follower sees it. */
export const FollowRideSosOptions = { NOT_TRIGGERED: 0, TRIGGERED: 1, SAFE: 2 } as const;
export type FollowRideSosOptions = (typeof FollowRideSosOptions)[keyof typeof FollowRideSosOptions];

export function followRideSosStatusOf(status: Sos['status'] | undefined): FollowRideSosOptions {
  if (status === 'Pending' || status === 'NotResolved') return FollowRideSosOptions.TRIGGERED;
  return status === 'Resolved' ? FollowRideSosOptions.SAFE : FollowRideSosOptions.NOT_TRIGGERED;
}

/** The backend's own word that there is nothing to follow. A failing network or server never says that. */
export const isGone = (error: unknown) => wasRefused(error) && getErrorCode(error) !== undefined;
