import { logEvent } from '@/app/analytics/log-event';
import { dispatch } from '@/app/store/store';
import type { VerifyAnswer } from '../auth-endpoints';
import { doesAuthResponseMatchMobileNumber } from './auth-response-match';
import { hydrateAuthSession } from './hydrate-auth-session';
import { buildProfileRes } from './profile-seed';

/** Why a code that the backend took still signs nobody in. */
export type Refusal = 'AUTH_RESPONSE_MOBILE_MISMATCH' | 'PERSON_BLOCKED' | 'NO_TOKEN';
export class AuthRefusedError extends Error {
  constructor(readonly refusal: Refusal) {
    super(refusal);
  }
}

interface Entered {
  phoneNumber?: string;
  email?: string;
}

/** Signs the rider in with the answer to a verified code, or throws an `AuthRefusedError`. */
export function authValidation(verified: VerifyAnswer, { phoneNumber, email }: Entered) {
  const { token, person, isPersonBlocked } = verified;
  if (isPersonBlocked) throw new AuthRefusedError('PERSON_BLOCKED');
  if (!token) throw new AuthRefusedError('NO_TOKEN');
  if (!doesAuthResponseMatchMobileNumber(person?.maskedMobileNumber, phoneNumber)) {
    throw new AuthRefusedError('AUTH_RESPONSE_MOBILE_MISMATCH');
  }
  logEvent('USER_LOGIN');
  hydrateAuthSession(dispatch, {
    token,
    profile: buildProfileRes(verified),
    personId: person?.id,
    email,
    phoneNumber,
  });
}
