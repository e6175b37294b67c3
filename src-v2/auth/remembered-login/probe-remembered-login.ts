import { fieldsOf } from '@/api/codec/decoder';
import type { ProfileRes } from '@/api/entities/rider/profile';
import { answerOf } from '@/app/http/answer-of';
import { getErrorCode, isUnauthorized } from '@/app/http/api-error';
import { dispatch } from '@/app/store/store';
import { profileApi } from '@/profile/profile-endpoints';

const REMEMBERED_LOGIN_PROBE_TIMEOUT_MS = 3500;

const REJECTING_ERROR_CODES = ['INVALID_TOKEN', 'TOKEN_EXPIRED', 'TOKEN_IS_NOT_VERIFIED', 'PERSON_NOT_FOUND'];

/** Whether the backend refused the token itself. A backend out of reach refuses nothing. */
export function isRememberedLoginRejected(error: unknown): boolean {
  if (isUnauthorized(error)) return true;
  const { status } = fieldsOf(error);
  return (
    [400, 403, 404].includes(Number(status)) && REJECTING_ERROR_CODES.includes(getErrorCode(error) ?? '')
  );
}

type ProbeOutcome =
  | { kind: 'valid'; profile: ProfileRes }
  | { kind: 'rejected' }
  /** No usable answer, or none in time. */
  | { kind: 'unavailable' };

async function probeRememberedLogin(
  request: Promise<ProfileRes>,
  abort: () => void,
  limitMs: number,
): Promise<ProbeOutcome> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<ProbeOutcome>(resolve => {
    timer = setTimeout(() => {
      resolve({ kind: 'unavailable' });
      abort();
    }, limitMs);
  });
  const answered = request.then(
    (profile): ProbeOutcome => ({ kind: 'valid', profile }),
    (error): ProbeOutcome => ({ kind: isRememberedLoginRejected(error) ? 'rejected' : 'unavailable' }),
  );
  try {
    return await Promise.race([answered, tooLate]);
  } finally {
    clearTimeout(timer);
  }
}

/** Asks the backend whether a remembered token still signs its rider in. */
export function probeRememberedToken(token: string): Promise<ProbeOutcome> {
  const { getProfileWithToken } = profileApi.endpoints;
  const request = dispatch(getProfileWithToken.initiate({ token }, { forceRefetch: true }));
  return probeRememberedLogin(answerOf(request), request.abort, REMEMBERED_LOGIN_PROBE_TIMEOUT_MS);
}
