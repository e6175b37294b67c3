import type { ProfileRes } from '@/api/entities/rider/profile';
import { deadline } from '@/app/async/deadline';
import { profileApi } from '@/app/endpoints/profile-endpoints';
import { answerOf } from '@/app/http/answer-of';
import { getErrorCode, isUnauthorized, wasRefused } from '@/app/http/api-error';
import { dispatch } from '@/app/store/store';

const REMEMBERED_LOGIN_PROBE_TIMEOUT_MS = 3500;

const REJECTING_ERROR_CODES = ['INVALID_TOKEN', 'TOKEN_EXPIRED', 'TOKEN_IS_NOT_VERIFIED', 'PERSON_NOT_FOUND'];

/** Whether the backend refused the token itself. A backend out of reach refuses nothing. */
function isRememberedLoginRejected(error: unknown): boolean {
  return (
    isUnauthorized(error) || (wasRefused(error) && REJECTING_ERROR_CODES.includes(getErrorCode(error) ?? ''))
  );
}

type ProbeOutcome =
  | { kind: 'valid'; profile: ProfileRes }
  | { kind: 'rejected' }
  /** No usable answer, or none in time. */
  | { kind: 'unavailable' };

/** Asks the backend whether a remembered token still signs its rider in. */
export async function probeRememberedLogin(token: string): Promise<ProbeOutcome> {
  const { getProfileWithToken } = profileApi.endpoints;
  const request = dispatch(getProfileWithToken.initiate({ token }, { forceRefetch: true }));
  try {
    const profile = await deadline(REMEMBERED_LOGIN_PROBE_TIMEOUT_MS, signal => {
      signal.addEventListener('abort', () => request.abort());
      return answerOf(request);
    });
    return { kind: 'valid', profile };
  } catch (error) {
    return { kind: isRememberedLoginRejected(error) ? 'rejected' : 'unavailable' };
  }
}
